/*
 * Plugs simulated mice into a driver service and checks that the store and the mouse agree.
 * Changes travel both ways: a test edits the store and the sync loop writes to the mouse, whose
 * memory `state` then reads, or `own` changes the mouse and the store has to follow. One service
 * and one sync loop serve the whole run. `path` and `wj` are shared and belong to the mouse
 * plugged in last, so the helpers mean that one. The loop works in its own time, hence the waiting
 * with `soon`.
 */
import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { getSupportDevById } from '../../src/catalogue';
import type { KeyConfig } from '../../src/devices';
import { DriverClient } from '../../src/driver_link';
import type { MouseState } from '../../src/driver_service/simulated/mouse/create_mouse';
import type { OwnButtonChange } from '../../src/driver_service/simulated/mouse/own_buttons';
import { MouseButton } from '../../src/keys';
import { appStore, type WJ } from '../../src/store';
import { startDeviceSyncLoop } from '../../src/sync';
import { type InnerDriverService, startInnerDriverService } from '../support/inner_driver_service';
import { soon } from '../support/soon';

// Vitest lifts this call above the imports, so the sync modules load with the replaced sleep from
// the start.
vi.mock('../../src/common/sleep', () => import('../../src/sync/testing/fast_sleep'));

/** The page's whole road to mice whose firmware was written apart from it. */
let service: InnerDriverService;
let path: string;
let wj: WJ;

const state = () => service.control.state<MouseState>(path);
const holds = (expected: object) => soon(async () => expect(await state()).toMatchObject(expected));
const own = (change: OwnButtonChange) => service.control.ownKeys(change, path);

beforeAll(() => {
  service = startInnerDriverService();
  DriverClient.connectTo(service.address);
  // The loop goes on for the whole run, so its promise is not awaited; waiting for it here would
  // hold up the setup.
  void startDeviceSyncLoop();
  DriverClient.watchDevList();
  DriverClient.watchVender();
});
afterAll(async () => {
  DriverClient.closeStreams();
  await service.stop();
});

/**
 * Being online is not enough: the key must also have left the list of devices that are being
 * initialised, or a test could compare settings before they were read. `path` has to be set before
 * the call. Afterwards `wj` is this device and the store treats it as the current one.
 */
async function isReady(id: number): Promise<void> {
  await soon(() => {
    const key = `${id}_${path}`;
    expect(appStore.deviceDic[key]?.isOnline).toBe(true);
    expect(appStore.初始化设备列表).not.toContain(key);
  });
  wj = appStore.deviceDic[`${id}_${path}`]!;
  appStore.setCurrentDeviceIdAddr(id, path);
}

const { Left, Right, Middle, Back, Forward, Dpi } = MouseButton;

/**
 * The configuration is stored before the action that names its button, so whoever reacts to the
 * action finds it there.
 */
function remap(...configs: KeyConfig[]): void {
  for (const config of configs) {
    appStore.state_鼠标改键.addConfig(config);
    wj.按键修改动作 = { type: '改键', keys: [config.original] };
  }
}
/**
 * A cell is the place of a button in the table of a profile, and holds four numbers. Back, for
 * example, is cell 4.
 */
const buttonOf = async (cell: number, profile = 0) => (await state()).buttons[profile]![cell];

