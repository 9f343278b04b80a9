/*
 * Draws a pressable text with an optional icon before it, as plain elements without an art cell.
 * One ref ties the box to `useControl`. It has no disabled state, so a caller who wants no
 * reaction must leave the handlers out.
 */
import type { MouseEventHandler, ReactNode } from 'react';
import { useDivRef } from '../art/use_art_cell';
import { useControl } from '../hooks/use_control';
import { FlexBox } from '../layout/flex_box';

export interface ButtonTextProps {
  text?: string;
  icon?: ReactNode;
  onClick?: MouseEventHandler<HTMLDivElement>;
  /**
   * Comes at the press, thus before `onClick`, which needs the release as well.
   */
  onMouseDown?: MouseEventHandler<HTMLDivElement>;
}

/** A bare text that can be pressed, for dark ground. */
export function Button_Text({ text, icon, onClick, onMouseDown }: ButtonTextProps) {
  const ref = useDivRef();
  useControl(ref, {});
  return (
    <FlexBox
      divRef={ref}
      type="左右___主轴居中"
      onClick={onClick}
      onMouseDown={onMouseDown}
      style={{ cursor: 'pointer', color: '#FFFFFF', fontSize: '14px', userSelect: 'none', margin: '5px' }}
    >
      {icon ? <div style={{ marginRight: '8px' }}>{icon}</div> : null}
      <div>{text}</div>
    </FlexBox>
  );
}
