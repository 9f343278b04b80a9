/*
 * Checks that a power notice reaches the page state of a device in the store, and does no harm
 * while no such state exists yet.
 */
import { expect, test } from 'vitest';
import { KeyboardRecord } from '../driver_link';
import { appStore, WJ } from '../store';
import { followDevicePower } from './device_power';

test('the pages see that a wireless keyboard sleeps, and how full it is', () => {
  const deviceType = new KeyboardRecord({ id: 1, devAddr: 'a', connect: '24g', type: 'keyboard' });
  // Nothing is in the store yet, so this call only remembers the power and returns.
  followDevicePower({ type: 'sleep', deviceType, battery: 1 });
  const keyboard = new WJ({ isOnline: true, deviceType });
  appStore.deviceDic = { '1_a': keyboard };
  followDevicePower({ type: 'sleep', deviceType, battery: 20 });
  expect(keyboard).toMatchObject({ isSleep: true, battery: 20 });
  followDevicePower({ type: 'wake', deviceType, battery: 19 });
  expect(keyboard).toMatchObject({ isSleep: false, battery: 19 });
});
