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
}

/** Asks before something that takes long or cannot be taken back. */
export function Question({ text, onYes, onNo }: QuestionProps) {
  const strings = getStrings();
  return (
    <DialogShell onClose={onNo}>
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
