/*
 * Checks how requests that concern a whole device are served: reading it again, resetting it, and
 * dropping key edits nobody performs. Most tests plug devices into one shared desk, set a request
 * on the page state or let the device act by itself, and wait until that state is back at its end
 * value. Then they compare what the pages show, what the cache stores and which commands the
 * device got. The desk is cleared after each test. The last three tests use plain objects in place
 * of desk devices.
 */
import { afterAll, afterEach, expect, test, vi } from 'vitest';
import { asSoonAs } from '../../tests/support/soon';
import type { AttachedDevice } from '../devices';
import { finderLoaders } from '../devices/device_factory';
import {
  AudioRecord,
  type DeviceRecord,
  DongleRecord,
  DriverClient,
  deviceListEvents,
  KeyboardRecord,
} from '../driver_link';
import { appStore, WJ } from '../store';
import { DeviceStateSyncer } from './device_state_syncer';
import { loadKeyConfigCache } from './key_cache/key_config_cache';
import { Desk, soon } from './testing/desk';
import type { DeviceOnDesk } from './testing/device_on_desk';
import { bindCombination, bindHoldTap, onFnLayer } from './testing/user';

// Vitest hoists this call above the imports, so the factory loads the replacement itself instead
// of using an imported name.
vi.mock('../common/sleep', () => import('./testing/fast_sleep'));

const desk = Desk.start();
afterEach(() => desk.clear());
afterAll(() => desk.stop());

const resetCommand = 1;
const resets = async (keyboard: DeviceOnDesk) =>
  (await keyboard.commands()).filter(([command]) => command === resetCommand).length;

/**
 * Before a request is made the state may already hold this end value, and the wait would pass at
 * once. So where a device resets itself, the tests first wait for another sign that its notice has
 * arrived.
 */
async function isResetOver(keyboard: DeviceOnDesk) {
  await soon(() => expect(keyboard.wj.恢复默认状态事件).toBe('none_调用结束'));
}

async function plugWithEdits(): Promise<DeviceOnDesk> {
  const keyboard = await desk.plug();
  await keyboard.edit(() => bindCombination('KeyA', 'KeyB'));
  await keyboard.edit(() => bindHoldTap('KeyD', 'KeyX', 'KeyY'));
  return keyboard;
}

test('after a reset pages, cache and keyboard are back in the factory state', async () => {
  const keyboard = await plugWithEdits();
  appStore.恢复出厂设置();
  await isResetOver(keyboard);
  await keyboard.isWhollyRead();
  // The readings that follow a reset must not send its command again.
  expect(await resets(keyboard)).toBe(1);
  const { configs, fnConfigs } = loadKeyConfigCache(2116);
  expect([configs.length, fnConfigs.length]).toEqual([4, 2]);
  expect(configs[0]).toMatchObject({ profile: 0, sonProfile: 0, configs: [] });

  const shown = keyboard.shownKeys();
  expect(shown.remaps).toEqual([{ profile: 0, configs: [] }]);
  await keyboard.expectAgreement();
  // From here only new reports count: a pass after the reset must find nothing left to write.
  keyboard.forgetReports();
  await keyboard.pass();
  expect(await keyboard.writes()).toEqual([]);
});

test('edits that still wait when a reset is asked for do not outlive it', async () => {
  const keyboard = await desk.plug();
  const { layers, fnLayers } = await keyboard.state();
  // Neither edit is awaited, so both still wait when the reset is asked for.
  bindCombination('KeyA', 'KeyB');
  onFnLayer(() => bindCombination('F1', 'KeyB'));
  appStore.恢复出厂设置();
  await isResetOver(keyboard);
  await keyboard.isAtRest();
  expect(await keyboard.state()).toMatchObject({ layers, fnLayers });
  await keyboard.expectAgreement();
});

// The reset command differs: 1 for the first keyboard, 2 for the older one. Each row names the one
// that must not be sent.
test.each([
  ['a keyboard', 2116, resetCommand],
  ['an older keyboard', 3897, 2],
])('a reset of %s by its own keys needs no command', async (_, id, command) => {
  const keyboard = await desk.plug({ id });
  await keyboard.edit(() => bindCombination('KeyA', 'KeyB'));
  keyboard.forgetReports();
  await keyboard.control.ownKeys({ reset: true }, keyboard.path);
  // The emptied keys show that the notice has been acted on, so the wait for the end cannot pass
  // too early.
  await soon(() => expect(keyboard.shownKeys().remaps).toEqual([{ profile: 0, configs: [] }]));
  await isResetOver(keyboard);
  expect((await keyboard.commands()).map(([first]) => first)).not.toContain(command);
  expect(desk.toasts).toEqual([]);
});

