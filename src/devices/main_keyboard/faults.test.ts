/*
 * Checks what a CommonKbVq5088 does when the device behind it is late, silent, refusing or gone.
 * One driver service runs for all tests, and `DriverClient` is pointed at it before the first
 * keyboard is made. `attach` plugs in a simulated keyboard for each test and keeps its address in
 * `path`, which `fail` and `heldKey` use. So a test can compare what the methods return with what
 * the device really holds.
 */
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { type DriverService, type Fault, startDriverService } from '../../../tests/support/driver_service';
import { soon } from '../../../tests/support/soon';
import { DriverClient, KeyboardRecord } from '../../driver_link';
import type { KeyConfig, MacroEvent, MagnetismMode } from '../types';
import { CommonKbVq5088 } from './common_kb_vq5088';

// Vitest lifts this call above the imports, so the keyboard code already loads with the replaced
// sleep.
vi.mock('../../common/sleep', () => import('../../sync/testing/fast_sleep'));

/** The simulated keyboard answers late, not at all, or cannot be reached. */
let service: DriverService;
let path: string;
let keyboard: CommonKbVq5088;

beforeAll(async () => {
  service = await startDriverService({ simulate: [] });
  DriverClient.connectTo(service.address);
});
beforeEach(() => attach(0x400));
afterEach(() => keyboard.dispose());
afterAll(() => service.stop());

/**
 * A test may call this again for a device of another version: the keyboard before is disposed and
 * `path` moves on, so later faults meet the new device.
 */
async function attach(version: number): Promise<void> {
  keyboard?.dispose();
  path = await service.control.plug({ version });
  keyboard = new CommonKbVq5088(
    new KeyboardRecord({ devAddr: path, connect: 'usb', type: 'keyboard', magnetism: true }),
  );
  keyboard.deviceType.version.usb = version;
  // Records are differences from the default matrix. With the simulated layer as the default,
  // `getKeyConfig` returns just what a test has changed.
  keyboard.defaultMatrix = (await service.control.state(path)).layers[0]![0]!.flat();
  keyboard.vendorSleep = async () => {};
}

const fail = (fault: Fault) => service.control.fail(fault, path);
const heldKey = (key: string) => service.control.key(key, path);

const remap: KeyConfig = { type: 'combo', original: 4, index: 0, skey: 0, key: 5, key2: 0 };
/**
 * Pairs 0 and 1 are down and up of key 4, pairs 2 and 3 of key 5. No two delays are alike, so a
 * lost or shifted pair shows in a comparison.
 */
const macroOf = (pairs: number): KeyConfig & { type: 'ConfigMacro' } => ({
  type: 'ConfigMacro',
  original: 4,
  index: 0,
  macroType: 'on_off',
  repeatCount: 1,
  macroIndex: 3,
  macro: Array.from({ length: pairs }, (_, i): MacroEvent[] => [
    { type: 'keyboard', action: i % 2 ? 'up' : 'down', value: 4 + (i >> 1) },
    { type: 'delay', value: 1 + i },
  ]).flat(),
});

test('late answers are waited for, lost ones asked for again', async () => {
  await keyboard.setKeyConfigSimple(remap, 0);
  // The numbers are the first bytes of a packet, here the question for page 0 of profile 0. Two
  // losses still leave a third question, which is answered; three losses, as below, use up the
  // attempts and the read gives undefined.
  await fail({ how: 'late', command: [138, 0, 255, 0], milliseconds: 300 });
  await fail({ how: 'lost', command: [138, 0, 255, 0], times: 2 });
  expect(await keyboard.getKeyConfig(0)).toEqual([remap]);

  await fail({ how: 'lost', command: [138, 0, 255, 5], times: 3 });
  expect(await keyboard.getKeyConfig(0)).toBeUndefined();
  await fail({ how: 'lost', command: [229, 1, 1, 3], times: 3 });
  expect(await keyboard.getMultiMagnetismInfo()).toBeUndefined();
  expect(await keyboard.getKeyConfig(0)).toEqual([remap]);
});

// The reads are functions because this table is built before a keyboard is attached.
// `leastQuestions` keeps the test from passing emptily, since the loop below runs once for each
// counted question.
test.each<[name: string, read: () => Promise<unknown>, leastQuestions: number]>([
  ['the USB version', () => keyboard.getUSBVersion(), 1],
  ['the radio version', () => keyboard.getRFVersion(), 1],
  ['the profile', () => keyboard.getCurrentProfile(), 1],
  ['the sleep times', () => keyboard.getSleepTime(), 1],
  ['the side light', () => keyboard.getSideLightSetting(), 1],
  ['the keys', () => keyboard.getKeyConfig(0), 6],
  ['the further actions of the keys', () => keyboard.getKeyConfig(0, 1), 6],
  ['a macro', () => keyboard.getMacro(0), 1],
  ['the colours of the keys', () => keyboard.getLightPic(0), 6],
  ['the Fn keys', () => keyboard.getFnKeyConfig(0, 'win'), 6],
  ['the travels', () => keyboard.getMultiMagnetismInfo(), 16],
])('a question that the keyboard misses changes nothing of %s', async (_, read, leastQuestions) => {
  await keyboard.setKeyConfigSimple(remap, 0);
  await keyboard.setKeyConfigSimple(remap, 0, 1);
  await keyboard.setMacro(macroOf(2), 0);
  await keyboard.setLightPic([{ hid: 4, index: 0, rgb: 0x102030 }]);
  const questions = async () => (await service.control.reports(path)).length;
  const before = await questions();
  const expected = await read();
  const count = (await questions()) - before;
  expect(count).toBeGreaterThanOrEqual(leastQuestions);
  const emptyMacro = () => keyboard.getMacro(9);
  // Two different reads go before, one of them of the unwritten macro slot 9, so that a leftover
  // answer of either kind would show in the result.
  for (const readBefore of [() => keyboard.getDeBounce(), emptyMacro]) {
    for (let after = 0; after < count; after += 1) {
      await readBefore();
      await fail({ how: 'unheard', after });
      expect(await read(), `without question ${after}`).toEqual(expected);
    }
  }
});

