/*
 * Checks that `lastingKey` drops the closing time of a browser address, yet keeps ports apart.
 */
import { afterEach, expect, test } from 'vitest';
import { appStore } from '../store';
import { lastingKey } from './sync_entries';

afterEach(() => {
  appStore.isUseIotSDK = false;
});

test('a device is known again though the browser gives it a new address, and ports are not mixed up', () => {
  const key = (devAddr: string) => lastingKey({ id: 7, devAddr });
  expect(key('1-2-65535-2-K-1-1700000000000')).toBe(key('1-2-65535-2-K-1-1700000009999'));
  expect(key('1-2-65535-2-K-1-1700000000000')).not.toBe(key('1-2-65535-2-K-2-1700000000000'));
  // With the flag unset, the closing digits would be cut, leaving `usb` for both addresses below.
  appStore.isUseIotSDK = true;
  expect(key('usb-1')).not.toBe(key('usb-2'));
});