test('with several keyboards the notice of a reset changes only the one that means it', async () => {
  const reset = await desk.plug();
  const other = await plugWithEdits();
  const kept = other.shownKeys();
  await reset.control.ownKeys({ reset: true }, reset.path);
  // The notice names no device, so the syncer of the other keyboard starts a reset too. With two
  // devices that could mean it, no task takes its pages as written and no default cache is stored;
  // the reading tells what each keyboard holds.
  await soon(() => expect(other.wj.恢复默认状态事件).not.toBe('none_调用结束'));
  for (const keyboard of [reset, other]) {
    await isResetOver(keyboard);
    await keyboard.isWhollyRead();
  }
  expect(other.shownKeys()).toEqual(kept);
  expect(reset.shownKeys().remaps[0]!.configs).toEqual([]);
});

test('a setting that a keyboard has not taken yet outlives the reset of a mouse', async () => {
  const keyboard = await desk.plug();
  const mouse = await desk.plug({ id: 9998 });
  // Refused so many times that the setting is still unwritten when the mouse resets, and until the
  // keyboard is healed.
  await keyboard.control.fail({ how: 'refused', command: [17], times: 1000 }, keyboard.path);
  keyboard.wj.其他设置.sleepTime.time_bt = 600;
  await keyboard.pass();
  await mouse.control.ownKeys({ reset: true }, mouse.path);
  await soon(() => expect(keyboard.wj.恢复默认状态事件).not.toBe('none_调用结束'));
  await isResetOver(keyboard);
  await keyboard.control.heal(keyboard.path);
  // The notice of the mouse makes the keyboard be read again. That 600 still arrives shows that
  // this reading did not replace the waiting page value.
  await soon(async () => expect((await keyboard.state()).settings.sleepTimes[0]).toBe(600));
});

test('a reset that is refused ends, is told, and changes neither keys nor lights', async () => {
  const keyboard = await plugWithEdits();
  const kept = keyboard.shownKeys();
  await keyboard.control.fail({ how: 'refused', command: [resetCommand] }, keyboard.path);
  const { mainLight } = await keyboard.state();
  appStore.恢复出厂设置();
  await isResetOver(keyboard);
  expect(desk.toasts).toEqual(['执行失败']);
  // Retried, since the pages may get their keys back only with a later reading.
  await soon(() => expect(keyboard.shownKeys()).toEqual(kept));
  await keyboard.pass();
  expect((await keyboard.state()).mainLight).toEqual(mainLight);
});

test('no keyboard is to be unplugged because the driver service has ended', async () => {
  const keyboard = await desk.plug();
  // The next test refuses the same command and does expect a toast; here the ended service makes
  // the difference.
  await keyboard.control.fail({ how: 'refused', command: [132] }, keyboard.path);
  appStore.changeIotMethod = 'reconnect_failed';
  await keyboard.readAgain();
  appStore.changeIotMethod = 'success';
  expect(desk.toasts).toEqual([]);
});

test('a read that fails ends and is told, and one asked for meanwhile follows', async () => {
  const keyboard = await desk.plug();
  await keyboard.control.fail({ how: 'refused', command: [132] }, keyboard.path);
  await keyboard.readAgain();
  // A failed read is told only when the entry has no automatic reads left.
  expect(desk.toasts).toEqual(['设备没有响应请重新插拔']);

  await keyboard.control.ownKeys({ sleepTimes: [60, 60, 900, 900] }, keyboard.path);
  keyboard.wj.读取设备状态事件 = 'start_开始调用';
  await asSoonAs(() => keyboard.wj.读取设备状态事件 === 'ing_调用中');
  // Set while the first reading runs. The syncer ends only a request that is still 'ing_调用中', so
  // this one stands and the next pass serves it.
  keyboard.wj.读取设备状态事件 = 'start_开始调用';
  keyboard.forgetReports();
  await soon(() => expect(keyboard.wj.读取设备状态事件).toBe('none_调用结束'));
  const sleepTimeQuestions = (await keyboard.commands()).filter(([command]) => command === 145);
  expect(sleepTimeQuestions.length).toBeGreaterThanOrEqual(2);
  expect(keyboard.wj.其他设置.sleepTime.time_bt).toBe(60);
});

