/*
 * Checks when isUpgradingFirmware counts a device. A begun call counts while the device is online;
 * once it is offline, only 'ing_调用中' still does.
 */
import { afterEach, expect, test } from 'vitest';
import { attach, detachAll } from '../frame/test_support/attach';
import { isUpgradingFirmware } from './update_work';

afterEach(detachAll);

test('an upgrade goes on while its device is away, but one that has not begun ends with the visit', () => {
  // One attached device serves all rows, so each row sets both fields and inherits nothing from
  // the one before.
  const device = attach();
  for (const { isOnline, state, isUpgrading } of [
    { isOnline: true, state: 'none_调用结束', isUpgrading: false },
    { isOnline: true, state: 'start_开始调用', isUpgrading: true },
    { isOnline: false, state: 'start_开始调用', isUpgrading: false },
    { isOnline: false, state: 'ing_调用中', isUpgrading: true },
  ] as const) {
    device.isOnline = isOnline;
    device.设备升级.升级事件 = state;
    expect(isUpgradingFirmware()).toBe(isUpgrading);
  }
});
