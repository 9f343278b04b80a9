/*
 * Checks the exact packets that keyboards of this family send and what they make of replies.
 * recordDevice yields a keyboard together with the lists of its packets and pauses, and an answer
 * function can play the hardware. Two tables cover single writes and single reads, with one packet
 * expected for each row; the tests around them deal with whole layers, switch distances,
 * calibration, animations and the board with report rates. Expected data ends at its last byte
 * other than zero.
 */
import { expect, test, vi } from 'vitest';
import type { DeviceRecord } from '../../driver_link';
import type { KeyboardDevice } from '../device_object';
import { type Report, recordDevice } from '../testing/recording_keyboard';
import type { KeyConfig, LightSetting, MagnetismMode, OldKBOption } from '../types';
import { CommonKbYc500, CommonKbYc500ReportRate } from './common_kb_yc500';

const magnetic = { magnetism: true };
const plain = {};

/** A report with its checksum in byte 7, and the data behind it. */
function report(header: number[], ...data: number[]): Report {
  // Pads short headers to seven bytes, so that the checksum lands in byte 7 and the data starts at
  // byte 8.
  const start = [...header, 0, 0, 0, 0, 0, 0, 0].slice(0, 7);
  return [...start, 255 - (start.reduce((sum, byte) => sum + byte) % 256), ...data];
}

/**
 * Usage 4 sits at position 9 of the default matrix, which is why 9 turns up as the position in the
 * packets below.
 */
const remap: KeyConfig = { type: 'combo', original: 4, index: 0, skey: 0, key: 5, key2: 0 };
/**
 * All usages equal the original one, which asks for the factory cell. Usage 41 is at position 0,
 * and the Fn default there begins with 10, 2.
 */
const restore: KeyConfig = { ...remap, original: 41, skey: 41, key: 41, key2: 41 };
const light: LightSetting = { type: 'LightWave', bright: 4, speed: 1, option: 1, dazzle: true, rgb: 0xff };
const option: OldKBOption = {
  winKeyLockControl: true,
  system: 'mac',
  wasdKeyAndArrowKeyExchange: true,
  ledOff: false,
  sLedOff: false,
  keyboardMode: true,
  keyboardLockControl: false,
  keyboardFnKeyMatrix: true,
  powerSaveMode: true,
};

// Rows without a pause expect none. Magnetic boards count sub-layers: profile 2 becomes 2 * 4 = 8,
// and with sub-layer 3 it becomes 11, while a plain board sends 2. Times go low byte first, so 300
// is 44, 1 and 1680 is 144, 6. The light packets are spelled out because their checksum is in byte
// 8: for the first one the bytes add up to 360, which leaves 104, and 255 - 104 = 151.
test.each<
  [name: string, Partial<DeviceRecord>, (k: KeyboardDevice) => Promise<unknown>, Report, pause?: number]
>([
  ['reset', plain, (k) => k.reset(), report([2]), 4000],
  ['profile', plain, (k) => k.setCurrentProfile(2), report([5, 2]), 500],
  ['profile of a magnetic board', magnetic, (k) => k.setCurrentProfile(2), report([5, 8]), 500],
  ['debounce', plain, (k) => k.setDeBounce(9), report([17, 0, 9]), 500],
  [
    'sleep times',
    plain,
    (k) => k.setSleepTime({ time_bt: 60, time_24: 300, deepTime_bt: 1680, deepTime_24: 9 }),
    report([18], 60, 0, 44, 1, 144, 6, 9),
    500,
  ],
  ['options', plain, (k) => k.setOldKBOption(1, option), report([6, 1, 0b0100_1011, 1, 1])],
  ['magnetic mode', magnetic, (k) => k.setKeyMagnetismMode('dedira'), report([29, 2]), 500],
  ['one key', plain, (k) => k.setKeyConfigSimple(remap, 2, 3), report([19, 2, 9], 0, 0, 5), 500],
  ['one magnetic key', magnetic, (k) => k.setKeyConfigSimple(remap, 2, 3), report([19, 11, 9], 0, 0, 5), 500],
  ['an Fn key', magnetic, (k) => k.setFnKeyConfigSimple(remap, 1, 'win'), report([21, 1, 9], 0, 0, 5), 500],
  [
    'the Windows cell of a restored Fn key',
    plain,
    (k) => k.setFnKeyConfigSimple(restore, 0, 'mac'),
    report([21, 0, 0], 10, 2),
    500,
  ],
  [
    'a light that only this family has there',
    plain,
    (k) => k.setLightSetting({ ...light, type: 'LightUserColor' }),
    [7, 66, 4, 4, 0x18, 0, 0, 255, 151],
    500,
  ],
  [
    'music on the side light',
    plain,
    (k) => k.setSideLightSetting({ ...light, type: 'LightMusicFollow2' }),
    [8, 22, 1, 4, 0x10, 0, 0, 255, 205],
    500,
  ],
])('writes %s', async (_, device, write, packet, pause) => {
  const { keyboard, sent, pauses } = recordDevice(CommonKbYc500, device);
  // Writing an Fn key resolves to a key configuration instead of true, so the check is for a
  // truthy value.
  expect(await write(keyboard)).toBeTruthy();
  expect(sent).toEqual([packet]);
  expect(pauses).toEqual(pause ? [pause] : []);
});

