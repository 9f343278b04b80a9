/*
 * Shows one large key cap, drawn from the art table, whose state follows the pointer. The refresh
 * picks the state first and then fits the label into that state's own text part, so the order
 * matters. A given `text` wins over the key's label, and without a key id the label is the
 * localized prompt to choose one.
 */
import type { CSSProperties } from 'react';
import { getStrings } from '../../JSON';
import { artCellFactory } from '../art/art_cells';
import { setStyle } from '../art/dom_helper';
import { releaseOnly, useArtCell, useDivRef } from '../art/use_art_cell';
import { useHover, usePressed } from '../hooks/pointer';
import { useControl } from '../hooks/use_control';
import { useFrameRefresh } from '../hooks/use_frame_refresh';
import { FlexBox } from '../layout/flex_box';
import { fitSvgText } from '../text/fit_svg_text';
import { keyCellArtTable } from './key_cell_art';
import { labelOfKey } from './use_key_labels';
import { wordLabelKeys } from './word_labels';

const buildCell = artCellFactory(keyCellArtTable).cell_高级键;

/** Sizes as they appear on the screen: in a narrow window the picture is drawn at 0.7. */
const character = { size: 36, narrowSize: 25, weight: 400 };
const word = { size: 28, narrowSize: 12, weight: 540 };
const sentence = { size: 16, narrowSize: 10, weight: 540 };

export interface AdvancedKeyCellProps {
  /** key id */
  keyCode?: string;
  /** shown in place of the key's label, also when it is empty */
  text?: string;
  style?: CSSProperties;
  onClick?: () => void;
}

/** The key that an advanced-key editor works on. */
export function AdvancedKeyCell({ keyCode, text, style, onClick }: AdvancedKeyCellProps) {
  useFrameRefresh();
  const ref = useDivRef();
  const hovered = useHover(ref);
  const pressed = usePressed(ref);
  const keyLabel = keyCode ? labelOfKey(keyCode) : getStrings().未选择按键;
  useControl(ref, {});
  useArtCell({
    ref,
    onInit: buildCell,
    onRefresh: (cell) => {
      const scale = window.innerWidth <= 1280 ? 0.7 : 1;
      setStyle(cell.root!, 'transform', `scale(${scale})`);
      // Pressing wins over hovering, since a pressed key is normally hovered too.
      const shown = cell.show((state) => (pressed ? state.press : hovered ? state.hover : state.default));
      // The key decides the look, not the text shown: `Enter` with the text "A" still gets the
      // word size.
      const look = !keyCode ? sentence : wordLabelKeys.has(keyCode) ? word : character;
      // Dividing undoes the transform above: 25 / 0.7 is about 35.7 in the drawing, which appears
      // as 25 on the screen.
      const size = scale < 1 ? look.narrowSize / scale : look.size;
      // `??` lets an empty `text` through, so it blanks the cap instead of bringing the label
      // back.
      fitSvgText(shown!.id.text, text ?? keyLabel ?? '', { size, weight: look.weight, width: 106 });
    },
    onCleanup: releaseOnly,
  });
  return <FlexBox divRef={ref} style={{ cursor: 'pointer', ...style }} onClick={() => onClick?.()} />;
}
