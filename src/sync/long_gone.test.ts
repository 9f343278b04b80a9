/*
 * Moves a fake clock past the hour to check which device states forgetLongGone deletes and which
 * it spares.
 */
import { expect, test, vi } from 'vitest';
import { DeviceRecord } from '../driver_link';
import { appStore, WJ } from '../store';
import { forgetLongGone } from './long_gone';

test('a state is forgotten an hour after its device has left, unless it holds work of its owner', () => {
  vi.useFakeTimers({ now: 0 });
  appStore.deviceDic = {};
  const add = (name: string, isOnline = false) => {
    const wj = new WJ({
      isOnline,
      deviceType: new DeviceRecord({ id: 2116, devAddr: name, connect: 'usb' }),
    });
    appStore.deviceDic[name] = wj;
    return wj;
  };
  add('here', true);
  forgetLongGone(add('gone'));
  const drawn = add('drawn');
  // The draft list is empty, but its entry in the map already counts as work.
  drawn.鼠标设置.gunDrafts.set(1, []);
  forgetLongGone(drawn);
  vi.setSystemTime(30 * 60_000);
  forgetLongGone(add('back soon'));
  expect(Object.keys(appStore.deviceDic)).toEqual(['here', 'gone', 'drawn', 'back soon']);
  vi.setSystemTime(61 * 60_000);
  // By now "gone" and "drawn" left 61 minutes ago, "back soon" only 31.
  forgetLongGone(add('leaving'));
  expect(Object.keys(appStore.deviceDic)).toEqual(['here', 'drawn', 'back soon', 'leaving']);
  vi.useRealTimers();
});
