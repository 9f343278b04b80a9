/*
 * Shows a colour as a small framed square and opens the browser's colour chooser at a click. The
 * colour belongs to the caller: a choice goes out through `onChange`, and the square changes only
 * when a new `color` comes back in and the refresh after that render fills it.
 */
import { useRef } from 'react';
import { artCellFactory } from '../art/art_cells';
import { domHelper } from '../art/dom_helper';
import { releaseOnly, useArtCell, useDivRef } from '../art/use_art_cell';
import { useHover, usePressed } from '../hooks/pointer';
import { useControl } from '../hooks/use_control';
import { toHexColor, toRgbaColor } from '../layout/colours';
import { FlexBox } from '../layout/flex_box';
import { colourArtTable } from './colour_art';
import { openColorPicker } from './open_color_picker';

const buildSwatch = artCellFactory(colourArtTable).colorPicker;

export interface ColorSwatchButtonProps {
  /** 0xRRGGBB */
  color: number;
  /** Asked at each click. True leaves it at that. */
  refuse?: () => boolean;
  /** called before the chooser opens */
  onClick?: () => void;
  onChange: (colour: number) => void;
}

export function ColorSwatchButton({ color, refuse, onClick, onChange }: ColorSwatchButtonProps) {
  const ref = useDivRef();
  // An empty box of its own, because `openColorPicker` replaces all children of the element it is
  // given; React must keep none in it.
  const anchor = useRef<HTMLDivElement>(null);
  const hovered = useHover(ref);
  const pressed = usePressed(ref);
  useControl(ref, { name: toHexColor(color) });
  useArtCell({
    ref,
    onInit: buildSwatch,
    onRefresh: (cell) => {
      // Pressed wins over hovered. The fill is written after this, into the face now shown, as
      // each face has its own rectangle.
      const shown = cell.show((state) => (pressed ? state.press : hovered ? state.hover : state.default));
      domHelper.svg_fillRect(shown!.id.fill, toRgbaColor(color, 1));
    },
    onCleanup: releaseOnly,
  });

  const choose = () => {
    if (refuse?.()) return;
    onClick?.();
    const position = { top: '25px', left: '-175px' };
    // The chooser keeps the `onChange` of the render in which the click fell, for as long as it
    // stays open.
    openColorPicker({ div: anchor.current, value: toHexColor(color), onChange, position });
  };
  return (
    <>
      <FlexBox divRef={ref} onClick={choose} style={swatchStyle} />
      <div ref={anchor} style={{ width: 0, height: 0 }} />
    </>
  );
}

const swatchStyle = { borderRadius: 6, boxShadow: '0 1px 4px rgb(0 0 0 / 25%)', cursor: 'pointer' };
