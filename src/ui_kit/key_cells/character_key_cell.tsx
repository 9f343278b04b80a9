import { type CSSProperties, useCallback } from 'react';
import type { ArtStateRecord } from '../art/art_cell';
import { artCellFactory } from '../art/art_cells';
import { domHelper, setAttribute, setStyle } from '../art/dom_helper';
import { useArtCell, useDivRef } from '../art/use_art_cell';
import { useHover, usePressed } from '../hooks/pointer';
import { useControl } from '../hooks/use_control';
import { useFollowed } from '../hooks/use_followed';
import { FlexBox } from '../layout/flex_box';
import { steadyWidget } from '../steady_widget';
import { surroundings } from '../surroundings';
import { keyCellArtTable } from './key_cell_art';
import { textWidth } from './text_width';
import { labelOfKey } from './use_key_labels';

const buildCell = artCellFactory(keyCellArtTable).cell_基本字符;

export interface CharacterKeyCellProps {
  /** key id */
  keyCode?: string;
  text?: string;
  disabled?: boolean;
  /** shown as pressed */
  press?: boolean;
  /** keeps line breaks */
  wrap?: boolean;
  /** lies above the dimming of the page */
  isHighlight?: boolean;
  /** lengths, such as "20ch" */
  width?: string;
  height?: string;
  /** not square */
  notSqure?: boolean;
  /** number of characters that the width is made for */
  textLength?: number;
  textOverflow?: CSSProperties['textOverflow'];
  onClick?: () => void;
}

/** One key of a key picker, with its text or with the label of its key. */
export function CharacterKeyCell(props: CharacterKeyCellProps) {
  return props.text ? <Cell {...props} /> : <LabelledCell {...props} />;
}

/** A new keyboard language gives another label. */
function LabelledCell(props: CharacterKeyCellProps) {
  return <Cell {...props} text={useFollowed(() => labelOfKey(props.keyCode))} />;
}

/** A picker shows a hundred, so a parent's render reaches only the changed ones. */
const Cell = steadyWidget(function Cell(props: CharacterKeyCellProps) {
  const { text: label = '', disabled = false, press = false, isHighlight = false, notSqure, onClick } = props;
  const ref = useDivRef();
  const hovered = useHover(ref);
  const pressed = usePressed(ref);
  useControl(ref, { disabled, isCurrent: press });
  useArtCell({
    ref,
    onInit: (container) => {
      const cell = buildCell(container);
      for (const record of cell.arr) styleBox(record, props);
      return cell;
    },
    onRefresh: (cell) => {
      const state = disabled ? 'disable' : press || pressed ? 'press' : hovered ? 'hover' : 'default';
      const shown = cell.show(() => state)!.id.text;
      domHelper.setText(shown, label);
      if (!notSqure)
        setStyle(
          shown,
          'fontSize',
          sizeInSquare(props.wrap ? label : label.replaceAll('\n', ' '), props.width),
        );
      if (props.textOverflow) setAttribute(shown, 'title', label);
    },
    onCleanup: (cell) => {
      for (const { root } of cell.arr) root?.remove();
    },
  });

  const choose = useCallback(() => {
    if (disabled) return;
    onClick?.();
    surroundings.isHighlightKeyCells = false;
  }, [disabled, onClick]);
  return (
    <FlexBox
      divRef={ref}
      onClick={choose}
      style={{
        position: 'relative',
        aspectRatio: notSqure ? undefined : '1 / 1',
        opacity: disabled ? 0.5 : 1,
        cursor: disabled ? 'not-allowed' : 'pointer',
        zIndex: isHighlight ? 11 : 1,
      }}
    />
  );
});

const defaultSide = 'clamp(2.5rem, 4vw, 3.5rem)';

/** The side follows the window, and a long label follows the side. */
function sizeInSquare(label: string, side = defaultSide) {
  const room = `${side} - 10px`;
  return label.length > 2 ? `min(0.75rem, (${room}) / ${textWidth(label).toFixed(2)})` : '0.75rem';
}

function styleBox({ root, id }: ArtStateRecord, props: CharacterKeyCellProps) {
  const { width = sideFor(props), height = sideFor(props), notSqure, wrap, textOverflow } = props;
  if (!(root instanceof HTMLElement)) return;
  Object.assign(root.style, {
    // A width made for a number of characters is room for the text alone.
    boxSizing: notSqure && !props.width ? 'content-box' : 'border-box',
    padding: notSqure ? '0.4rem' : '0',
    width,
    minWidth: width,
    height: notSqure ? 'auto' : height,
    minHeight: notSqure ? '' : height,
    aspectRatio: notSqure ? '' : '1 / 1',
    border: `2px solid var(--color-cell-border-${root.id})`,
  });
  Object.assign(id.text.style, {
    fontSize: '0.75rem',
    lineHeight: '1.2',
    textAlign: 'center',
    height: 'auto',
    whiteSpace: wrap ? 'pre-wrap' : 'nowrap',
  });
  if (!textOverflow) return;
  Object.assign(id.text.style, {
    maxWidth: props.width ?? 'auto',
    whiteSpace: 'nowrap',
    overflow: 'hidden',
    textOverflow,
    // Letters reach beyond a low line, where they would be cut off; the cell stays as high as others.
    lineHeight: '1.5',
    marginBlock: '-0.15em',
  });
}

function sideFor({ notSqure, textLength, text = '' }: CharacterKeyCellProps) {
  if (!notSqure || !textLength) return defaultSide;
  const isChinese = /[\u4e00-\u9fa5]/.test(text);
  return `${isChinese ? textLength * 1.2 + 1 : textLength + 1}ch`;
}
