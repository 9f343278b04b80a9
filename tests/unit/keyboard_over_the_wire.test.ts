/*
 * Drives a simulated keyboard through the page's device object and compares what the page reads
 * back with what the firmware really holds. Calls go through `DriverClient` to the driver service,
 * while `service.control` plugs devices in, presses keys and shows the firmware's state from the
 * side. `plug` sets the shared `path` and `keyboard` anew before each test, so edits from one test
 * do not reach the next. Checking both views matters because a wrong encoding could still survive
 * a round trip through the page's own code.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import {
  type CalibrationSample,
  createDeviceObject,
  type KeyboardDevice,
  type KeyConfig,
  type MagnetismMode,
} from '../../src/devices';
import { DriverClient, lookupDeviceRecord } from '../../src/driver_link';
import { type DriverService, startDriverService } from '../support/driver_service';
import { soon } from '../support/soon';

/** The page's own classes against a keyboard whose firmware was written apart from them. */
let service: DriverService;
let path: string;
let keyboard: KeyboardDevice;

beforeAll(async () => {
  service = await startDriverService({ simulate: [] });
  DriverClient.connectTo(service.address);
});
beforeEach(() => plug());
afterAll(() => service.stop());

/**
 * The pauses are removed before the first request, and the version is then read from the device
 * into its record. Keyboards plugged in earlier stay attached, which is why the helpers below name
 * `path` in each question.
 */
async function plug(id = 2116): Promise<void> {
  path = await service.control.plug({ id });
  const record = lookupDeviceRecord(id, 0x3151, 0x5030, 'usb', path)!;
  keyboard = (await createDeviceObject(record)) as unknown as KeyboardDevice;
  keyboard.vendorSleep = async () => {};
  record.version.usb = await keyboard.getUSBVersion();
}

/**
 * A key is named by its HID code, 4 for A and 26 for W, and by an index that tells apart keys with
 * the same code.
 */
const A = { original: 4, index: 0 };
const W = { original: 26, index: 0 };
const holds = (key: string) => service.control.key(key, path);
const state = () => service.control.state(path);
const refused = async () => (await service.control.reports(path)).filter((report) => report.refused);

test.each([
  [61, 2117],
  [85, 2116],
  [104, 2118],
])('both know the same %s keys', async (_, id) => {
  // `beforeEach` has already plugged in model 2116; this second call makes the model of the row
  // the current one.
  await plug(id);
  const { layers, fnLayers } = await state();
  expect(layers[0]![0]!.flat()).toEqual(keyboard.defaultMatrix);
  expect(fnLayers.win[0]!.flat()).toEqual(keyboard.defaultFnMatrix);
  expect(fnLayers.mac[0]!.flat()).toEqual(keyboard.defaultFnMacMatrix);
});

test('a keyboard tells who it is', async () => {
  const { profile } = await state();
  expect(await keyboard.getUSBVersion()).toBe(0x400);
  expect(await keyboard.getRFVersion()).toBeUndefined();
  expect(await keyboard.getMledVersion()).toBeUndefined();
  expect(await keyboard.getOledVersion()).toEqual({ oledVersion: 0, flashVersion: 0 });
  expect(await keyboard.getCurrentProfile()).toBe(profile);
});

test('settings come back as they were written', async () => {
  // All four times differ, so a swap between the two radios or between sleep and deep sleep would
  // show.
  const sleepTime = { time_bt: 300, time_24: 600, deepTime_bt: 1200, deepTime_24: 64800 };
  const option = { 防误触开关: true, RTStab: 75, WASDSwap: true, system: 'win' as const, fnIndex: 0 };
  expect([
    await keyboard.setSleepTime(sleepTime),
    await keyboard.setKBOption(option),
    await keyboard.setReportRate(1000),
    await keyboard.setDeBounce(5),
    await keyboard.setAutoOsen(true),
    await keyboard.setCurrentProfile(2),
  ]).toEqual(Array(6).fill(true));
  expect(await keyboard.getSleepTime()).toEqual(sleepTime);
  expect(await keyboard.getKBOption()).toEqual(option);
  expect(await keyboard.getReportRate()).toBe(1000);
  expect(await keyboard.getDeBounce()).toBe(5);
  expect(await keyboard.getAutoOsen()).toBe(true);
  expect(await keyboard.getCurrentProfile()).toBe(2);
});

