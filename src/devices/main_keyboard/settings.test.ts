/*
 * Checks the settings of the main keyboard family in both directions, without a device. The first
 * group runs each write on a keyboard that accepts it and on one that refuses it, and compares the
 * packet, the pause and the result. The second group gives a fixed reply to each read and compares
 * the question sent and the value decoded from the reply. Most cases are rows of a table, so a new
 * command usually needs just one more row.
 */
import { describe, expect, test } from 'vitest';
import type { DeviceRecord } from '../../driver_link';
import { type Report, recordKeyboard } from '../testing/recording_keyboard';
import type { KBOption } from '../types';
import type { CommonKbVq5088 } from './common_kb_vq5088';

/**
 * Serves the write and the read of options. RTStab travels in steps of 25, so 75 is the 3 in both
 * packets. The system is read but not written: the packet has 0 in its place, while the reply has
 * 1 for 'mac'.
 */
const option: KBOption = { 防误触开关: true, RTStab: 75, WASDSwap: true, system: 'mac', fnIndex: 1 };

describe('writes', () => {
  // The brand matters for the keycap theme alone among these rows: a brand without themes refuses
  // that write before anything is sent.
  const record = { company: 'MERQUALD', version: { usb: 0x400 } };
  // Byte 7 is the checksum, 255 less the low byte of the sum of the bytes before it: for a
  // debounce of 5 that is 255 - (6 + 5) = 244. Sleep times follow behind it, low byte first, so
  // 300 is 44, 1 and 1680 is 144, 6. A row without a pause expects that none is made.
  test.each<[name: string, write: (k: CommonKbVq5088) => Promise<boolean>, packet: Report, pause?: number]>([
    ['reset', (k) => k.reset(), [1, 0, 0, 0, 0, 0, 0, 254], 2000],
    ['profile', (k) => k.setCurrentProfile(2), [4, 2, 0, 0, 0, 0, 0, 249], 100],
    ['debounce', (k) => k.setDeBounce(5), [6, 5, 0, 0, 0, 0, 0, 244], 100],
    [
      'sleep times',
      (k) => k.setSleepTime({ time_bt: 60, time_24: 300, deepTime_bt: 1680, deepTime_24: 65535 }),
      [17, 0, 0, 0, 0, 0, 0, 238, 60, 0, 44, 1, 144, 6, 255, 255],
      100,
    ],
    ['options', (k) => k.setKBOption(option), [9, 0, 1, 1, 3, 1, 0, 240], 100],
    ['report rate', (k) => k.setReportRate(8000), [3, 0, 0, 0, 0, 0, 0, 252], 100],
    ['slow report rate', (k) => k.setReportRate(125), [3, 0, 6, 0, 0, 0, 0, 246], 100],
    ['system detection', (k) => k.setAutoOsen(true), [23, 1, 0, 0, 0, 0, 0, 231], 100],
    ['keycap theme', (k) => k.setSku(3), [80, 3, 0, 0, 0, 0, 0, 172]],
    ['key test', (k) => k.setKeyMagnetismReport(true), [27, 1, 0, 0, 0, 0, 0, 227], 100],
  ])('%s', async (_, write, packet, pause) => {
    const { keyboard, sent, pauses } = recordKeyboard(record);
    expect(await write(keyboard)).toBe(true);
    expect(sent).toEqual([packet]);
    expect(pauses).toEqual(pause ? [pause] : []);

    // The same write on a keyboard that takes nothing must report the refusal instead of throwing
    // or claiming success.
    const refusing = recordKeyboard(record, { accept: () => false });
    expect(await write(refusing.keyboard)).toBe(false);
  });

  // The result alone does not tell whether something was sent: the first four give false without
  // asking the keyboard, while a reset that has already happened gives true, since just the
  // remembered state has to be dropped.
  test.each<[name: string, write: (k: CommonKbVq5088) => Promise<boolean>, result: boolean]>([
    ['a report rate that no keyboard has', (k) => k.setReportRate(999), false],
    ['the keycap theme of another brand', (k) => k.setSku(1), false],
    ['power saving', (k) => k.setKbPowerSaveMode(true), false],
    ['an upgrade', (k) => k.upgrade(new Uint8Array(9)), false],
    ['a reset that the keyboard did by itself', (k) => k.reset(false), true],
  ])('%s is not sent', async (_, write, result) => {
    const { keyboard, sent } = recordKeyboard();
    expect(await write(keyboard)).toBe(result);
    expect(sent).toEqual([]);
  });
});

