import { getStrings } from '../../JSON';
import { artCellFactory } from '../art/art_cells';
import { setStyle } from '../art/dom_helper';
import { releaseOnly, useArtCell, useDivRef } from '../art/use_art_cell';
import { useHover, useKeyboardFocus } from '../hooks/pointer';
import { useControl } from '../hooks/use_control';
import { useFrameRefresh } from '../hooks/use_frame_refresh';
import { FlexBox } from '../layout/flex_box';
import { surroundings } from '../surroundings';
import { fitSvgText } from '../text/fit_svg_text';
import { HoverTip } from '../text/hover_tip';
import { keyCellArtTable } from './key_cell_art';
import { abbreviateKeyLabel, wideLabelKeys } from './word_labels';

const buildCell = artCellFactory(keyCellArtTable).cell_动态键程功能按键;

export interface KeyBindingCellProps {
  /** ids of the keys bound to the action */
  comboKeys?: string[];
  text?: string;
  isSelected?: boolean;
  disabled?: boolean;
  onClick?: () => void;
}

/** A slot for the keys bound to one action; a click asks the page for a key. */
export function KeyBindingCell({ comboKeys, text, isSelected, disabled, onClick }: KeyBindingCellProps) {
  useFrameRefresh();
  const ref = useDivRef();
  const hovered = useHover(ref);
  const focused = useKeyboardFocus(ref);
  useControl(ref, { disabled, isCurrent: Boolean(isSelected) });
  useArtCell({
    ref,
    onInit: buildCell,
    onRefresh: (cell) => {
      const shown = cell.show((state) => (isSelected && !disabled ? state.selected : state.unselected));
      setStyle(cell.root!, 'transform', `scale(${window.innerWidth <= 1280 ? 0.7 : 1})`);
      const title = text?.replaceAll('\n', ' ') || getStrings().未选择按键 || '';
      fitSvgText(shown!.id.title, title, { ...titleLook(comboKeys, text), width: 104 });
    },
    onCleanup: releaseOnly,
  });

  const askForKey = () => {
    if (disabled) return;
    onClick?.();
    surroundings.isHighlightKeyCells = true;
  };
  const isLong = text !== undefined && (text.includes('\n') || text.length > 10);
  return (
    <FlexBox
      divRef={ref}
      onClick={askForKey}
      style={{ position: 'relative', cursor: disabled ? 'not-allowed' : 'pointer' }}
    >
      {(hovered || focused) && isLong && <HoverTip text={fullTitle(text)} style={titleTipStyle} />}
    </FlexBox>
  );
}

/** A title that has the room is not smaller. */
const legibleSize = 12;

/** Size and weight for combinations of one, two and three keys, by how many of the labels are words. */
const combinationLooks: Record<number, [size: number, weight: number][]> = {
  2: [
    [15, 400],
    [13, 400],
    [10.5, 500],
  ],
  3: [
    [14, 400],
    [10, 400],
    [8, 500],
    [7.5, 550],
  ],
};

function titleLook(keys: string[] = [], text?: string) {
  if (keys.length === 1) return { size: text === undefined ? 16 : 12, weight: 400 };
  const words = keys.filter((key) => wideLabelKeys.has(key)).length;
  const [size, weight] = combinationLooks[keys.length]?.[words] ?? [14, 400];
  return { size: Math.max(size, legibleSize), weight };
}

/** Labels are joined by "+", and some end with one themselves, such as "Num+", or are nothing else. */
const joinedLabel = /(\+|[^+]+(?:\+(?=\+[^+]|$))?)(?:\+|$)/g;

function fullTitle(text: string) {
  const labels = text.replaceAll('\n+ ', '+').replaceAll('\n', ' ').matchAll(joinedLabel);
  return [...labels].map(([, label]) => abbreviateKeyLabel(label!.trim())).join(' + ');
}

const titleTipStyle = {
  top: 'auto',
  bottom: '110%',
  padding: '5px 10px',
  borderRadius: 6,
  background: 'rgb(0 0 0 / 90%)',
};
