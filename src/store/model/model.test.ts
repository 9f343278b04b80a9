/*
 * Checks what the store derives from the model and state of an attached keyboard: report rates,
 * sleep times, firmware, switch names and colours, factory reset, calibration and key test.
 * `attach` makes a new store with one device whose record is overridden by the case at hand, and
 * the tests then read the store's getters or call its actions. The cloud calls are replaced by
 * spies, so the firmware tests need no network.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { getSupportDevById } from '../../catalogue';
import { UpdateApi } from '../../cloud';
import type { KeyboardRecord } from '../../driver_link';
import { createAppStore } from '../app_store';
import type { AppStore } from '../app_store_shape';
import { attachKeyboard } from '../test_support/attach_keyboard';
import { newerImages } from './newer_images';

let store: AppStore;
/**
 * A new store comes with each call, so that cases in a loop do not inherit a device or state from
 * the one before.
 */
const attach = (record?: Partial<KeyboardRecord>) => {
  store = createAppStore();
  return attachKeyboard(store, record);
};

beforeEach(() => {
  attach();
});

test('report rates depend on connection, rate, model and firmware', () => {
  const fast = [4000, 2000, 1000, 500, 250, 125];
  // Each row gives a name, the changed fields of the record and the expected list. An empty list
  // means that the page offers no choice.
  const cases: [string, Partial<KeyboardRecord>, number[]][] = [
    ['firmware 0x400', { reportRate: 4000 }, fast],
    ['older firmware', { reportRate: 4000, version: { usb: 0x3ff } }, []],
    ['no RF part', { reportRate: 4000, version: { rf: 0, usb: 0x500 } }, fast],
    ['a model that always can', { reportRate: 4000, version: {}, other: { hasReportRates: true } }, fast],
    ['a brand that always can', { reportRate: 8000, version: {}, company: 'vornel' }, [8000, ...fast]],
    [
      'a firmware without 250 Hz',
      { reportRate: 8000, other: { reportRates: [125, 500, 1000, 8000] } },
      [8000, 1000, 500, 125],
    ],
    [
      'a slower receiver',
      { reportRate: 2000, connect: '24g', other: { maxReportRate24g: 2000 } },
      [2000, 1000, 500, 250, 125],
    ],
    ['an ordinary rate, whatever the brand', { reportRate: 1000, company: 'vornel' }, []],
    ['Bluetooth', { reportRate: 4000, connect: 'bt' }, []],
    ['a mouse', { type: 'mouse', reportRate: 1000, version: {} }, [125, 250, 500, 1000]],
  ];
  for (const [name, record, rates] of cases) {
    attach(record);
    // The name is passed as the message, so that a failure tells which row it was.
    expect(store.reportRateOptionList, name).toEqual(rates);
  }
});

test('sleep times are kept in seconds and limited in whole minutes', () => {
  // `sleepBT` is present but empty: its limits then fall back to 0 and to 18 hours, which are 1080
  // minutes. The 2.4 GHz limits of 60 and 3600 seconds become 1 and 60 minutes.
  const device = attach({ other: { sleep24: { sleep: { min: 60, max: 3600 } }, sleepBT: {} as never } });
  expect([store._24g_sleep_min, store._24g_sleep_max]).toEqual([1, 60]);
  expect([store.bt_deep_sleep_min, store.bt_deep_sleep_max]).toEqual([0, 1080]);
  expect([store.support24g(), store.support24gDeepSleep()]).toEqual([true, false]);
  // The time itself stays at 90 seconds, as the rounding to minutes concerns the limits alone.
  store.set24gCloseBacklightTimeForDevice(90);
  expect([store.get24gCloseBacklightTimeFromDevice(), device.其他设置.sleepTime.time_24]).toEqual([90, 90]);
});

