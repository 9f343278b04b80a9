/*
 * Drives the screen requests of a receiver and of a keyboard against mocked devices, one sync pass
 * at a time. A test sets a request to 'start_开始调用' on the screen state, calls `pass`, and then
 * compares what the device was sent, which toasts came and how often the wireless loop was stopped
 * and started. Timers are fake, so the minutes of an erase go by only when a test advances them.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { DongleDevice, KeyboardDevice } from '../../devices';
import { DongleRecord, DriverClient, KeyboardRecord, toastRequests } from '../../driver_link';
import { ImageUtil } from '../../pictures';
import { WJ } from '../../store';
import { checkScreenChange } from '../keyboard_settings/screen';
import { ScreenErase } from '../keyboard_settings/screen_erase';
import { DongleSyncer } from '../receiver/dongle_syncer';

const seed = {
  id: 9996,
  name: 'a model',
  devAddr: 'here',
  connect: 'usb',
  other: { screen: { size: { w: 4, h: 3 }, mode: '16' } },
} as const;

const toasts: string[] = [];
const listen = ({ message }: { message: string }) => toasts.push(message);
let loop: string[];

/** A picture is the list of its lit pixels, as "x,y x,y". */
beforeEach(() => {
  // `listen` holds on to this very array, so it is emptied in place and not replaced.
  toasts.length = 0;
  loop = [];
  toastRequests.subscribe(listen);
  vi.useFakeTimers();
  vi.spyOn(console, 'error').mockImplementation(() => {});
  vi.spyOn(DriverClient, 'changeWirelessLoopStatus').mockImplementation(async (mode) => {
    loop.push(mode);
    return true;
  });
  vi.spyOn(ImageUtil, 'base64ToCImageData').mockImplementation(async (picture, w, h) =>
    Array.from({ length: w * h }, (_, at) => {
      // Places count row by row: place 5 in a picture 4 wide is x = 5 % 4 = 1 and y = 1, which
      // '1,1' lights.
      const [x, y] = [at % w, Math.floor(at / w)];
      return { x, y, rgb: picture.includes(`${x},${y}`) ? 0xffffff : 0 };
    }),
  );
  // Vitest runs the returned function after the test, so no listener is left to fill `toasts`
  // twice in the next one.
  return () => toastRequests.unsubscribe(listen);
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

function screenDevice() {
  return {
    getOLEDDataDirection: () => 'row' as const,
    getTFTLCDDataRGBImg: vi.fn(async (..._: unknown[]) => true),
    setTFTLCDDataRGBImg: vi.fn(async (..._: unknown[]) => true),
    setOLEDClock: vi.fn(async () => true),
    setFlashChipErase: vi.fn(async () => true),
    setScreenMenu: vi.fn(async () => true),
    setOLEDLanguageSwitch: vi.fn(async () => true),
  };
}

function receiver() {
  const dev = screenDevice();
  const wj = new WJ({ isOnline: true, deviceType: new DongleRecord({ ...seed, type: 'dongle' }) });
  const syncer = new DongleSyncer(dev as unknown as DongleDevice, wj);
  return { dev, wj, screen: wj.屏幕设置, pass: () => syncer.writeToDevice() };
}

function keyboard() {
  const dev = screenDevice();
  const wj = new WJ({ isOnline: true, deviceType: new KeyboardRecord({ ...seed, type: 'keyboard' }) });
  const screenErase = new ScreenErase(dev as unknown as KeyboardDevice, wj);
  // `checkScreenChange` gets just these three fields of its task. The same `screenErase` goes back
  // to the test, which plays the keyboard's notice through it.
  const pass = () => checkScreenChange({ dev, wj, screenErase } as never);
  return { dev, wj, screen: wj.屏幕设置, screenErase, pass };
}

test('an animation goes out in one box, with what it was when the write began', async () => {
  const { dev, screen, pass } = receiver();
  Object.assign(screen, {
    needUploadPic: ['1,1', '2,2'],
    frameDelay: 1000,
    gifLayer: 2,
    写入事件: 'start_开始调用',
  });
  // The page changes its pictures and delay in the middle of the write, at the announcement. Both
  // old pictures and the old delay must still go out.
  dev.getTFTLCDDataRGBImg.mockImplementation(async () => {
    Object.assign(screen, { needUploadPic: ['0,0'], frameDelay: 1 });
    return true;
  });
  await pass();
  // Pixels 1,1 and 2,2 span a box from 1 to 3, as right and bottom lie one past the last lit
  // pixel. The delay of 1000 is cut to 255.
  const frame = { frameNum: 2, frameDelay: 255, left: 1, top: 1, right: 3, bottom: 3 };
  const black = [0, 0];
  const white = [255, 255];
  // The box is sent row by row as 1,1 then 2,1 then 1,2 then 2,2, two bytes each, so the first
  // picture has its white in front and the second at the end.
  const first = { ...frame, currentFrame: 0, data: [white, black, black, black].flat() };
  expect(dev.getTFTLCDDataRGBImg.mock.calls).toEqual([['16', first, 2]]);
  expect(dev.setTFTLCDDataRGBImg.mock.calls.map(([, sent]) => sent)).toEqual([
    first,
    { ...frame, currentFrame: 1, data: [black, black, black, white].flat() },
  ]);
  expect([screen.state, toasts, loop]).toEqual([
    { progress: 1, errMsg: '' },
    ['写入成功'],
    ['stop', 'start'],
  ]);
});

test('several pictures are an animation also on a screen that the model does not name', async () => {
  const { dev, wj, screen, pass } = receiver();
  // The frame limit must then come from the size and mode that are written to. With a limit of
  // one, the second picture would be cut off and the first sent as a still one.
  wj.deviceType.other = {};
  Object.assign(screen, { needUploadPic: ['1,1', '2,2'], 写入事件: 'start_开始调用' });
  await pass();
  expect(dev.setTFTLCDDataRGBImg.mock.calls.map(([, frame]) => frame)).toMatchObject([
    { frameNum: 2, currentFrame: 0 },
    { frameNum: 2, currentFrame: 1 },
  ]);
});

test('a still picture is sent when the receiver accepts its second announcement', async () => {
  const { dev, screen, pass } = receiver();
  Object.assign(screen, { needUploadPic: ['3,0'], layer: 4, 写入事件: 'start_开始调用' });
  // Only the first announcement is refused; the mock says true again for the second, which is the
  // last that a receiver gets.
  dev.getTFTLCDDataRGBImg.mockResolvedValueOnce(false);
  await pass();
  expect(dev.setTFTLCDDataRGBImg.mock.calls[0]![1]).toMatchObject({ frameNum: 1, currentFrame: 4 });
  expect(toasts).toEqual(['写入成功']);
});

test('a write waits for what the window waits for, which would have to wait for the write otherwise', async () => {
  const { dev, wj, screen, pass } = keyboard();
  Object.assign(screen, { needUploadPic: ['3,0'], 写入事件: 'start_开始调用' });
  // While this is pending the window is locked, and `serveRequest` returns before it touches the
  // write. The request stays at its start state, so the second pass can serve it without being
  // asked anew.
  wj.恢复默认状态事件 = 'start_开始调用';
  await pass();
  expect([dev.setTFTLCDDataRGBImg.mock.calls, toasts]).toEqual([[], []]);
  wj.恢复默认状态事件 = 'none_调用结束';
  await pass();
  expect(toasts).toEqual(['写入成功']);
});

test('each request ends with an outcome of its own, whatever happens', async () => {
  const { dev, screen, pass } = receiver();
  Object.assign(screen, {
    清除屏幕事件: 'start_开始调用',
    同步时间事件: 'start_开始调用',
    写入事件: 'start_开始调用',
    写入屏幕播放事件: 'start_开始调用',
  });
  // One request throws and another is told false. Neither may keep the later rows of the list from
  // their turn.
  dev.setFlashChipErase.mockRejectedValue(new Error('the cable was pulled'));
  dev.setScreenMenu.mockResolvedValue(false);
  await pass();
  expect(toasts).toEqual(['清除屏幕失败', '同步时间成功', '写入失败']);
  // Four pairs: the loop rests for each request separately and starts again after those that
  // failed too.
  expect(loop).toEqual(Array(4).fill(['stop', 'start']).flat());
  const { 清除屏幕事件, 同步时间事件, 写入事件, 写入屏幕播放事件 } = screen;
  expect(new Set([清除屏幕事件, 同步时间事件, 写入事件, 写入屏幕播放事件])).toEqual(
    new Set(['none_调用结束']),
  );
});

test('an erase ends with the notice of the keyboard, and other requests wait for it', async () => {
  const { dev, screen, screenErase, pass } = keyboard();
  // A notice that comes before any erase has begun must not count for the one that follows.
  screenErase.takeNotice();
  Object.assign(screen, { 清除屏幕事件: 'start_开始调用', 中英切换开关事件: 'start_开始调用' });
  await pass();
  const hour = 3_600_000;
  // The computer's clock may be set right meanwhile.
  vi.setSystemTime(Date.now() + hour);
  // Half the bar after 27.5 seconds makes 55 seconds the full length. If progress went by the
  // system time, the hour added above would already have filled it.
  await vi.advanceTimersByTimeAsync(27_500);
  expect(screen.state.progress).toBeCloseTo(0.5);
  await vi.advanceTimersByTimeAsync(60_000);
  await pass();
  // After 87.5 seconds the bar is full, yet the erase is still under way: time alone does not
  // complete it, and the language request stays unserved through a further pass.
  expect([screen.state.progress, screen.清除屏幕事件, toasts]).toEqual([1, 'ing_调用中', []]);
  expect(dev.setOLEDLanguageSwitch).not.toHaveBeenCalled();

  screenErase.takeNotice();
  // Advancing by nothing lets the promises settle that the notice has resolved, so the next pass
  // finds the erase ended.
  await vi.advanceTimersByTimeAsync(0);
  await pass();
  expect(toasts).toEqual(['清除屏幕成功', '切换语言成功']);
});

test('a notice ends one erase of two, that which began first', async () => {
  const [first, second] = [keyboard(), keyboard()];
  for (const { screen, pass } of [first, second]) {
    screen.清除屏幕事件 = 'start_开始调用';
    await pass();
    // The second between the two starts settles which erase is the older.
    await vi.advanceTimersByTimeAsync(1000);
  }
  // Each round is one notice heard by both keyboards. The later one hears it first, so the order
  // of hearing cannot be what picks the erase that ends.
  for (const left of [
    ['none_调用结束', 'ing_调用中'],
    ['none_调用结束', 'none_调用结束'],
  ]) {
    // Every keyboard hears of it, whichever has sent it.
    for (const { screenErase } of [second, first]) screenErase.takeNotice();
    await vi.advanceTimersByTimeAsync(0);
    expect([first.screen.清除屏幕事件, second.screen.清除屏幕事件]).toEqual(left);
  }
  expect(toasts).toEqual(['清除屏幕成功', '清除屏幕成功']);
});

test('an erase without a notice has failed after four minutes', async () => {
  const { screen, pass } = keyboard();
  screen.清除屏幕事件 = 'start_开始调用';
  await pass();
  // One second past the 240 that an erase may take.
  await vi.advanceTimersByTimeAsync(241_000);
  expect([screen.清除屏幕事件, screen.state, toasts]).toEqual([
    'none_调用结束',
    { progress: 0, errMsg: '清除屏幕失败' },
    ['清除屏幕失败'],
  ]);
});
