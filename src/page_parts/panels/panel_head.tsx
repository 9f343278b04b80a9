import type { ReactNode } from 'react';
import { getStrings, type TextKey } from '../../JSON';
import { TextLabel } from '../../ui_kit';
import './panels.css';

/** The first line of a panel: what to do before its button works, and the button. */
export function PanelHead({ hints = [], children }: { hints?: TextKey[]; children?: ReactNode }) {
  const strings = getStrings();
  return (
    <div className="panel-head">
      <div className="panel-hints" dir="auto">
        {['请先到上方键盘选择按键后设置' as const, ...hints].map((hint) => (
          <TextLabel key={hint} type="提示文本" text={strings[hint]} wrap />
        ))}
      </div>
      <div className="panel-buttons">{children}</div>
    </div>
  );
}
