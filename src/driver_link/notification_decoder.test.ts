/*
 * Feeds reports to the decoder under a fake clock that starts at 0 and compares what a subscriber
 * noted, message and time. The table takes single reports, the last test a burst.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { type VendorMessage, vendorMessages } from './event_buses';
import { parseDeviceNotification } from './notification_decoder';

let published: { at: number; message: VendorMessage }[];
const record = (message: VendorMessage) => published.push({ at: Date.now(), message });

beforeEach(() => {
  vi.useFakeTimers({ now: 0 });
  published = [];
  vendorMessages.subscribe(record);
});
afterEach(() => {
  // Waiting timers must fire while the clock is still fake: the decoder's map of them outlives a
  // test.
  vi.runAllTimers();
  vendorMessages.unsubscribe(record);
  vi.useRealTimers();
});

/**
 * Byte 0 is the report id, which the decoder skips, so the bytes given here begin with the kind.
 */
const report = (...bytes: number[]) => Uint8Array.of(5, ...bytes);

describe('a notification', () => {
  // Without `atOnce` the immediate message has no type; without `later` nothing follows it. For
  // kind 3, [3, 3, 2] gives 3 & 2 = 2, hence 切MAC, and [3, 1, 0] gives 0, hence 切WIN.
  test.each([
    { bytes: [15, 1, 0], atOnce: '开始' },
    { bytes: [15, 0, 0], atOnce: '停止' },
    { bytes: [15, 1, 1] },
    { bytes: [27, 0x2c, 0x01], atOnce: '磁轴行程' },
    { bytes: [1], later: '切配置' },
    { bytes: [2, 3, 0], later: '切换回报率' },
    { bytes: [2, 3, 1] },
    { bytes: [3, 7, 8], later: '切fn配置' },
    { bytes: [3, 1, 4], later: '省电模式' },
    { bytes: [3, 1, 9], later: '省电模式' },
    { bytes: [3, 0, 4], later: '常规模式' },
    { bytes: [3, 0, 9], later: '常规模式' },
    { bytes: [3, 2, 0], later: '切MAC' },
    { bytes: [3, 3, 2], later: '切MAC' },
    { bytes: [3, 1, 0], later: '切WIN' },
    { bytes: [3, 0, 2], later: '切WIN' },
    { bytes: [3, 0, 1] },
    { bytes: [3] },
    { bytes: [4, 9, 9], later: '切灯效' },
    { bytes: [7], later: '切灯效' },
    { bytes: [8], later: '切侧灯效' },
    { bytes: [11, 1, 1], later: '切侧灯效' },
    { bytes: [12, 1, 0], later: '切换DPI' },
    { bytes: [12, 1] },
    { bytes: [13, 0, 0], later: '重置' },
    { bytes: [13, 1, 0] },
    { bytes: [19, 0, 0], later: '切睡眠' },
    { bytes: [29, 5, 5], later: '切换磁轴模式' },
    { bytes: [44, 0, 0], later: '清屏完成' },
    { bytes: [47, 1, 0], later: '音频调整' },
    { bytes: [47, 0, 0] },
    { bytes: [128, 0, 0], later: '麦克风' },
    { bytes: [200, 0, 0] },
    { bytes: [] },
  ])('of $bytes goes out at once as $atOnce, later as $later', ({ bytes, atOnce, later }) => {
    const value = report(...bytes);
    parseDeviceNotification(value);
    vi.runAllTimers();
    const expected = [{ at: 0, message: { type: atOnce, value } }];
    if (later) expected.push({ at: 300, message: { type: later, value } });
    expect(published).toEqual(expected);
  });
});

test('of a burst the last of each setting is published, unknown notifications in between change nothing', () => {
  parseDeviceNotification(report(1, 2, 0));
  parseDeviceNotification(report(5, 0, 0));
  vi.advanceTimersByTime(100);
  // Cancels the timer of the first kind 5 report and sets one for 100 + 300 = 400. Kind 1 has its
  // own timer and stays at 300.
  parseDeviceNotification(report(5, 1, 0));
  vi.advanceTimersByTime(100);
  parseDeviceNotification(report(200));
  vi.runAllTimers();
  // Drops the untyped messages that went out at once.
  expect(published.filter(({ message }) => message.type)).toEqual([
    { at: 300, message: { type: '切配置', value: report(1, 2, 0) } },
    { at: 400, message: { type: '切灯效', value: report(5, 1, 0) } },
  ]);
});
