import { isDesktopShell } from '../../common';
import { getStrings } from '../../JSON';
import { Question } from '../../page_parts';
import { appStore } from '../../store';
import { isUpgradingFirmware } from '../updates/update_work';
import { frameState } from './frame_state';

/** A browser asks in its own words. The desktop program waits or asks by itself, and refuses during an upgrade. */
export function askBeforePageEnds(): void {
  window.addEventListener('beforeunload', (event) => {
    // The next page takes half a configuration back, but until then keys type something else.
    const isLost = appStore.hasUnsavedWork() || appStore.isWriteConfigStarted;
    if ((isLost && !isDesktopShell) || isUpgradingFirmware()) event.preventDefault();
  });
}

export function ClosingQuestion() {
  const end = frameState.endInQuestion;
  if (!end) return null;
  const close = () => {
    frameState.endInQuestion = undefined;
  };
  return (
    <Question
      isAboveLock
      text={getStrings().确定关闭并放弃未保存的修改吗}
      onNo={close}
      onYes={() => {
        close();
        end();
      }}
    />
  );
}
