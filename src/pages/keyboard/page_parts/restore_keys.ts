import { appStore } from '../../../store';
import { currentMagneticSubTab } from '../travel/magnetic_sub_tabs';

/** Whether the selected keys differ from what the keyboard came with. The key test selects keys only to show them. */
export function canRestoreKeys(): boolean {
  const isKeyTest = appStore.keyTab.showsTravels && currentMagneticSubTab() === '模拟测试';
  return !isKeyTest && appStore.isResetButtonEnabled();
}

export function restoreKeys() {
  if (!canRestoreKeys()) return;
  appStore.恢复按键_键盘设置页();
  appStore.reset_键盘状态_UI层();
}