// The same layer numbers are undone here: reply 9 is profile 9 on a plain board, but profile 2 on
// a magnetic one, since 9 / 4 is rounded down. Versions come low byte first after byte 0, so 5, 2
// is 0x205.
test.each<
  [
    name: string,
    Partial<DeviceRecord>,
    (k: KeyboardDevice) => Promise<unknown>,
    Report,
    reply: Report,
    unknown,
  ]
>([
  ['version', plain, (k) => k.getUSBVersion(), report([128]), [0, 5, 2], 0x205],
  ['profile', plain, (k) => k.getCurrentProfile(), report([133]), [0, 9], 9],
  ['profile of a magnetic board', magnetic, (k) => k.getCurrentProfile(), report([133]), [0, 9], 2],
  ['debounce', plain, (k) => k.getDeBounce(), report([145]), [0, 1, 7], 7],
  [
    'sleep times',
    plain,
    (k) => k.getSleepTime(),
    report([146]),
    [0, 60, 0, 44, 1, 144, 6, 9],
    { time_bt: 60, time_24: 300, deepTime_bt: 1680, deepTime_24: 9 },
  ],
  ['options', plain, (k) => k.getOldKBOption(1), report([134, 1]), [0, 0, 0b0100_1011, 1, 9], option],
  ['power saving', plain, (k) => k.getKbPowerSaveMode(), report([134]), [0, 0, 0, 0, 1], true],
  ['magnetic mode', magnetic, (k) => k.getKeyMagnetismMode(), report([157]), [157, 1], 'sensitive'],
  [
    'screen',
    plain,
    (k) => k.getOledVersion(),
    report([173]),
    [173, 1, 2],
    { oledVersion: 0x201, flashVersion: 0 },
  ],
])('reads %s', async (_, device, read, question, reply, result) => {
  const { keyboard, sent } = recordDevice(CommonKbYc500, device, { answer: () => reply });
  expect(await read(keyboard)).toEqual(result);
  expect(sent).toEqual([question]);
});

test('a reset that the keyboard did by itself is not sent', async () => {
  const { keyboard, sent } = recordDevice(CommonKbYc500);
  expect([await keyboard.reset(false), sent]).toEqual([false, []]);
});

test('whole layers go out without the last two keys, and nothing marks their end', async () => {
  const { keyboard, sent } = recordDevice(CommonKbYc500, magnetic);
  await keyboard.setKeyConfig([remap], 1, 2);
  await keyboard.setFnKeyConfig([], 1);
  // 126 keys of 4 bytes make 504, or 0x1f8, hence 0xf8 and 1 in the header. At 56 bytes a page
  // that is exactly nine pages.
  const headers = (command: number, layer: number) =>
    Array.from({ length: 9 }, (_, page) => report([command, layer, 0xf8, 1, page]));
  // Profile 1 with sub-layer 2 is layer 6, whereas the Fn layer keeps its plain number 1.
  expect(sent.map((packet) => packet.slice(0, 8))).toEqual([...headers(9, 6), ...headers(16, 1)]);
  // The cell of position 9 starts 9 * 4 = 36 bytes into the data.
  expect(sent[0]!.slice(8 + 36, 8 + 40)).toEqual([0, 0, 5, 0]);
});

/**
 * Has none of the distances, so each row below adds a single one and expects a single packet.
 */
const key: MagnetismMode = {
  mode: 'normal',
  original: 4,
  index: 0,
  option: 'normal',
  fire: false,
  firePressTravel: 0,
  fireLiftTravel: 0,
};