describe.each([
  ['CH585', 9998],
  ['PAN1080', 9997],
])('a %s mouse', (family, id) => {
  const isCh585 = family === 'CH585';

  beforeEach(async () => {
    localStorage.clear();
    path = await service.control.plug({ id });
    await isReady(id);
    // Vitest runs a function returned from `beforeEach` after the test. The reports are fetched
    // while the mouse is still plugged in, and judged only after it is unplugged, so a refused
    // report fails the test without leaving the mouse behind for the next one.
    return async () => {
      const refused = (await service.control.reports(path)).filter((report) => report.refused);
      await service.control.unplug(path);
      expect(refused).toEqual([]);
    };
  });

  test('is shown as it left the factory', async () => {
    const { other, layer } = getSupportDevById(id)!;
    const { dpi, buttons } = await state();
    // The mouse keeps one DPI table and one button table for each layer that the catalogue names.
    expect([dpi.length, buttons.length]).toEqual([layer, layer]);
    expect(wj.鼠标设置.dpiList.slice(0, 6).map(({ x }) => x)).toEqual(other!.defaultDPI);
    expect(wj.鼠标设置.currentDpiIndex).toBe(other!.defaultCurrentDPI);
    expect(wj.其他设置).toMatchObject({ reportRate: 1000, debounce: 8, sleepTime: { time_24: 300 } });
    expect(wj.KB改键设置.所有改键信息[0]!.configs).toEqual([]);
  });

  test('holds each setting as it was chosen', async () => {
    const { 其他设置, 鼠标设置 } = wj;
    Object.assign(其他设置, { debounce: 5, reportRate: 8000 });
    // The times differ from each other and exceed one byte (601 is 2 * 256 + 89), so a swapped
    // field or a lost high byte would show.
    Object.assign(其他设置.sleepTime, { time_24: 601, time_bt: 1202 });
    Object.assign(鼠标设置, { scrollUpTime: 33, 静默高度挡位: 2, 直线修正: true, 波纹修正: true, FPS: true });
    if (isCh585) {
      鼠标设置.运动同步 = true;
      // Some values reach the mouse as codes: the rate 8000 is held as 129, and a switch that is
      // on as 1.
      await holds({
        settings: {
          debounce: 5,
          reportRate: 129,
          sleep24: 601,
          sleepBluetooth: 1202,
          scrollRelease: 33,
          silentHeight: 2,
          lineRepair: 1,
          waveRepair: 1,
          motionSync: 1,
          fps20000: 1,
        },
      });
      return;
    }
    // Deep sleep and sensitivity are tried with this family only. The two sensitivities differ, so
    // swapped axes would be noticed.
    Object.assign(其他设置.sleepTime, { deepTime_24: 1803, deepTime_bt: 2404 });
    Object.assign(鼠标设置, { XSensitivity: 90, YSensitivity: 110 });
    await holds({
      settings: {
        debounce: 5,
        reportRate: 129,
        sleep24: 601,
        sleepBluetooth: 1202,
        deepSleep24: 1803,
        deepSleepBluetooth: 2404,
        wheelToButton: 33,
        liftCutOff: 2,
        angleSnap: 1,
        flags: 1 + 4,
        fps: 1,
        xSensitivity: 90,
        ySensitivity: 110,
      },
    });
  });

  test('keeps the DPI stages of each profile', async () => {
    const { 鼠标设置, KB改键设置 } = wj;
    // Taken before the edit, to prove later that profile 2 did not receive what was meant for
    // profile 0.
    const before = (await state()).dpi[0]!.levels;
    鼠标设置.currentDpiIndex = 3;
    鼠标设置.dpiList[3] = { x: 12050, y: 700, rgb: 0x123456 };
    // The profile changes right after the edit, with no wait between them. The edit must still
    // land in profile 0, where it was made.
    KB改键设置.当前按键层 = 2;
    wj.按键层切换事件 = 'start_开始调用';
    // The test sets the event to its start value and the program sets it back when done. Once that
    // is seen, the state can be read without retrying.
    await soon(() => expect(wj.按键层切换事件).toBe('none_调用结束'));
    expect((await state()).dpi[0]).toEqual({
      current: 3,
      levels: expect.arrayContaining([{ x: 12050, y: 700, rgb: 0x123456 }]),
    });
    expect((await state()).settings.profile).toBe(2);
    expect((await state()).dpi[2]!.levels.slice(0, 6)).toEqual(before.slice(0, 6));

    // After the switch the same list stands for profile 2, so this edit has to arrive there.
    鼠标设置.dpiList[0]!.x = 150;
    await soon(async () => expect((await state()).dpi[2]!.levels[0]!.x).toBe(150));
  });

  test('does with each button what it was given', async () => {
    const steps = [
      { type: 'keyboard', action: 'down', value: 4 },
      { type: 'delay', value: 10 },
      { type: 'keyboard', action: 'up', value: 4 },
      { type: 'delay', value: 300 },
    ] as const;
    remap(
      { type: 'combo', original: Back, index: 0, skey: 224, key: 6, key2: 0 },
      { type: 'ConfigMouse', original: Middle, index: 0, key: Left },
      { type: 'ConfigFunction', original: Dpi, index: 0, key: '火力', value: [11, 4, 30, 10] },
      { type: 'forbidden', original: Right, index: 0 },
      {
        type: 'ConfigMacro',
        original: Forward,
        index: 0,
        macroType: 'repeat_times',
        repeatCount: 2,
        macro: [...steps],
      },
    );
    // Cells 0 to 5 are Left, Right, Middle, Forward, Back and Dpi. Middle was given Left and so
    // equals cell 0, the forbidden Right is all zeros, and Back carries its modifier 224 and key
    // 6. The four values for Dpi arrive unchanged.
    await soon(async () => {
      expect((await state()).buttons[0]!.slice(0, 6)).toEqual([
        [1, 0, 240, 0],
        [0, 0, 0, 0],
        [1, 0, 240, 0],
        [9, 0, 0, 0],
        [0, 224, 6, 0],
        [11, 4, 30, 10],
      ]);
    });
    // The repeat count 2 comes first. Key 4 going down shares a byte with its short delay: 0x80 +
    // 10 is 0x8a. The delay of 300 after the release does not fit there and follows as two bytes,
    // low one first: 44 + 1 * 256.
    expect((await state()).macros[0]!.slice(0, 10)).toEqual([2, 0, 4, 0x8a, 4, 0, 44, 1, 0, 0]);

    remap({ type: 'combo', original: Back, index: 0, skey: 0, key: 5, key2: 0 });
    await soon(async () => expect(await buttonOf(4)).toEqual([0, 0, 5, 0]));
    // Restoring works on the button that is chosen, so Back has to be selected first. It returns
    // to the value that an untouched Back has.
    appStore.state_鼠标改键.当前选择的鼠标按键 = Back;
    appStore.state_鼠标改键.恢复改键();
    await soon(async () => expect(await buttonOf(4)).toEqual([1, 0, 243, 0]));

    await service.control.unplug(path);
    await soon(() => expect(wj.isOnline).toBe(false));
    // With the local copy gone, the configurations can only come back from the mouse. Five buttons
    // were changed and Back was restored, which leaves four.
    localStorage.clear();
    await service.control.plugAgain(path);
    await isReady(id);
    await soon(() => expect(wj.KB改键设置.所有改键信息[0]!.configs).toHaveLength(4));
  });

  test('holds recoil tables of every length', async () => {
    // Step 3, for example, is a delay of 203, x of -3 and y of 0. The mix covers negative values,
    // zero and 127, the largest signed byte.
    const step = (at: number) => ({ delay: 200 + (at % 50), x: -at % 128, y: at % 3 === 0 ? 0 : 127 });
    // The length 0 comes last, so a full table has to be emptied again. The mouse may then hold no
    // table at all, which counts as an empty one.
    for (const length of [3, 18, 19, 38, 75, 85, 0]) {
      const values = Array.from({ length }, (_, at) => step(at + 1));
      wj.鼠标设置.枪械信息[15]!.values = values;
      wj.鼠标设置.state_同步枪械信息到设备 = { gunIndex: 15, 事件: 'start_开始调用' };
      await soon(() => expect(wj.鼠标设置.state_同步枪械信息到设备.事件).toBe('none_调用结束'));
      const held = (await state()).guns[15] ?? [];
      expect(held).toEqual(values.map(({ delay, x, y }) => [delay, x, y]));
    }
    wj.鼠标设置.读取所有枪械信息事件 = 'start_开始调用';
    await soon(() => expect(wj.鼠标设置.读取所有枪械信息事件).toBe('none_调用结束'));
    expect(wj.鼠标设置.枪械信息[15]!.values).toEqual([]);
  });

  test('tells what its own buttons change', async () => {
    await own({ dpi: 4 });
    await soon(() => expect(wj.鼠标设置.currentDpiIndex).toBe(4));
    // The mouse tells its rate as a code: 2 stands for 500 in the store.
    await own({ reportRate: 2 });
    await soon(() => expect(wj.其他设置.reportRate).toBe(500));
    await own({ profile: 1 });
    await soon(() => expect(wj.KB改键设置.当前按键层).toBe(1));
    // The mouse itself moved to profile 1, so a new configuration belongs there and Back in
    // profile 0 stays as it was.
    remap({ type: 'combo', original: Back, index: 0, skey: 0, key: 5, key2: 0 });
    await soon(async () => expect(await buttonOf(4, 1)).toEqual([0, 0, 5, 0]));
    expect(await buttonOf(4)).toEqual([1, 0, 243, 0]);
  });
});