describe('firmware', () => {
  test('one line names the version of every part', () => {
    // The second row drops the RF part without a version, `mled` at 0 and `flash`, which has no
    // label. The receiver's 260 stays decimal, while 0x3ab appears as V3AB.
    const cases: [Partial<KeyboardRecord>, string][] = [
      [{ version: { usb: 0x105, rf: 0x104 } }, 'ID2426_V105_KEYBOARDV104'],
      [{ version: { usb: 0x3ab, rf: undefined, mled: 0, oled: 0x12, flash: 3 } }, 'ID2426_V3AB_OLEDV12'],
      [{ type: 'dongle', version: { rf: 260 } }, 'ID2426_DONGLEV260'],
      [{ isBoot: true }, ''],
    ];
    for (const [record, line] of cases) {
      attach(record);
      expect(store.getFirmwareVersionDisplayStringFromDevice()).toBe(line);
    }
  });

  test('only images that are newer than the installed ones are offered', async () => {
    // `mled` is untold here, so the image for it is not offered although the server names version
    // 0900. For `oled` the download holds no file at all.
    attach({ version: { usb: 0x400, rf: 0x104, mled: undefined } });
    const file = (byte: number) => new Uint8Array([byte]);
    vi.spyOn(UpdateApi, 'downloadAllDevUpgradeFile').mockResolvedValue({
      fw: file(1),
      fwRF: file(2),
      fwMled: file(3),
    });
    const offer = (version_str: string) =>
      vi
        .spyOn(UpdateApi, 'getFwVersion')
        .mockResolvedValue({ errCode: 0, data: { version_str, file_path: '' } });
    offer('v0401_rfv0105_mledv0900_oledv0900');
    expect(await store.getFirmwareUpgradeListFromServer()).toEqual([
      { method: 'usb', file: file(1) },
      { method: 'rf', file: file(2) },
    ]);
    // Equal versions are not newer, and the empty list is turned into undefined.
    offer('v0400_rfv0104');
    expect(await store.getFirmwareUpgradeListFromServer()).toBeUndefined();
  });

  test.each([
    ['keyboard', { usb: 0x108 }, 'v109', ['usb']],
    ['keyboard', { usb: 0x108 }, 'v108_rfv_rfv1', ['rf']],
    // New receivers count in tens.
    ['dongle', { usb: 0x150, oled: 0x150 }, 'v300_oledv300', ['oled']],
  ] as const)('a %s with %j is offered of %s only %j', (type, version, versions, methods) => {
    const file = new Uint8Array();
    const files = { fw: file, fwRF: file, fwOled: file };
    // An untold version counts as 0 here, so `rfv1` is newer, while `rfv` without digits gives NaN
    // and never is. The receiver's 0x150 is 336 and above 200, so the server's `v300` is read as
    // decimal 300 and is older; `oled` stays hexadecimal, where 0x300 exceeds 0x150.
    expect(newerImages({ type, version }, versions, files, 0).map(({ method }) => method)).toEqual(methods);
  });
});

test('switch types carry the names and colours of model and brand', () => {
  // Names and colours vary apart from each other: one brand changes the name and keeps the colour,
  // another does the reverse. A model's own table may also leave a type without a name.
  const cases: [Partial<KeyboardRecord>, string | undefined, number | undefined][] = [
    [{ id: 1 }, '磁玉', 0x60e849],
    [{ id: 1, company: 'DRUX' }, '翠玉', 0x60e849],
    [{ other: getSupportDevById(2426)!.other! }, undefined, 0x60e849],
    [{ id: 2426, other: { specialSwitchDisplayName: { 万磁王: 'x' } } }, '磁玉', 0x60e849],
    [{ id: 1, company: 'OXT1Keys' }, '磁玉', 0xc7ff4e],
  ];
  for (const [record, name, color] of cases) {
    attach(record);
    expect([store.switchDisplayText['磁玉'], store.轴体颜色字典['磁玉']]).toEqual([name, color]);
  }
});

test('a factory reset is asked for once and brings the lights back to their defaults', () => {
  // The defaults follow from these maxima: the speed starts in the middle, 3 / 2 = 1.5, and the
  // brightness at its full 4.
  const effect = { type: 'LightWave', maxSpeed: 3, maxValue: 4, rgb: true };
  const device = attach({ lightLayout: { isRgb: true, types: [effect] } });
  // These three are moved away from their defaults first, so that the checks below can tell that
  // the reset brought them back.
  device.light.data['LightWave']!.亮度_value = 1;
  device.磁轴.WASDSwap = true;
  store.toggleRTStab();
  store.恢复出厂设置();
  expect(device.恢复默认状态事件).toBe('start_开始调用');
  expect(device.light).toMatchObject({
    lightType: 'LightOff',
    data: { LightWave: { 速度_value: 1.5, 亮度_value: 4, color_type: '单色', color_value: 0xffffff } },
  });
  expect([device.磁轴.WASDSwap, store.state_行程设置.isRTStab启用]).toEqual([false, false]);

  // A reset that is already under way must not be started again, so its state stays as it is.
  device.恢复默认状态事件 = 'ing_调用中';
  store.恢复出厂设置();
  expect(device.恢复默认状态事件).toBe('ing_调用中');
});

test('calibration and key test are windows on the device', () => {
  const device = store.getCurrentDevice();
  // Filled beforehand to show that opening the calibration empties the set.
  store.calibratedKeyCodeSet.add('KeyA');
  store.openCalibration();
  store.state_行程校准.当前按下按键_开校准 = 'KeyA';
  // The travel is found by the code of the key that is pressed, hence the same `KeyA` in both
  // places.
  device.磁轴.磁轴按键校准数组 = [{ 磁通量: 0, 行程值: 1.5, code: 'KeyA' }];
  expect(device.磁轴.磁轴按键校准页面是否开启).toBe(true);
  expect([store.state_行程校准.行程值, store.calibratedKeyCodeSet.size]).toEqual([1.5, 0]);

  store.state_模拟测试.模拟测试_已开启 = true;
  device.磁轴.模拟测试数值 = 2;
  expect(store.模拟测试数值).toBe(2);
  // Closing the test also clears the last reading, so the 2 from above does not linger.
  store.state_模拟测试.模拟测试_已开启 = false;
  expect(device.磁轴).toMatchObject({ 模拟测试_是否开始: false, 模拟测试数值: 0 });
});
