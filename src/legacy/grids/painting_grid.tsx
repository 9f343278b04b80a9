/*
 * Draws the keys of a layout in the colours of one light frame and changes them with the mouse. A
 * left press either takes the pen colour from the key or begins a stroke: setColorKeysStart, a
 * first change, further keys as the mouse enters them, and setColorKeysFinish when the button goes
 * up. The list lives in useOwnedList, so keys entered before the next refresh build on one
 * another.
 */
import { useRef } from 'react';
import { ColorUtil } from '../../common';
import { appStore, type LightFrame } from '../../store';
import { brightnessOf } from '../../ui_kit';
import type { GridLayout } from '../layouts';
import { legacyStore } from '../store';
import { KeyCell, KeyGrid } from './key_cell';
import { useMouseUp, useOwnedList } from './owned_list';

type KeyColour = LightFrame['allKey'][number];

export interface PaintingGridProps {
  layouts: GridLayout;
  colorKeys: readonly KeyColour[];
  setColorKeys: (colours: KeyColour[]) => void;
  setColorKeysStart: () => void;
  setColorKeysFinish: () => void;
  /** 0xRRGGBB */
  penColor: number;
  isRandomColor: boolean;
}

/** Never too dark to be seen on a key. */
const randomKeyColor = () => Math.round(Math.random() * 14342874) + 2434341;

/** With a label that can be read on it. */
const litKey = (colour: number) => ({
  background: ColorUtil.numToUiColor(colour),
  color: brightnessOf(colour) > 140 ? '#292929' : '#ffffff',
});

/** Keys in the colours of one frame, to paint on. */
export function PaintingGrid(props: PaintingGridProps) {
  const [colours, change] = useOwnedList(props.colorKeys, props.setColorKeys);
  const isPainting = useRef(false);
  useMouseUp(() => {
    // The listener hears the mouse ups of the whole document, also those that end no stroke.
    if (!isPainting.current) return;
    isPainting.current = false;
    props.setColorKeysFinish();
  });

  /** Keyboards also tell the keys that are dark. */
  const colourOf = (code: string) => colours.current.find(({ key }) => key === code)?.rgb ?? 0;
  const clear = (code: string) => change(colours.current.filter(({ key }) => key !== code));
  const paint = (code: string) => {
    const painted = { key: code, rgb: props.isRandomColor ? randomKeyColor() : props.penColor };
    // A dark key may be listed with rgb 0; replacing it in place keeps one entry for it.
    const isListed = colours.current.some(({ key }) => key === code);
    change(
      isListed
        ? colours.current.map((entry) => (entry.key === code ? painted : entry))
        : [...colours.current, painted],
    );
  };

  function press(code: string) {
    const editor = appStore.state_lightCustomizationPage;
    if (editor.penColorPickerOn) {
      editor.penColorPickerOn = false;
      // A dark key gives 0 and leaves the pen as it was.
      legacyStore.state_灯效编辑.penColor = colourOf(code) || legacyStore.state_灯效编辑.penColor;
      return;
    }
    // Has to come before the first change, while the list is still the one before the stroke.
    props.setColorKeysStart();
    isPainting.current = true;
    // Decided by the pressed key alone: a stroke that begins by clearing a lit key still paints
    // the keys entered after it.
    if (colourOf(code)) clear(code);
    else paint(code);
  }

  return (
    <KeyGrid layouts={props.layouts}>
      {(place) => (
        <KeyCell
          key={place.code}
          place={place}
          style={litKey(colourOf(place.code))}
          onMouseDown={({ button }) => button === 0 && press(place.code)}
          onMouseEnter={() => isPainting.current && paint(place.code)}
        />
      )}
    </KeyGrid>
  );
}
