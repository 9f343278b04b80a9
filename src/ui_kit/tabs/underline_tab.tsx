/*
 * Draws a tab from plain elements and inline styles, without an art cell. `isCurrent` chooses
 * between two pairs of colours, one for the label and one for the bar below it. The choice itself
 * stays with the owner, which hears of a press through `onClick` and gets no event with it.
 */
import type { CSSProperties } from 'react';
import { useDivRef } from '../art/use_art_cell';
import { useControl } from '../hooks/use_control';

export interface UnderlineTabProps {
  text?: string;
  isCurrent?: boolean;
  onClick?: () => void;
  /**
   * Goes to the outer box, over its margins and cursor.
   */
  style?: CSSProperties;
  /**
   * Goes to the label and is spread after the chosen colour, so a `color` in it overrides both
   * `activeColor` and `inactiveColor`.
   */
  textStyle?: CSSProperties;
  activeColor?: string;
  inactiveColor?: string;
  activeBarColor?: string;
  inactiveBarColor?: string;
}

const boxStyle: CSSProperties = {
  display: 'flex',
  flexDirection: 'column',
  alignItems: 'center',
  margin: '15px',
  marginLeft: '20px',
  cursor: 'pointer',
  userSelect: 'none',
};
/**
 * A short label still gets a bar of 70px; a longer one widens the column, and the bar with it.
 */
const columnStyle: CSSProperties = {
  display: 'flex',
  flexDirection: 'column',
  alignItems: 'center',
  minWidth: '70px',
};
const labelStyle: CSSProperties = {
  marginBottom: '6px',
  fontSize: '18px',
  fontWeight: 500,
  lineHeight: '22px',
  textAlign: 'center',
};
/**
 * Only the bar has a transition; the label changes its colour at once.
 */
const barStyle: CSSProperties = {
  width: '100%',
  minWidth: '70px',
  height: '5px',
  borderRadius: '3px',
  transition: 'background 0.2s',
};

/** A plain text tab over a coloured bar. */
export function UnderlineTab(props: UnderlineTabProps) {
  const { text, isCurrent = false, onClick, style, textStyle } = props;
  const { activeColor = '#3E3E3E', inactiveColor = '#989898' } = props;
  // A transparent bar keeps its height, so the tabs of a row stay aligned whichever is current.
  const { activeBarColor = 'var(--color-highlight-2)', inactiveBarColor = 'transparent' } = props;
  const ref = useDivRef();
  useControl(ref, { role: 'tab', isCurrent });
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: useControl gives it role and keys
    // biome-ignore lint/a11y/useKeyWithClickEvents: useControl gives it role and keys
    <div ref={ref} style={{ ...boxStyle, ...style }} onClick={() => onClick?.()}>
      <div style={columnStyle}>
        <div style={{ ...labelStyle, color: isCurrent ? activeColor : inactiveColor, ...textStyle }}>
          {text}
        </div>
        <div style={{ ...barStyle, background: isCurrent ? activeBarColor : inactiveBarColor }} />
      </div>
    </div>
  );
}
