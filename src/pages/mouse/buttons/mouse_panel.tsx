import type { ReactNode } from 'react';
import { getStrings, type TextKey } from '../../../JSON';
import { TextLabel } from '../../../ui_kit';

interface MousePanelProps {
  hints?: TextKey[];
  /** at the end of the first line */
  button?: ReactNode;
  children: ReactNode;
}

/** A panel under the tabs, with what is to be known before its first click. */
export function MousePanel({ hints = [], button, children }: MousePanelProps) {
  const strings = getStrings();
  return (
    <>
      <div className="mouse-panel-hints">
        {(['请先选择鼠标按键后设置', ...hints] as const).map((hint) => (
          <TextLabel key={hint} type="提示文本" text={strings[hint]} />
        ))}
        {button}
      </div>
      {children}
    </>
  );
}
