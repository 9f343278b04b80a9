/*
 * Collects a reason and a free text and sends them with the work id that the list has put into the
 * page state. Success clears the id and the text and closes the dialog; failure shows a toast and
 * leaves all as it was, ready for another attempt.
 */
import { useState } from 'react';
import { cloudCompany } from '../../../catalogue';
import { BitImageApi } from '../../../cloud';
import { showToast } from '../../../driver_link';
import { sentenceOf, type TextKey, textOf } from '../../../JSON';
import { tellSuccess } from '../../../page_parts';
import { appStore } from '../../../store';
import {
  Dialog,
  DialogButtonRow,
  DialogCancelButton,
  DialogCloseButton,
  DialogConfirmButton,
  TextArea,
} from '../../../ui_kit';

/**
 * The key itself is sent as the reason. Only the button shows its translation, so the reason sent
 * is the same in each language.
 */
const reasons = ['色情低俗', '政治敏感', '涉及违法', '其他'] as const satisfies readonly TextKey[];

/** Tells the server what is wrong with a work. What was typed stays until the server has taken it. */
export function ReportDialog({ isOpen, onClose }: { isOpen: boolean; onClose: () => void }) {
  const [reason, setReason] = useState<TextKey>('其他');
  const [text, setText] = useState('');
  const [isSending, setIsSending] = useState(false);
  // The hooks stand above this return because React needs the same ones at each render. A closed
  // dialog thus keeps its state as well.
  if (!isOpen) return null;

  const page = appStore.state_communitySharingPage;
  // Cancelling forgets the work and the text. The × button calls onClose alone, so the text is
  // still there if the same work is opened again.
  function leave() {
    onClose();
    page.reportItemId = undefined;
    setText('');
  }
  async function send() {
    // Taken before the wait, so that the answer can be matched with the work it was about.
    const { reportItemId } = page;
    if (reportItemId === undefined) return;
    // Disables the confirm button until the answer is here, so a second press sends nothing.
    setIsSending(true);
    const { errCode, errMsg } = await BitImageApi.reportBitImage(cloudCompany, reportItemId, reason, text);
    setIsSending(false);
    if (errCode === 0) {
      tellSuccess('举报成功');
      // It may be open for another work by now.
      if (page.reportItemId === reportItemId) leave();
      return;
    }
    const message = `${textOf('举报失败')}：${sentenceOf(errMsg, '未知错误')}`;
    showToast({ type: 'error', message });
  }
  return (
    <Dialog className="report-dialog" aria-label={textOf('举报')} onLeave={onClose}>
      <DialogCloseButton aria-label={textOf('取消')} onClick={onClose}>
        ×
      </DialogCloseButton>
      <h2>{textOf('举报')}</h2>
      <p>{textOf('你对内容不喜欢的原因是?')}</p>
      <div className="report-reasons" role="radiogroup" aria-label={textOf('你对内容不喜欢的原因是?')}>
        {reasons.map((key) => (
          // biome-ignore lint/a11y/useSemanticElements: it looks like a button
          <button
            type="button"
            role="radio"
            aria-checked={key === reason}
            key={key}
            onClick={() => setReason(key)}
          >
            {textOf(key)}
          </button>
        ))}
      </div>
      <label>
        {textOf('请输入你的举报原因')}
        <TextArea value={text} placeholder={textOf('请输入具体原因...')} onChange={setText} />
      </label>
      <DialogButtonRow>
        <DialogCancelButton onClick={leave}>{textOf('取消')}</DialogCancelButton>
        <DialogConfirmButton disabled={isSending} onClick={() => void send()}>
          {textOf('确定')}
        </DialogConfirmButton>
      </DialogButtonRow>
    </Dialog>
  );
}
