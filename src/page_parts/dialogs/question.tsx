import { getStrings } from '../../JSON';
import { DialogShell, PlainButton, TextLabel } from '../../ui_kit';
import './question.css';

/** Whoever reads no further still sees which of the two does something. */
export const quietButton = {
  defaultBackgroundColor: 'var(--color-background-disabled)',
  hoverBackgroundColor: 'var(--color-background-not-selected)',
};

interface QuestionProps {
  text: string;
  onYes: () => void;
  onNo: () => void;
  /** It can be answered while the program is busy. */
  isAboveLock?: boolean;
}

/** Asks before something that takes long or cannot be taken back. */
export function Question({ text, onYes, onNo, isAboveLock }: QuestionProps) {
  const strings = getStrings();
  return (
    <DialogShell onClose={onNo} isAboveLock={isAboveLock}>
      <div className="question">
        <TextLabel type="提示文本" text={text} wrap style={{ justifyContent: 'center' }} />
        <div className="question-buttons">
          <PlainButton w={120} text={strings.取消} onClick={onNo} {...quietButton} />
          <PlainButton w={120} text={strings.确定} onClick={onYes} />
        </div>
      </div>
    </DialogShell>
  );
}
