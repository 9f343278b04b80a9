/*
 * Checks which entries `buildMenuEntries` enables, and in which slots, for a keyboard, a mouse and
 * a receiver. Store and page flags are shared objects that the test changes step by step, so each
 * expectation builds on the settings before it.
 */
import { afterEach, expect, test } from 'vitest';
import { appStore, pageFlags } from '../../store';
import { buildMenuEntries } from './menu_entries';
import { attach, detachAll } from './test_support/attach';

afterEach(() => {
  detachAll();
  Object.assign(pageFlags, { isMousePage: false, isDanglePage: false });
  appStore.companyConfig = {};
});

/**
 * The slot is taken before the disabled entries are filtered out, so gaps in the numbers stay
 * visible.
 */
const shown = () =>
  buildMenuEntries()
    .map(({ text, enabled }, slot) => (enabled ? `${slot} ${text}` : ''))
    .filter(Boolean)
    .join(', ');

test('an entry that the device has no use for is missing, and the others keep their slots', () => {
  appStore.isUseIotSDK = true;
  const lights = { isRgb: true, types: [] };
  const keyboard = attach({ lightLayout: lights });
  expect(shown()).toBe(
    '0 键盘设置, 1 Fn层设置, 2 宏编辑, 4 灯光设置, 5 本地配置, 6 社区分享, 7 个人中心, 8 更多',
  );
  // The missing Fn layer empties slot 1, the screen fills slot 3, and `newSingleDriver` takes away
  // 6 and 7.
  keyboard.deviceType.other = { noFnLayer: true, screen: { size: { w: 160, h: 80 }, mode: '16', layer: [] } };
  appStore.companyConfig = { newSingleDriver: true };
  expect(shown()).toBe('0 键盘设置, 2 宏编辑, 3 屏幕设置, 4 灯光设置, 5 本地配置, 8 更多');

  appStore.companyConfig = {};
  appStore.isUseIotSDK = false;
  pageFlags.isMousePage = true;
  expect(shown()).toBe('0 改键设置, 1 指针设置, 2 性能设置, 3 宏编辑, 4 灯光设置, 8 更多');
  // The mouse flag is still set: the receiver's menu goes first.
  pageFlags.isDanglePage = true;
  expect(shown()).toBe('0 屏幕设置, 3 更多');
});
