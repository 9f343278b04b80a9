import { isDesktopShell } from '../../common';
import { getStrings } from '../../JSON';
import { Question } from '../../page_parts';
import { appStore } from '../../store';
import { endProgram } from '../shell/shell_bridge';
import { isUpgradingFirmware } from '../updates/update_work';
import { frameState } from './frame_state';

/** A browser asks in its own words. The desktop program waits or asks by itself, and refuses during an upgrade. */
export function askBeforePageEnds(): void {
  window.addEventListener('beforeunload', (event) => {
    // Recoil tables that are not saved live as long as the page. Half a configuration is taken back by the next one,
    // but until then keys type something else.
    const isLost = appStore.hasUnsavedGuns() || appStore.isWriteConfigStarted;
    if ((isLost && !isDesktopShell) || isUpgradingFirmware()) event.preventDefault();
  });
}

export function ClosingQuestion() {
  if (!frameState.isClosingQuestioned) return null;
  const end = () => {
    frameState.isClosingQuestioned = false;
  };
  return (
    <Question
      text={getStrings().检测到当前枪械数据有未保存的修改返回将会放弃这些修改确认是否退出枪支编辑}
      onNo={end}
      onYes={() => {
        end();
        void endProgram();
      }}
    />
  );
}