// With ten steps to the millimetre, 1.28 rounds to 13 steps and goes out as 12, because the lowest
// travel counts as 0. Dynamic travel starts at two steps: 15 - 2 = 13. Dead zones count down from
// 39, and a result below 0 is held at 0.
test.each<[name: string, Partial<MagnetismMode>, operation: number, byte: number]>([
  ['the shortest travel', { travel: 0.1 }, 0, 0],
  ['a travel between two steps', { travel: 1.28 }, 0, 12],
  ['no dead zone', { deadZoneTravel: 0 }, 6, 39],
  ['a dead zone longer than the key', { deadZoneTravel: 5 }, 6, 0],
  ['a dynamic travel', { dynamicTravel: 1.5 }, 4, 13],
])('%s fits into one byte', async (_, value, operation, byte) => {
  const { keyboard, sent } = recordDevice(CommonKbYc500, magnetic);
  expect(await keyboard.setMagnetismInfoSimple({ ...key, ...value }, key)).toBe(true);
  // A distance byte of 0 is expected as no data at all.
  expect(sent).toEqual([report([101, operation, 0, 9, 1], ...(byte ? [byte] : []))]);
});

test('all travels: positions without a key carry the byte of no dead zone, and no switch types follow', async () => {
  const { keyboard, sent } = recordDevice(CommonKbYc500, magnetic);
  await keyboard.setMultiMagnetismInfo([{ ...key, travel: 2, liftTravel: 2.8, deadZoneTravel: 0.3 }]);
  // A set keeps the order of first appearance, so this checks the order of the operations as well.
  const operations = new Set(sent.map(([, operation]) => operation));
  expect([...operations]).toEqual([7, 0, 1, 2, 3, 6, 4, 5, 9]);
  const deadZones = sent.find(([, operation]) => operation === 6)!.slice(8);
  // With one byte for a position, index 9 is the key: 0.3 mm gives 39 - 3 = 36, between two
  // neighbours without a key.
  expect(deadZones.slice(8, 11)).toEqual([39, 36, 39]);
  // Byte 4 is 1 in the very last packet and in no other.
  expect(sent.filter((packet) => packet[4] === 1)).toEqual([sent.at(-1)]);
});

test('a calibration tells how far a key is from its rest', async () => {
  // Command 158 reports 0, 200 and 1000 for the first three positions, the other reading 0 for
  // each. Divided by 400 that is 0, 0.5 and 2.5, and the last is capped at 1.
  const answer = ([command, page = 0]: Report) =>
    page === 0 ? [0, 0, ...(command === 158 ? [200, 0, 232, 3] : [0, 0, 0, 0])] : [page];
  const { keyboard } = recordDevice(CommonKbYc500, magnetic, { answer });
  const samples = (await keyboard._getJiaoZhunXinXi())!;
  expect(samples.slice(0, 3).map(({ 行程值 }) => 行程值)).toEqual([0, 0.5, 1]);
});

test('the delay of an animation fits into one byte', async () => {
  const { keyboard, sent } = recordDevice(CommonKbYc500);
  const progress: number[] = [];
  // A delay of 300 does not fit into a byte and is sent as 255. The picture is empty, yet all
  // seven pages go out.
  const frame = { currentFrame: 1, frameNum: 2, frameDelay: 300, picArr: [] };
  expect(await keyboard.setUserGif(frame, (part) => progress.push(part))).toBe(true);
  expect(sent[6]).toEqual(report([25, 6, 1, 2, 255]));
  expect([progress.length, progress.at(-1)]).toEqual([7, 1]);
});

test('a board with two versions and report rates', async () => {
  // Replies are keyed by command id: 240 and 128 ask for the two versions, 4 sets the rate and 132
  // reads it. Code 5 stands for 125 Hz.
  const replies: Record<number, Report> = { 240: [0, 1, 3], 128: [0, 2, 2], 4: [4], 132: [132, 0, 5] };
  const { keyboard, sent } = recordDevice(CommonKbYc500ReportRate, plain, {
    answer: ([command = 0]) => replies[command],
  });
  expect([await keyboard.getUSBVersion(), await keyboard.getRFVersion()]).toEqual([0x301, 0x202]);
  expect(await keyboard.getReportRate()).toBe(125);
  // Empties the recorder's own list in place, so that the packets after this point can be checked
  // alone.
  sent.length = 0;
  // 250 is not among the rates of this board and must fail without a packet.
  expect([await keyboard.setReportRate(125), await keyboard.setReportRate(250)]).toEqual([true, false]);
  expect(sent).toEqual([report([4, 0, 5])]);
  const progress = vi.fn();
  // The board lists no firmware parts, so an upgrade has to stop before any progress is told.
  expect(await keyboard.upgrade(new Uint8Array(0x20000), progress)).toBe(false);
  expect(progress).not.toHaveBeenCalled();
});
