import { useState } from 'react';
import { getStrings } from '../../JSON';
import { Question } from '../../page_parts';
import { appStore } from '../../store';
import { refuseWhileRecording } from './refuse_while_recording';

/** A device that takes the place of another must not be reset by the question about that one. */
export const FactoryResetLink = () => <ResetLink key={appStore.getCurrentDeviceIdAddr()} />;

/** Nothing brings back what the device held, so it asks first. */
function ResetLink() {
  const [isAsking, setAsking] = useState(false);
  const { 恢复出厂设置: text = '恢复出厂设置', 确定恢复出厂设置吗: question = text } = getStrings();
  function reset() {
    setAsking(false);
    appStore.恢复出厂设置();
  }
  return (
    <>
      <button
        type="button"
        className="factory-reset"
        onClick={() => refuseWhileRecording() || appStore.refuseDuringWrite() || setAsking(true)}
      >
        <svg width="18" height="18" viewBox="0 0 24 24" aria-hidden="true">
          <path
            d="M4 12a8 8 0 1 0 2.6 -5.9M4 4v4.5h4.5"
            fill="none"
            stroke="currentColor"
            strokeWidth="2"
            strokeLinecap="round"
            strokeLinejoin="round"
          />
        </svg>
        {text}
      </button>
      {isAsking && <Question text={question} onYes={reset} onNo={() => setAsking(false)} />}
    </>
  );
}