test('remaps reach the key that was meant', async () => {
  const remap: KeyConfig = { ...A, type: 'combo', skey: 224, key: 5, key2: 0 };
  const macro: KeyConfig = {
    ...W,
    type: 'ConfigMacro',
    macroType: 'repeat_times',
    repeatCount: 3,
    macroIndex: 7,
    macro: [
      { type: 'keyboard', action: 'down', value: 4 },
      { type: 'delay', value: 5 },
      { type: 'keyboard', action: 'up', value: 4 },
      { type: 'delay', value: 500 },
    ],
  };
  await keyboard.setKeyConfigSimple(remap, 0);
  expect((await holds('KeyA')).cells[0]).toEqual([0, 224, 5, 0]);
  await keyboard.setKeyConfigSimple(macro, 0);
  expect((await holds('KeyW')).cells[0]).toEqual([9, 0, 7, 0]);
  // The macro starts with its count 3 as two bytes, low byte first. A short delay shares a byte
  // with the press: 0x85 is 0x80 for down plus 5. The delay of 500 does not fit there, so the
  // release is followed by 0xf4 and 1, which is 244 + 256.
  expect((await state()).macros[7]!.slice(0, 10)).toEqual([3, 0, 4, 0x85, 4, 0, 0xf4, 1, 0, 0]);
  expect(await keyboard.getKeyConfig(0, 0)).toEqual([remap, macro]);

  await keyboard.setKeyConfig([remap], 1, 2);
  const layer = (await state()).layers[1]![2]!;
  // Cell 9 is the A key, which takes the remap. Cell 95 was not named in the list and keeps its
  // plain code, so the write covers the whole layer without disturbing other keys.
  expect([layer[9], layer[95]]).toEqual([
    [0, 224, 5, 0],
    [0, 0, 79, 0],
  ]);
});

test('Fn keys are written and restored', async () => {
  const combo: KeyConfig = { original: 58, index: 0, type: 'combo', skey: 0, key: 5, key2: 0 };
  await keyboard.setFnKeyConfigSimple(combo, 0, 'mac');
  expect((await holds('F1')).fnCells.mac[0]).toEqual([0, 0, 5, 0]);
  // The key's own code in all three places restores the factory function; it does not store F1 as
  // a combo.
  await keyboard.setFnKeyConfigSimple({ ...combo, skey: 58, key: 58, key2: 58 }, 0, 'mac');
  expect((await holds('F1')).fnCells.mac[0]).toEqual([3, 0, 112, 0]);
  const before = await keyboard.getFnKeyConfig(0, 'win');
  await keyboard.setFnKeyConfig(before!, 0, 'win');
  expect(await keyboard.getFnKeyConfig(0, 'win')).toEqual(before);
});

test('magnetic settings of one key, of all keys and of a pair', async () => {
  const modes = (await keyboard.getMultiMagnetismInfo())!;
  const old = modes.find((mode) => mode.original === 4)!;
  expect(old).toMatchObject({
    option: 'normal',
    travel: 2,
    liftTravel: 2.5,
    deadZoneTravel: 0.3,
    轴体: '高特',
  });

  const changed: MagnetismMode = { ...old, travel: 1.15, fire: true, firePressTravel: 0.25 };
  expect(await keyboard.setMagnetismInfoSimple(changed, old)).toBe(true);
  // The firmware keeps travels in hundredths, so 1.15 must arrive as 115. In floating point 1.15 *
  // 100 falls just below 115, and cutting off the fraction would give 114. Rapid fire sets the bit
  // 128 on top of mode 0.
  expect((await holds('KeyA')).magnetic).toMatchObject({ travel: 115, mode: 128, firePressTravel: 25 });

  const dks: MagnetismMode = {
    ...W,
    mode: 'normal',
    option: 'dks',
    fire: false,
    firePressTravel: 0,
    fireLiftTravel: 0,
    dynamicTravel: 1.5,
    triggerModes: [1, 2, 3, 4],
  };
  // W alone gets the four-trigger mode, and all other keys a travel of 3. Escape then shows that
  // the bulk write reached ordinary keys too.
  const all = modes.map((mode) => (mode.original === 26 ? dks : { ...mode, travel: 3 }));
  expect(await keyboard.setMultiMagnetismInfo(all)).toBe(true);
  expect((await holds('KeyW')).magnetic).toMatchObject({
    mode: 2,
    dynamicTravel: 150,
    triggers: [1, 2, 3, 4],
  });
  expect((await holds('Escape')).magnetic).toMatchObject({ mode: 0, travel: 300 });

  const pair: MagnetismMode = { ...changed, option: 'snap', bindKeyOriginal: 7, bindKeyIndex: 0 };
  expect(await keyboard.setSnapKeySimple(pair)).toBe(true);
  const [a, d] = [await holds('KeyA'), await holds('KeyD')];
  // One call writes both keys, and each stores the matrix position of the other. A keeps the rapid
  // fire of `changed`, so its mode is 128 + 7 = 135, while D has only 7.
  expect(a.magnetic).toMatchObject({ mode: 135, partner: d.position });
  expect(d.magnetic).toMatchObject({ mode: 7, partner: a.position });
});