test.each([
  ['CH585', 3173, 'LightSnake', 5],
  ['PAN1080', 9997, 'LightWave', 4],
] as const)('the light of a %s mouse', async (_, id, effect, code) => {
  // These mice are plugged in outside the group above, so its setup and its check for refused
  // reports do not apply to them.
  localStorage.clear();
  path = await service.control.plug({ id });
  await isReady(id);
  const { light } = wj;
  await soon(() => expect([light.lightType, light.openLight]).toEqual(['LightAlwaysOn', true]));
  const entry = light.data[effect]!;
  Object.assign(entry, { 亮度_value: 3, 速度_value: 1, color_type: '单色', color_value: 0x102030 });
  light.lightType = effect;
  // The colour ends the list, split into its bytes: 0x102030 gives 16, 32 and 48.
  await soon(async () =>
    expect((await state()).light).toEqual({ isOn: true, values: [code, 3, 3, 7, 16, 32, 48] }),
  );
  light.openLight = false;
  await soon(async () => expect((await state()).light.isOn).toBe(false));

  await own({ lightIsOn: true });
  if (id === 3173) await soon(() => expect(light.openLight).toBe(true));
  await service.control.unplug(path);
});

test('a mouse behind a receiver, beside a keyboard', async () => {
  localStorage.clear();
  // Two ids share one path: the receiver is plugged in as 2116, but the store lists the mouse
  // under the id of its peer, 9998. The simulated mouse has a state of its own under the path with
  // ` mouse` added.
  path = await service.control.plug({ id: 2116, peer: 9998, connect: '24g', pid: 0x402d });
  const mouse = `${path} mouse`;
  await isReady(9998);
  expect(appStore.reportRateOptionList.at(-1)).toBe(8000);
  wj.鼠标设置.静默高度挡位 = 2;
  await soon(async () =>
    expect((await service.control.state<MouseState>(mouse)).settings).toMatchObject({ silentHeight: 2 }),
  );
  await service.control.unplug(path);
});
