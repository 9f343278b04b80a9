/*
 * Provides the frame and the single key from which key grids are built. `KeyGrid` works out the
 * extent of the layout and calls its child function for each key; that function usually returns a
 * `KeyCell`, which places itself by the key's coordinates.
 */
import type { CSSProperties, ReactNode } from 'react';
import { defaultKeyLabelsWrapped } from '../../keys';
import { FlexBox, type FlexBoxProps } from '../../ui_kit';
import { extentOf, type GridKey, type GridLayout } from '../layouts';
import { LegacyScaledKeyGrid, type LegacyScaledKeyGridProps } from './scaled_key_grid';

/**
 * The two sizes are left out because `KeyGrid` derives them from `layouts`.
 */
type KeyGridProps = Omit<LegacyScaledKeyGridProps, 'layoutW' | 'layoutH' | 'children'> & {
  layouts: GridLayout;
  /** draws one key */
  children: (place: GridKey) => ReactNode;
};

export const KeyGrid = ({ layouts, children, ...styles }: KeyGridProps) => (
  <LegacyScaledKeyGrid {...extentOf(layouts)} {...styles}>
    {layouts.map(children)}
  </LegacyScaledKeyGrid>
);

type KeyCellProps = Pick<
  FlexBoxProps,
  'onClick' | 'onMouseDown' | 'onMouseEnter' | 'onMouseLeave' | 'children'
> & {
  place: GridKey;
  /**
   * Applied last, so it can override the position and colours of the cell.
   */
  style?: CSSProperties;
};

/** A key at its place, with its label above whatever else is drawn in it. */
export function KeyCell({ place, style, children, ...handlers }: KeyCellProps) {
  const { code, x, y, w, h } = place;
  return (
    <FlexBox
      w={`${w - 4}px`}
      h={`${h - 4}px`}
      type="左右___主轴居中"
      style={{ ...cell, left: x, top: y, ...style }}
      {...handlers}
    >
      {children}
      <span style={{ position: 'relative' }}>{defaultKeyLabelsWrapped[code]}</span>
    </FlexBox>
  );
}

/**
 * The absolute position also makes the cell the frame for absolutely placed children, and `pre`
 * keeps line breaks in the labels.
 */
const cell: CSSProperties = {
  position: 'absolute',
  boxSizing: 'border-box',
  borderRadius: 5,
  background: '#3e3e3e',
  color: '#ffffff',
  fontSize: 10,
  lineHeight: 1.2,
  textAlign: 'center',
  whiteSpace: 'pre',
};
