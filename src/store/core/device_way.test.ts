/*
 * Checks what happens between the wish for another way to the devices and the reload of the page.
 * Light stops and reloads are written into one shared list, so a single comparison covers their
 * order and, through a fake clock, their time. The stored choice is read back beside it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { LocalStorageUtil, WebLoaclKey } from '../../common';
import { DriverClient, KeyboardRecord } from '../../driver_link';
import { createAppStore } from '../app_store';
import { WJ } from '../device_state/wj';

const events: string[] = [];

beforeEach(() => {
  events.length = 0;
  // Starting at 0 lets `Date.now()` in the reload entry read as the time waited.
  vi.useFakeTimers({ now: 0 });
  vi.stubGlobal('location', { reload: () => events.push(`reload after ${Date.now()} ms`) });
  vi.spyOn(DriverClient, 'stopLight').mockImplementation(async ({ devAddr }) => {
    events.push(`stop ${devAddr}`);
    // One device fails on purpose: the other must still be stopped and the page still reloaded.
    if (devAddr === 'a') throw new Error('gone');
  });
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
  // The choice outlives a store, and the boot loader test relies on finding none.
  LocalStorageUtil.removeLocalStorage(WebLoaclKey.IOTSwitch);
});

function storeWithKeyboards(isBoot = false) {
  const store = createAppStore();
  for (const devAddr of ['a', 'b']) {
    const deviceType = new KeyboardRecord({ devAddr, connect: 'usb', id: 1 });
    deviceType.lightLayout = { types: [{ type: 'LightWave' }] } as never;
    deviceType.isBoot = isBoot;
    store.deviceDic[`1_${devAddr}`] = new WJ({ isOnline: true, deviceType });
  }
  return store;
}
const choice = () => LocalStorageUtil.getLocalStorage(WebLoaclKey.IOTSwitch);

test('before the driver service is left, it stops drawing the lights of every device', async () => {
  const store = storeWithKeyboards();
  const lights = store.getCurrentDeviceList().map(({ light }) => light);
  for (const light of lights) light.lightType = 'LightScreenColor';
  // Not awaited yet, since the pause of 1000 ms ends only when the fake timers are run. The
  // effects are replaced before that pause, so they can be checked right away.
  const switched = store.switchDevicePath(false);
  expect(lights.map(({ lightType }) => lightType)).toEqual(['LightWave', 'LightWave']);
  await vi.runAllTimersAsync();
  await switched;
  expect(events).toEqual(['stop a', 'stop b', 'reload after 1000 ms']);
  expect(choice()).toBe(false);
});

test('the driver service is turned to at once', async () => {
  await storeWithKeyboards().switchDevicePath(true);
  expect([events, choice()]).toEqual([['reload after 0 ms'], true]);
});

test('a device in its boot loader keeps the driver service, which alone can bring it back', async () => {
  await storeWithKeyboards(true).switchDevicePath(false);
  // The refusal comes before anything is stored, hence no choice at all instead of `false`.
  expect([events, choice()]).toEqual([[], undefined]);
  await storeWithKeyboards(true).switchDevicePath(true);
  expect([events, choice()]).toEqual([['reload after 0 ms'], true]);
});
