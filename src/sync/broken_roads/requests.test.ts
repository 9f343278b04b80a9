/*
 * Makes requests that a page sends once, such as a picture or the clock, and disturbs their
 * reports one at a time. A request is run undisturbed first, which gives its toasts, its reports
 * and its outcome. Then for each trouble `before` leaves something else on the device and `ask`
 * runs under that trouble: either it succeeds as in the first run, or one failure is told. A last
 * undisturbed try must succeed in both cases.
 */
import { afterAll, afterEach, describe, expect, test, vi } from 'vitest';
import { ImageUtil } from '../../pictures';
import { type DeviceEventState, deviceRequests, type WJ } from '../../store';
import { inTrouble, troublesIn } from '../testing/broken_roads';
import { Desk } from '../testing/desk';
import type { DeviceOnDesk } from '../testing/device_on_desk';

vi.mock('../../common/sleep', () => import('../testing/fast_sleep'));

const desk = Desk.start({ models: [2116, 3193, 9998] });
afterEach(() => desk.clear());
afterAll(() => desk.stop());

// A picture is the list of its lit pixels, as "x,y x,y".
vi.spyOn(ImageUtil, 'base64ToCImageData').mockImplementation(async (picture, w, h) =>
  Array.from({ length: w * h }, (_, at) => {
    // With a width of 10, pixel 27 is x 7 and y 2, so "7,2" in the list lights it.
    const [x, y] = [at % w, Math.floor(at / w)];
    return { x, y, rgb: picture.split(' ').includes(`${x},${y}`) ? 0xffffff : 0 };
  }),
);

/** What a page asks of a device once, and what it asked for before, which left something else there. */
type Request = readonly [name: string, ask: (wj: WJ) => void, before: (wj: WJ) => void];

const begin = (wj: WJ, request: keyof typeof deviceRequests) =>
  deviceRequests[request].setState(wj, 'start_开始调用' satisfies DeviceEventState);

const show =
  (...pictures: string[]) =>
  (wj: WJ) => {
    wj.屏幕设置.needUploadPic = pictures;
    begin(wj, '写入事件');
  };
const paint = (rgb: number) => (wj: WJ) => {
  wj.灯效编辑.灯效rgb_frames = [{ allKey: [{ key: 'KeyA', rgb }], delay: 10 }];
  begin(wj, '写入自定义层');
};
const animate = (rgb: number) => (wj: WJ) => {
  // The second frame is dark, so the animation has two frames that differ.
  wj.灯效编辑.needUploadFrames = [rgb, 0].map((rgb) => ({ allKey: [{ key: 'KeyA', rgb }], delay: 10 }));
  begin(wj, '写入动态灯效');
};
const aim = (x: number) => (wj: WJ) => {
  // The draft is in place before the state asks for it to be sent.
  wj.鼠标设置.gunDrafts.set(15, [{ delay: 5, x, y: -2 }]);
  wj.鼠标设置.state_同步枪械信息到设备 = { gunIndex: 15, 事件: 'start_开始调用' };
};
/**
 * Empties what the pages hold, so that only a real reading can fill it.
 */
const forget = (wj: WJ) => {
  wj.灯效编辑.灯效rgb_frames = [];
  wj.鼠标设置.枪械信息 = [];
};

const ofScreens: readonly Request[] = [
  ['a picture', show('3,3 8,8'), show('1,1')],
  ['an animation', show('3,3', '8,8'), show('1,1', '2,2')],
  ['an erased screen', (wj) => begin(wj, '清除屏幕事件'), show('1,1')],
  ['the clock', (wj) => begin(wj, '同步时间事件'), () => {}],
];

const look = async (device: DeviceOnDesk) => {
  const { 灯效编辑, 鼠标设置 } = device.wj;
  // The clock runs on between two looks, so it is taken out of the comparison.
  const memory = JSON.stringify(await device.memory(), (name, value) => (name === 'clock' ? [] : value));
  // Copied, so that later requests cannot change what was seen.
  return structuredClone([memory, 灯效编辑.灯效rgb_frames, 鼠标设置.枪械信息]);
};

describe.each<[string, number, readonly Request[]]>([
  [
    'a keyboard',
    2116,
    [
      ['a light picture', paint(0x112233), paint(0x445566)],
      ['a light animation', animate(0x112233), animate(0x445566)],
      ['its own light picture', (wj) => begin(wj, '读取自定义层'), forget],
    ],
  ],
  ['a keyboard with a screen', 3193, ofScreens],
  ['a receiver', 2726, ofScreens],
  [
    'a mouse',
    9998,
    [
      ['a recoil table', aim(3), aim(4)],
      ['all recoil tables', (wj) => begin(wj, '读取所有枪械信息事件'), forget],
    ],
  ],
])('of %s', (_, id, requests) => {
  test.each(requests)('%s: a failure is told, and the next try does it', async (_, ask, before) => {
    const device = await desk.plugKnown(id);
    const perform = async (request: (wj: WJ) => void) => {
      desk.toasts.length = 0;
      request(device.wj);
      await device.isAtRest();
      return [...desk.toasts];
    };
    await perform(before);
    await device.forgetReports();
    const told = await perform(ask);
    const reports = await device.commands();
    const done = await look(device);

    for (const { place, how } of troublesIn(reports, device.isWrite)) {
      const name = `report ${place} is ${how}`;
      await perform(before);
      desk.toasts.length = 0;
      await inTrouble(device, how, [place, reports], () => ask(device.wj));
      const toldNow = [...desk.toasts];
      // Toasts like those of the first run claim success, so the outcome has to be there as well.
      // This also holds for a request that tells nothing: two empty lists both give "".
      if (String(toldNow) === String(told)) expect(await look(device), name).toEqual(done);
      else expect(toldNow, name).toEqual([expect.stringContaining('失败')]);
      expect([await perform(ask), await look(device)], name).toEqual([told, done]);
    }
  });
});
