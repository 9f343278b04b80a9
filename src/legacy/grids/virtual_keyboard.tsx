/*
 * Draws a layout with one plain look for its keys and hands the `htmlCode` of a clicked key to
 * onSelect; it keeps no selection, so a second click tells the same code again.
 */
import type { CSSProperties } from 'react';
import type { GridLayout } from '../layouts';
import { KeyCell, KeyGrid } from './key_cell';

export interface LegacyVirtualKeyboardProps {
  layouts: GridLayout;
  /** of the box with the keys */
  cStyle?: CSSProperties;
  onSelect: (code: string) => void;
}

/** Plain keys to pick one from. */
export const LegacyVirtualKeyboard = ({ layouts, cStyle, onSelect }: LegacyVirtualKeyboardProps) => (
  <KeyGrid layouts={layouts} cStyle={cStyle}>
    {(place) => <KeyCell key={place.code} place={place} style={plain} onClick={() => onSelect(place.code)} />}
  </KeyGrid>
);

const plain: CSSProperties = { background: 'none', border: '1px solid #9e9e9e', color: 'inherit' };
