/*
 * Talks to simulated headsets and receivers through the real client and sync loop, and compares
 * the answers with the state that the simulated device holds. `plug` brings a device to the point
 * where the loop has finished reading it. The receiver tests then call the device object of its
 * sync entry directly, while the headset test goes through the store.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import type { DongleDevice } from '../../src/devices';
import { DriverClient } from '../../src/driver_link';
import type { HeadsetState } from '../../src/driver_service/simulated/headset/create_headset';
import type { ScreenReceiverState } from '../../src/driver_service/simulated/receiver/screen_receiver';
import { appStore, type WJ } from '../../src/store';
import { startDeviceSyncLoop } from '../../src/sync';
import { deviceSyncEntries } from '../../src/sync/sync_entries';
import { type InnerDriverService, startInnerDriverService } from '../support/inner_driver_service';
import { soon } from '../support/soon';

vi.mock('../../src/common/sleep', () => import('../../src/sync/testing/fast_sleep'));

let service: InnerDriverService;

beforeAll(() => {
  service = startInnerDriverService();
  DriverClient.connectTo(service.address);
  void startDeviceSyncLoop();
  DriverClient.watchDevList();
});
afterAll(async () => {
  DriverClient.closeStreams();
  await service.stop();
});

/**
 * Resolves once the sync entry is ready, so the settings in `wj` have been read by then. The
 * options go to the simulated device along with its id.
 */
async function plug(id: number, options = {}): Promise<{ path: string; wj: WJ; key: string }> {
  const path = await service.control.plug({ id, ...options });
  const key = `${id}_${path}`;
  await soon(() => expect(deviceSyncEntries.get(key)?.stage).toBe('ready'));
  return { path, key, wj: appStore.deviceDic[key]! };
}

test('the volume of a headset is read, and written when the program changes it', async () => {
  const { path, wj } = await plug(-2);
  expect(wj.音频设置.volume).toBe(50);
  wj.按键修改动作 = { type: '改键', keys: ['A'] };
  // 300 is more than one byte can hold, so a lost high byte would show. The pending action is
  // cleared once the change has been dealt with.
  wj.音频设置.volume = 300;
  await soon(async () => expect((await service.control.state<HeadsetState>(path)).volume).toBe(300));
  await soon(() => expect(wj.按键修改动作).toBeUndefined());
  await service.control.unplug(path);
});

// The columns are the id, the version the receiver is plugged in with, the one the program should
// show, and the order in which pixels are sent. Only 2726 with 0x312 is shown as something else,
// 0x300.
test.each([
  [2726, 0x33, 0x33, 'col'],
  [2726, 0x312, 0x300, 'col'],
  [2379, 0x312, 0x312, 'row'],
  [9996, 0x312, 0x312, 'row'],
])('receiver %i of version %i', async (id, version, told, order) => {
  // Behind what was asked for, an answer may hold anything.
  const { readRawMsg } = DriverClient;
  let answers = 0;
  // This calls the function taken from the client before the spy was set; going through the client
  // would call the mock again. The last byte becomes a running count, so code that relies on it
  // gets a different value each time.
  const read = vi.spyOn(DriverClient, 'readRawMsg').mockImplementation(async (path) => {
    const answer = await readRawMsg(path);
    answer[answer.length - 1] = answers++;
    return answer;
  });
  // Another receiver that was there first must not answer for it.
  const other = await service.control.plug({ id: 2390, version: 0x11 });
  const { path, key, wj } = await plug(id, { version, radioVersion: 0x150 });
  // Kept in a variable because it is used again after the receiver is unplugged.
  const dev = deviceSyncEntries.get(key)!.served!.dev as DongleDevice;
  expect(wj.deviceType.version).toMatchObject({ usb: told, oled: 0x103, flash: 0x201 });
  // Every receiver here is given a radio version, but only 2726 is expected to show it.
  expect(wj.deviceType.version!.rf).toBe(id === 2726 ? 0x150 : 0);

  expect(dev.getOLEDDataDirection()).toBe(order);
  const box = { left: 1, top: 2, right: 3, bottom: 4 };
  // The box covers columns 1 and 2 and rows 2 and 3, as right and bottom are not included. That
  // makes four pixels of two bytes each, with five bits for red, six for green and five for blue:
  // 248, 0 is full red, 7, 224 full green, 0, 31 full blue, and the last is black.
  const picture = {
    currentFrame: 2,
    frameNum: 1,
    frameDelay: 0,
    ...box,
    data: [248, 0, 7, 224, 0, 31, 0, 0],
  };
  expect(await dev.getTFTLCDDataRGBImg('16', picture)).toBe(true);
  expect(await dev.setTFTLCDDataRGBImg('16', picture)).toBe(true);
  expect(await dev.setScreenMenu({ menu: true, time: 7 })).toBe(true);
  expect(await dev.setOLEDClock()).toBe(true);
  const state = await service.control.state<ScreenReceiverState>(path);
  expect(state.playback).toEqual({ loop: 1, seconds: 7 });
  expect(state.clock[0]).toBe(new Date().getFullYear());
  const shown = Buffer.from(state.pictures[0]!.frames[0]!, 'base64');
  const { w } = wj.屏幕设置.屏幕尺寸;
  // The shown picture has three bytes a pixel, row after row, so the pixel at (1, 2) starts at 3 *
  // (2 * w + 1).
  const colour = (x: number, y: number) => [...shown.subarray(3 * (y * w + x), 3 * (y * w + x) + 3)];
  // The second pixel sent lies to the right of the first when rows go first, and below it when
  // columns do.
  const [second, third] = order === 'row' ? [colour(2, 2), colour(1, 3)] : [colour(1, 3), colour(2, 2)];
  expect([colour(1, 2), second, third]).toEqual([
    [248, 0, 0],
    [0, 252, 0],
    [0, 0, 248],
  ]);
  expect(await dev.setFlashChipErase()).toBe(true);
  expect((await service.control.state<ScreenReceiverState>(path)).pictures).toEqual([]);

  await service.control.unplug(path);
  // With the receiver gone, commands answer false and do not throw.
  expect(await dev.setOLEDClock()).toBe(false);
  expect(await dev.setFlashChipErase()).toBe(false);
  await service.control.unplug(other);
  read.mockRestore();
});