test('what no switch can have was told to another program, and is asked for again', async () => {
  const expected = await keyboard.getMultiMagnetismInfo();
  await keyboard.setLightPic(expected!.map(({ original: hid, index }) => ({ hid, index, rgb: 0x102030 })));
  const { sendMsg } = DriverClient;
  // `delete` is true just once for each entry, so a question is disturbed the first time and left
  // alone when it is asked again. Size 0 at the end proves that all three disturbances took place.
  const strangers = new Set([0, 6, 7].map((operation) => String([229, operation, 1, 0])));
  const send = vi.spyOn(DriverClient, 'sendMsg').mockImplementation(async (bytes, ...rest) => {
    const isTaken = await sendMsg(bytes, ...rest);
    // Between question and answer somebody else asks for colours.
    if (strangers.delete(String(Array.from(bytes).slice(0, 4)))) await sendMsg([140, 0, 255, 0], ...rest);
    return isTaken;
  });
  expect(await keyboard.getMultiMagnetismInfo()).toEqual(expected);
  expect(strangers.size).toBe(0);
  send.mockRestore();
});

test('a refused packet rejects and can be sent again', async () => {
  await fail({ how: 'refused', command: [10] });
  await expect(keyboard.setKeyConfigSimple(remap, 0)).rejects.toThrow();
  expect((await heldKey('KeyA')).cells[0]).toEqual([0, 0, 4, 0]);
  expect(await keyboard.setKeyConfigSimple(remap, 0)).toBe(true);
  expect((await heldKey('KeyA')).cells[0]).toEqual([0, 0, 5, 0]);
});

test('after a layer that broke off, going back to the values before reaches the keyboard', async () => {
  const before = (await keyboard.getMultiMagnetismInfo())!;
  await keyboard.setMultiMagnetismInfo(before);
  await fail({ how: 'refused', command: [101, 1] });
  const deeper = before.map((mode) => ({ ...mode, travel: 3, liftTravel: 3 }));
  await expect(keyboard.setMultiMagnetismInfo(deeper)).rejects.toThrow();
  // The refusal comes in the middle of the write, so some lists may already hold the deeper
  // travels. These values equal those of the first write and still have to go out.
  expect(await keyboard.setMultiMagnetismInfo(before)).toBe(true);
  expect(await keyboard.getMultiMagnetismInfo()).toEqual(before);
});

test('travels over the whole range survive reading and writing', async () => {
  await attach(0x500);
  const factory = (await keyboard.getMultiMagnetismInfo())!;
  // Travels grow by 1/32, rounded to hundredths: 0, 0.03, 0.06. The device holds them as 0, 6, 12,
  // so one of its units is 0.005.
  const chosen = factory.map((mode, i): MagnetismMode => {
    const travel = Number((i / 32).toFixed(2));
    return { ...mode, travel, liftTravel: 4 - travel, deadZoneTravel: travel / 4, topDeadZoneTravel: 0.07 };
  });
  await keyboard.setMultiMagnetismInfo(chosen);
  const [held] = (await service.control.state(path)).magnetic;
  expect(held!.travel.slice(0, 3)).toEqual([0, 6, 12]);
  const read = (await keyboard.getMultiMagnetismInfo())!;
  // So that the lists really go out again.
  const isAfterBreak = true;
  expect(await keyboard.setMultiMagnetismInfo(read, isAfterBreak)).toBe(true);
  expect((await service.control.state(path)).magnetic[0]).toEqual(held);
});

test('a short macro leaves nothing of the long one before it', async () => {
  // 127 pairs make 2 + 127 * 2 = 256 bytes, 27 pairs make 56, exactly the data of one packet, and
  // 1 pair makes 4.
  for (const pairs of [127, 27, 1]) {
    expect(await keyboard.setKeyConfigSimple(macroOf(pairs), 0)).toBe(true);
    expect(await keyboard.getKeyConfig(0)).toEqual([macroOf(pairs)]);
  }
});

test.each<[name: string, interrupt: () => Promise<void>]>([
  ['answers no more', () => fail({ how: 'lost', command: [229, 254], times: 100 })],
  ['refuses', () => fail({ how: 'refused', command: [229, 254], times: 100 })],
  ['is unplugged', () => service.control.unplug(path)],
])('a calibration ends when the keyboard %s', async (_, interrupt) => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const fill = vi.fn();
  // Not awaited yet, as the loop runs until something ends it. The interruption waits for more
  // than two fills, so it strikes a running calibration.
  const loop = keyboard.getJiaoZhunXinXiLoop(true, fill);
  await soon(() => expect(fill.mock.calls.length).toBeGreaterThan(2));
  await interrupt();
  await loop;
  expect(keyboard._stateJiaoZhunXinXi).toBe('end');
  vi.restoreAllMocks();
});

test('other questions get their own answers while a calibration reads', async () => {
  const loop = keyboard.getJiaoZhunXinXiLoop(true);
  await keyboard.setKeyConfigSimple(remap, 0);
  for (let round = 0; round < 5; round++) {
    expect(await keyboard.getUSBVersion()).toBe(0x400);
    expect(await keyboard.getKeyConfig(0)).toEqual([remap]);
  }
  // The loop has to be told to stop before it is awaited, or the test would not end.
  await keyboard.getJiaoZhunXinXiLoop(false);
  await loop;
});
