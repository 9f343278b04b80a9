import { appStore, KeyboardSettingsSubpage } from '../../../store';
import { currentMagneticSubTab } from '../travel/magnetic_sub_tabs';

/** Whether the selected keys differ from what the keyboard came with. The key test selects keys only to show them. */
export function canRestoreKeys(): boolean {
  const isKeyTest =
    appStore.current键盘设置页SubpageIndex === KeyboardSettingsSubpage.磁轴设置 &&
    currentMagneticSubTab() === '模拟测试';
  return !isKeyTest && appStore.isResetButtonEnabled();
}

export function restoreKeys() {
  if (!canRestoreKeys()) return;
  appStore.恢复按键_键盘设置页();
  appStore.reset_键盘状态_UI层();
}
