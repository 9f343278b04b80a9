/*
 * Checks when the selected keys can be restored, against the real store with a keyboard attached
 * for each test.
 */
import { beforeEach, expect, test } from 'vitest';
import { appStore, KeyboardSettingsSubpage as Tab, type WJ } from '../../../store';
import { attachKeyboard, pick } from '../../../store/test_support/attach_keyboard';
import { canRestoreKeys } from './restore_keys';

let device: WJ;
beforeEach(() => {
  device = attachKeyboard(appStore);
  appStore.isFnLayer = undefined;
  pick(appStore, 'KeyA');
  // Gives KeyA a changed function. Without it nothing would differ, and the cases that expect true
  // would fail.
  appStore.addConfig({ type: 'combo', original: 4, index: 0, skey: 5, key: 0, key2: 0 });
});

test.each([
  // Without a page for switch types the key test is the second one.
  { isSwitchReplaceable: true, keyTest: 2, travel: 0 },
  { isSwitchReplaceable: false, keyTest: 1, travel: 0 },
])('keys cannot be restored from the key test, wherever it stands: %o', (model) => {
  // The model decides how many side tabs there are, so the same index can mean different tabs.
  device.deviceType.other = { isSwitchReplaceable: model.isSwitchReplaceable };
  appStore.current键盘设置页SubpageIndex = Tab.磁轴设置;
  appStore.current磁轴设置SubpageIndex = model.keyTest;
  expect(canRestoreKeys()).toBe(false);
  appStore.current磁轴设置SubpageIndex = model.travel;
  expect(canRestoreKeys()).toBe(true);
});

test('a side tab that another tab left behind does not matter', () => {
  appStore.current键盘设置页SubpageIndex = Tab.自定义按键;
  appStore.current磁轴设置SubpageIndex = 2;
  expect(canRestoreKeys()).toBe(true);
  // KeyC has no changed function, so selecting it leaves nothing to restore.
  pick(appStore, 'KeyC');
  expect(canRestoreKeys()).toBe(false);
  appStore.reset_键盘状态_UI层();
  expect(canRestoreKeys()).toBe(false);
});
