import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type DevicePowerEvent, KeyboardRecord } from '../driver_link';
import { appStore, WJ } from '../store';
import { followDevicePower } from './device_power';

const attach = (devAddr: string) => {
  const deviceType = new KeyboardRecord({ id: 1, devAddr, connect: '24g', type: 'keyboard' });
  appStore.deviceDic[`1_${devAddr}`] = new WJ({ isOnline: true, deviceType });
  return deviceType;
};
const tell = (type: DevicePowerEvent['type'], devAddr: string, battery = 50) =>
  followDevicePower({
    type,
    deviceType: appStore.deviceDic[`1_${devAddr}`]!.deviceType,
    battery,
  } as DevicePowerEvent);

beforeEach(() => {
  vi.useFakeTimers();
  appStore.deviceDic = {};
  for (const name of ['a', 'b', 'c']) attach(name);
  appStore.setCurrentDeviceIdAddr(1, 'a');
});
afterEach(() => {
  vi.useRealTimers();
});

test('when the current keyboard sleeps, the first that is awake takes its place', () => {
  tell('sleep', 'b');
  tell('sleep', 'a', 20);
  expect(appStore.deviceDic['1_a']).toMatchObject({ isSleep: true, battery: 20 });
  vi.advanceTimersByTime(999);
  expect(appStore.currentDeviceIdAddr).toBe('1_a');
  vi.advanceTimersByTime(1);
  expect(appStore.currentDeviceIdAddr).toBe('1_c');
});

test('while all sleep, the search goes on until one wakes', () => {
  for (const name of ['a', 'b', 'c']) tell('sleep', name);
  vi.advanceTimersByTime(5000);
  expect(appStore.currentDeviceIdAddr).toBe('1_a');
  tell('wake', 'b');
  expect(appStore.currentDeviceIdAddr).toBe('1_a');
  vi.advanceTimersByTime(1000);
  expect(appStore.currentDeviceIdAddr).toBe('1_b');
});

test('a switch that waits is called off when the current keyboard is awake again', () => {
  tell('sleep', 'a');
  tell('wake', 'a');
  tell('sleep', 'b');
  vi.advanceTimersByTime(5000);
  expect(appStore.currentDeviceIdAddr).toBe('1_a');
});

test('a device that was never attached is no matter', () => {
  const deviceType = new KeyboardRecord({ id: 2, devAddr: 'x', connect: '24g', type: 'keyboard' });
  expect(() => followDevicePower({ type: 'sleep', deviceType, battery: 1 })).not.toThrow();
});
