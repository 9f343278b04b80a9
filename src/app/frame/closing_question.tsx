import { isDesktopShell } from '../../common';
import { getStrings } from '../../JSON';
import { Question, tellInfo } from '../../page_parts';
import { appStore } from '../../store';
import { ShellBridge } from '../shell/shell_bridge';
import { frameState } from './frame_state';

/** A device that loses its page in the middle of an upgrade has no firmware. */
const isUpgrading = () =>
  Object.values(appStore.deviceDic).some(({ 设备升级 }) => 设备升级.升级事件 !== 'none_调用结束');

/** Recoil tables that are not saved live as long as the page. In a browser it asks in its own words. */
export function askBeforePageEnds(): void {
  if (isDesktopShell) return;
  window.addEventListener('beforeunload', (event) => {
    if (appStore.hasUnsavedGuns() || isUpgrading()) event.preventDefault();
  });
}

export async function closeWindow(): Promise<void> {
  if (isUpgrading()) {
    tellInfo('固件升级进度条文本');
    return;
  }
  const isOnlyHidden = !!localStorage.getItem('isAutoHide');
  if (appStore.hasUnsavedGuns() && !isOnlyHidden) frameState.isClosingQuestioned = true;
  else await ShellBridge.operateShellWindow('exit');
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
        void ShellBridge.operateShellWindow('exit');
      }}
    />
  );
}