test('calibration follows the keys that are pressed', async () => {
  const fill = vi.fn<(samples?: CalibrationSample[]) => void>();
  await keyboard.setJiaoZhunKaiGuan(true, fill);
  // The key goes down to 3.4 and is then let go. The sample must still say 340, the deepest point
  // in hundredths, not the 0 of the release.
  await service.control.press('KeyD', 3.4, path);
  await service.control.press('KeyD', 0, path);
  // Samples arrive through the callback while calibration runs, so the check is repeated until the
  // latest call holds the value.
  await soon(() => {
    const sample = fill.mock.lastCall?.[0]?.find(({ original }) => original === 7);
    expect(sample?.行程值).toBe(340);
  });
  await keyboard.setJiaoZhunKaiGuan(false);
  expect((await state()).calibrating).toBeNull();
});

test('lights and per-key colours', async () => {
  const light = { type: 'LightWave', bright: 3, speed: 1, rgb: 0x123456, dazzle: false, option: 2 };
  await keyboard.setLightSetting(light);
  await keyboard.setSideLightSetting(light);
  expect(await keyboard.getLightSetting()).toEqual(light);
  expect(await keyboard.getSideLightSetting()).toEqual(light);
  const { mainLight, sideLight } = await state();
  // Both lights were set alike and both read back with speed 1, yet the second byte is 3 here and
  // 1 in the side light. The two encodings must not be merged. The colour 0x123456 ends each list
  // as 0x12, 0x34, 0x56.
  expect(mainLight).toEqual([4, 3, 3, 0x27, 0x12, 0x34, 0x56]);
  expect(sideLight).toEqual([4, 1, 3, 0x27, 0x12, 0x34, 0x56]);

  await keyboard.setLightPic([{ hid: 4, index: 0, rgb: 0xff8000 }], 3);
  // 0xff8000 splits into red 255, green 128 and blue 0, stored under picture 3.
  expect((await holds('KeyA')).colours[3]).toEqual([255, 128, 0]);
  expect(await keyboard.getLightPic(3)).toContainEqual({ hid: 4, index: 0, rgb: 0xff8000 });

  await keyboard.setUserGifStart();
  const frame = { frameNum: 2, frameDelay: 300, picArr: [{ hid: 4, index: 0, rgb: 0x0000ff }] };
  // Frames count from 0, so a `frameNum` of 2 means frames 0 and 1. Each is sent on its own after
  // the start call, and both must keep the delay of 300 and the blue A key in cell 9.
  for (const currentFrame of [0, 1]) await keyboard.setUserGif({ ...frame, currentFrame });
  const { lightAnimation } = await state();
  expect(lightAnimation.map(({ delay, colours }) => [delay, colours[9]])).toEqual(
    Array(2).fill([300, [0, 0, 255]]),
  );
});

test('the screen takes pictures, the clock and an erase', async () => {
  // The area is 50 wide and 10 high, so 500 pixels at two bytes each make the 1000 bytes. All bits
  // set means white.
  const picture = {
    ...{ currentFrame: 1, frameNum: 1, frameDelay: 0 },
    ...{ left: 0, top: 10, right: 50, bottom: 20 },
    data: new Uint8Array(1000).fill(255),
  };
  expect(await keyboard.getTFTLCDDataRGBImg('16', picture)).toBe(true);
  expect(await keyboard.setTFTLCDDataRGBImg('16', picture)).toBe(true);
  expect(await keyboard.setOLEDClock()).toBe(true);
  const { screen } = await state();
  expect(screen.pictures.map(({ slot }) => slot)).toEqual([1]);
  // The stored frame has three bytes per pixel, and the pixels outside the area stay 0. Counting
  // the nonzero bytes therefore gives 500 * 3 = 1500.
  const lit = Buffer.from(screen.pictures[0]!.frames[0]!, 'base64').filter((byte) => byte > 0);
  expect(lit).toHaveLength(500 * 3);
  expect(screen.clock[0]).toBe(new Date().getFullYear());
  expect(await keyboard.setFlashChipErase()).toBe(true);
  expect((await state()).screen.pictures).toEqual([]);
});

test('a reset brings the factory state back', async () => {
  const factory = await state();
  await keyboard.setCurrentProfile(1);
  await keyboard.setKeyConfig([], 0, 1);
  await keyboard.reset();
  expect(await state()).toEqual(factory);
  // Covers each report this keyboard received since it was plugged in, including those of the
  // reset.
  expect(await refused()).toEqual([]);
});