/** Devices of other kinds, by an object that answers nothing. */
function stubDevice(type: string, deviceType: DeviceRecord, members: object = {}) {
  const answer = async () => undefined;
  const known = { type, deviceType, dispose() {}, ...members };
  return new Proxy(known, {
    // Any member not given becomes a function that resolves to undefined. 'then' must stay
    // undefined, or awaiting the stub would treat it as a promise that never settles.
    get: (target, name) => Reflect.get(target, name) ?? (name === 'then' ? undefined : answer),
  }) as unknown as AttachedDevice;
}

test('a device is reset also where no engine serves it', async () => {
  const place = { id: 7, devAddr: 'path', connect: 'usb' } as const;
  const deviceType = new KeyboardRecord({ ...place, type: 'keyboard', fnSysLayer: { win: 1 } });
  const wj = new WJ({ isOnline: true, deviceType });
  const reset = vi.fn(async () => true);
  const matrices = { defaultMatrix: [], defaultFnMatrix: [], defaultFnMacMatrix: [] };
  const keyboard = { type: 'keyboard', deviceType, reset, vendorSleep: async () => {}, ...matrices };
  // Built directly, so deviceSyncEntries holds nothing for it: no tasks run, no reading follows,
  // and the waiting key edit is left alone.
  const syncer = new DeviceStateSyncer(keyboard as unknown as AttachedDevice, wj);
  vi.spyOn(DriverClient, 'stopLight').mockResolvedValueOnce().mockResolvedValueOnce();
  const serve = async () => {
    await syncer.writeToDevice();
    expect(wj.恢复默认状态事件).toBe('none_调用结束');
    expect(loadKeyConfigCache(7).configs).toHaveLength(1);
    // Emptied so that the second round has to store the default cache anew.
    localStorage.clear();
  };
  wj.恢复默认状态事件 = 'start_开始调用';
  wj.按键修改动作 = { type: '切换设备', keys: [] };
  await serve();
  expect(wj.按键修改动作).toMatchObject({ type: '切换设备' });
  // This time it has done so by itself.
  await syncer.___vendorSubscribe({ type: '重置', value: new Uint8Array() });
  await serve();
  // The page's request passes true to reset, the device's own notice passes false.
  expect([reset.mock.calls, desk.toasts]).toEqual([[[true], [false]], []]);
});

test('a headset has no keys, and yet its pages do not wait for ever', async () => {
  finderLoaders.findAudioevice = async () => async (record) => stubDevice('audio', record);
  const deviceType = new AudioRecord({ id: -2, devAddr: 'headset', connect: 'usb', type: 'audio' });
  deviceListEvents.next({ type: 'add', deviceType });
  const headset = await soon(() => {
    const found = appStore.deviceDic['-2_headset'];
    expect(found).toBeDefined();
    return found!;
  });
  // No task of a headset serves key edits, so the syncer has to drop this one itself.
  headset.按键修改动作 = { type: '切换设备', keys: [] };
  await soon(() => expect(headset.按键修改动作).toBeUndefined());
  deviceListEvents.next({ type: 'remove', deviceType });
});

test('the wireless loop runs again after a receiver that could not be read', async () => {
  const getUSBVersion = () => Promise.reject(new Error('no answer'));
  finderLoaders.findDongleDevice = async () => async (record) =>
    stubDevice('dongle', record, { getUSBVersion });
  const loop = vi.spyOn(DriverClient, 'changeWirelessLoopStatus');
  vi.spyOn(DriverClient, 'stopLight').mockResolvedValueOnce();
  const deviceType = new DongleRecord({ id: 5, devAddr: 'receiver', connect: 'usb', type: 'dongle' });
  deviceListEvents.next({ type: 'add', deviceType });
  // One stop and one start, in this order: the failed reading must not leave the loop stopped.
  await soon(() => expect(loop.mock.calls.flat()).toEqual(['stop', 'start']));
  deviceListEvents.next({ type: 'remove', deviceType });
});