describe('reads', () => {
  // Names a missing reply, to set it apart in the rows from an expected result of undefined.
  const silent = undefined;
  type Read = (k: CommonKbVq5088) => Promise<unknown>;
  // A brand whose receivers can be asked for their versions; for other brands the question is not
  // sent at all.
  const vornel = { company: 'vornel' };
  // Numbers are read low byte first: 5, 4 at byte 7 give 0x405. Replies whose first byte must
  // repeat the command are dropped when it differs, as in the foreign rows. The options out of
  // range show the fallbacks: system 9 becomes 'win', a stabilisation of 6 becomes 0, and a swap
  // of 2 counts as off.
  test.each<
    [name: string, Read, question: Report, reply: Report | undefined, result: unknown, Partial<DeviceRecord>?]
  >([
    [
      'USB version',
      (k) => k.getUSBVersion(),
      [143, 0, 0, 0, 0, 0, 0, 112],
      [143, 1, 2, 3, 4, 0, 0, 5, 4],
      0x405,
    ],
    ['no USB version', (k) => k.getUSBVersion(), [143, 0, 0, 0, 0, 0, 0, 112], [143], 0],
    ['RF version', (k) => k.getRFVersion(), [128, 0, 0, 0, 0, 0, 0, 127], [0, 1, 3], 0x301],
    ['no RF part', (k) => k.getRFVersion(), [128, 0, 0, 0, 0, 0, 0, 127], [128], undefined],
    ['MLED version', (k) => k.getMledVersion(), [174, 0, 0, 0, 0, 0, 0, 81], [174, 1, 1], 0x101],
    ['foreign MLED answer', (k) => k.getMledVersion(), [174, 0, 0, 0, 0, 0, 0, 81], [173, 1, 1], undefined],
    [
      'screen versions',
      (k) => k.getOledVersion(),
      [173, 0, 0, 0, 0, 0, 0, 82],
      [173, 2, 1, 0, 0],
      { oledVersion: 0x102, flashVersion: 0 },
    ],
    ['foreign screen answer', (k) => k.getOledVersion(), [173, 0, 0, 0, 0, 0, 0, 82], [0, 2], undefined],
    ['receiver USB', (k) => k.getDongleUSBVersion(), [240, 0, 0, 0, 0, 0, 0, 15], [0, 7, 1], 0x107, vornel],
    ['receiver RF', (k) => k.getDongleRFVersion(), [128, 0, 0, 0, 0, 0, 0, 127], [0, 8, 1], 0x108, vornel],
    ['profile', (k) => k.getCurrentProfile(), [132, 0, 0, 0, 0, 0, 0, 123], [0, 3], 3],
    ['debounce', (k) => k.getDeBounce(), [134, 0, 0, 0, 0, 0, 0, 121], [0, 9], 9],
    [
      'sleep times',
      (k) => k.getSleepTime(),
      [145, 0, 0, 0, 0, 0, 0, 110],
      [0, 0, 0, 0, 0, 0, 0, 0, 1, 0, 2, 1, 3, 2, 4, 3],
      { time_bt: 1, time_24: 258, deepTime_bt: 515, deepTime_24: 772 },
    ],
    ['no sleep times', (k) => k.getSleepTime(false), [145, 0, 0, 0, 0, 0, 0, 110], silent, undefined],
    [
      'the usual sleep times in their place',
      (k) => k.getSleepTime(),
      [145, 0, 0, 0, 0, 0, 0, 110],
      silent,
      { time_bt: 120, time_24: 120, deepTime_bt: 1680, deepTime_24: 1680 },
    ],
    ['options', (k) => k.getKBOption(), [137, 0, 0, 0, 0, 0, 0, 118], [0, 1, 1, 1, 3, 1], option],
    [
      'options out of range',
      (k) => k.getKBOption(),
      [137, 0, 0, 0, 0, 0, 0, 118],
      [0, 9, 0, 0, 6, 2],
      { 防误触开关: false, RTStab: 0, WASDSwap: false, system: 'win', fnIndex: 0 },
    ],
    ['power saving', (k) => k.getKbPowerSaveMode(), [133, 0, 0, 0, 0, 0, 0, 122], [0, 1], true],
    ['report rate', (k) => k.getReportRate(), [131, 0, 0, 0, 0, 0, 0, 124], [0, 0, 3], 1000],
    ['unknown report rate', (k) => k.getReportRate(), [131, 0, 0, 0, 0, 0, 0, 124], [0, 0, 7], undefined],
    ['system detection', (k) => k.getAutoOsen(), [151, 0, 0, 0, 0, 0, 0, 104], [0, 1], true],
    ['no system detection', (k) => k.getAutoOsen(), [151, 0, 0, 0, 0, 0, 0, 104], silent, false],
    [
      'silence about system detection',
      (k) => k.getAutoOsen(false),
      [151, 0, 0, 0, 0, 0, 0, 104],
      silent,
      undefined,
    ],
    ['theme', (k) => k.getSku(), [208, 0, 0, 0, 0, 0, 0, 47], [0, 4], 4, { company: 'MERQUALD' }],
    ['no theme', (k) => k.getSku(), [208, 0, 0, 0, 0, 0, 0, 47], silent, 0, { company: 'MERQUALD' }],
    [
      'silence about the theme',
      (k) => k.getSku(false),
      [208, 0, 0, 0, 0, 0, 0, 47],
      silent,
      undefined,
      { company: 'MERQUALD' },
    ],
  ])('%s', async (_, read, question, reply, result, record) => {
    // Every repeat of a question gets the same reply, so a row with an unusable reply runs through
    // all its attempts. The strict comparison also tells a missing property from one that is
    // undefined.
    const { keyboard, sent } = recordKeyboard(record, { answer: () => reply });
    expect(await read(keyboard)).toStrictEqual(result);
    // What is no answer is asked for three times.
    expect(sent).toEqual(Array(sent.length === 1 ? 1 : 3).fill(question));
  });

  test('a silent keyboard has no values, and other brands are not asked', async () => {
    const { keyboard, sent } = recordKeyboard();
    expect(await keyboard.getUSBVersion()).toBeUndefined();
    expect(await keyboard.getCurrentProfile()).toBeUndefined();
    expect(await keyboard.getKBOption()).toBeUndefined();
    expect(await keyboard.getReportRate()).toBeUndefined();
    // Empties the recorder's own array in place, so that what follows can be checked for sending
    // nothing.
    sent.length = 0;
    expect(await keyboard.getSku()).toBe(0);
    expect(await keyboard.getDongleUSBVersion()).toBeUndefined();
    expect(sent).toEqual([]);
  });

  test('a receiver that stays silent has no version, and its keyboard can be used', async () => {
    const { keyboard } = recordKeyboard(vornel);
    // Replaced on this one object, because a silent receiver rejects instead of giving an empty
    // reply. The read has to turn that into undefined, or opening the keyboard would fail along
    // with it.
    keyboard.commonMsgByPath = () => Promise.reject(new Error('no answer'));
    expect(await keyboard.getDongleUSBVersion()).toBeUndefined();
  });
});
