import { tellInfo } from '../../page_parts';
import { appStore } from '../../store';
import { frameState } from '../frame/frame_state';
import { isUpgradingFirmware } from '../updates/update_work';
import { desktopShell } from './desktop_shell';

/** False when something would be lost: the window comes forward and says what. `end` follows when the user agrees. */
export function mayEnd(end: () => void): boolean {
  const isUpgrading = isUpgradingFirmware();
  if (isUpgrading) tellInfo('固件升级进度条文本');
  frameState.endInQuestion = !isUpgrading && appStore.hasUnsavedWork() ? end : undefined;
  if (!isUpgrading && !frameState.endInQuestion) return true;
  desktopShell()?.stay();
  return false;
}
