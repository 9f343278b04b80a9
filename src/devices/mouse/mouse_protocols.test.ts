/*
 * Checks both mouse families against a recorded device: a test calls a method, compares the bytes
 * that were sent and often feeds them to a second mouse as its reply, to see the same values come
 * back. The two helpers build such a mouse with either a fixed answer or one worked out from the
 * question. Reports begin with eight bytes of header, so many comparisons start at byte 8.
 */
import { describe, expect, it, test } from 'vitest';
import type { DeviceRecord } from '../../driver_link';
import { MouseButton } from '../../keys';
import { recordDevice } from '../testing/recording_keyboard';
import type { KeyConfig, LightSetting, RecoilStep } from '../types';
import { CommonMSCH585 } from './common_ms_ch585';
import { CommonMs8KPan1080, CommonMsPan1080 } from './common_ms_pan1080';

const { Left, Right, Back, Forward, PRINT_SCREEN, SCROLLUP } = MouseButton;

/**
 * Hides TypeScript's own Record type within this file.
 */
type Record = Partial<DeviceRecord>;
/**
 * Undefined stands for a mouse that stays silent.
 */
type Answer = (report: number[]) => ArrayLike<number> | undefined;

/** A mouse that gives the same answer to everything, and the data that it gets, without header and checksum. */
function pan1080(reply?: ArrayLike<number> | Answer, record: Record = {}) {
  // A fixed reply is wrapped, so that the recorder gets a function either way. Called without a
  // reply the mouse tells nothing, yet its settings can still be written.
  const answer = typeof reply === 'function' ? reply : () => reply;
  const { keyboard: mouse, sent } = recordDevice(CommonMsPan1080, record, { answer });
  return { mouse, sent };
}
function ch585(reply?: ArrayLike<number> | Answer, record: Record = {}) {
  const answer = typeof reply === 'function' ? reply : () => reply;
  const { keyboard: mouse, sent } = recordDevice(CommonMSCH585, record, { answer });
  return { mouse, sent };
}

/**
 * Leaves out the header, which differs between a question and the write that belongs to it.
 */
const from8 = (report: number[]) => report.slice(8);
/**
 * Pads a report to 64 bytes: the places it lacks are undefined, and a Uint8Array stores these as
 * 0.
 */
const full = (report: number[]) => Uint8Array.from({ ...report, length: 64 });

/**
 * A button that does nothing; its cell is four zeros, easy to find in a matrix.
 */
const disabled = (original: number, index = 0): KeyConfig => ({ type: 'forbidden', original, index });

describe('the settings that a mouse keeps in one block', () => {
  // The first row is the header. The light starts at byte 24: its speed byte 3 reads as 4 - 3 = 1,
  // and 0x17 holds option 1 and colour code 7. The sleep times start at byte 40, low byte first:
  // 44, 1 is 300 and 0x90, 6 is 1680.
  const block = [
    [0, 0, 0, 0, 0, 0, 0, 0],
    [2, 130, 5, 0, 0b10101, 0, 1, 20, 10, 255, 8, 0, 0, 0, 0, 0],
    [2, 3, 4, 0x17, 250, 255, 250, 0],
    [0, 0, 0, 0, 0, 0, 0, 0],
    [44, 1, 0x90, 6, 88, 2, 0x20, 13],
    [0, 0, 100, 90, 1, 1, 1, 2, 3, 4, 5, 6, 1],
  ].flat();

  it('are written back as they were read', async () => {
    const { mouse, sent } = pan1080(block);
    const option = (await mouse.getMouseOption0())!;
    // Only the listed members are compared here; the comparison of bytes at the end covers the
    // rest of the block.
    expect(option).toMatchObject({
      profile: 2,
      currentReportRate: 4000,
      mp: {
        lightOff: false,
        smooth: true,
        wheelLightOff: false,
        powerSaveMode: true,
        liftCutOff: 1,
        FPS: true,
      },
      light: { type: 'LightBreath', speed: 1, bright: 4, option: 1, rgb: 0xffffff, dazzle: false },
      sleep: { time_bt: 300, deepTime_bt: 1680, time_24: 600, deepTime_24: 3360 },
    });
    await mouse.setMouseOption0(option);
    expect(from8(sent.at(-1)!)).toEqual(from8(block));
  });

  it('keep a light that the program does not know', async () => {
    // No effect has the number 77, and the eight different bytes show whether each comes back to
    // its place.
    const unknown = [77, 1, 2, 3, 4, 5, 6, 7];
    const { mouse, sent } = pan1080([...block.slice(0, 24), ...unknown, ...block.slice(32)]);
    const option = (await mouse.getMouseOption0())!;
    expect(option.light).toBeUndefined();
    // The copy with another debounce time must still carry the light's raw bytes, although its
    // light is undefined.
    await mouse.setMouseOption0({ ...option, debounce: 9 });
    expect(sent.at(-1)!.slice(24, 32)).toEqual(unknown);
  });

  it('have usual values where none are given', async () => {
    const { mouse, sent } = pan1080();
    // Four different numbers, so that two times in each other's place would show.
    const sleep = { time_bt: 1, deepTime_bt: 2, time_24: 3, deepTime_24: 4 };
    expect(await mouse.setMouseOption0({ mp: { smooth: true }, sleep })).toBe(true);
    // 11 + 21 bytes lead from byte 8 to byte 40, where the sleep times begin.
    expect([...full(sent[0]!)].slice(8)).toEqual(
      [
        [0, 0, 0, 0, 0b101, 0, 1, 10, 10, 255, 8],
        Array(21).fill(0),
        [1, 0, 2, 0, 3, 0, 4, 0],
        [0, 0, 100, 100, 0, 0],
        Array(10).fill(0),
      ].flat(),
    );
  });

  it('are not made up when the mouse stays silent', async () => {
    const { mouse } = pan1080();
    expect(await mouse.getMouseOption0()).toBeUndefined();
    // The last argument decides what silence gives: undefined with false, an empty list by
    // default.
    expect([await mouse.getKeyConfig(0, 0, false), await mouse.getKeyConfig(0)]).toEqual([undefined, []]);
    expect(await mouse.getGun(0)).toBeUndefined();
  });
});

describe('the light', () => {
  const light = (given: Partial<LightSetting>): LightSetting => ({
    type: 'LightWave',
    option: 0,
    bright: 4,
    speed: 4,
    rgb: 0x102030,
    dazzle: false,
    ...given,
  });

  // The speed is counted from the other end, so 4 goes out as 0. In the last case white is sent as
  // 250, 255, 250, and option 2 with colour code 7 makes 0x27.
  test.each([
    { open: true, given: light({}), bytes: [0, 4, 0, 4, 7, 16, 32, 48] },
    { open: false, given: light({ type: 'LightSnake', dazzle: true }), bytes: [1, 5, 0, 4, 8, 16, 32, 48] },
    { open: true, given: light({ rgb: 0xffffff, option: 2 }), bytes: [0, 4, 0, 4, 0x27, 250, 255, 250] },
  ])('$bytes', async ({ open, given, bytes }) => {
    // A reply has its values from byte 1 and a written report from byte 8, so one byte in front
    // turns the expected data into a reply.
    const { mouse, sent } = ch585([0, ...bytes]);
    await mouse.setMouseLightParam(open, given);
    expect(from8(sent[0]!)).toEqual(bytes);
    expect(await mouse.getMouseLightParam()).toEqual({ ...given, open });
  });

  it('takes the preset colour of its chip, and is unknown with another number', async () => {
    // The last byte, 1, picks a preset colour, and this chip has its own for that number. The next
    // line differs only in the effect, 6, which has no name.
    expect(await ch585([0, 0, 1, 0, 4, 1]).mouse.getMouseLightParam()).toMatchObject({ rgb: 0xff80ff });
    expect(await ch585([0, 0, 6, 0, 4, 1]).mouse.getMouseLightParam()).toBeUndefined();
  });
});

describe('a button', () => {
  it('is written to its own position, whichever the model has for it', async () => {
    // Writes each record to profile 3 and gives the first three bytes of what was sent; a record
    // without a place leaves no entry.
    const positions = async (name: string, ...configs: KeyConfig[]) => {
      const { mouse, sent } = pan1080([], { name });
      for (const config of configs) await mouse.setKeyConfigSimple(config, 3);
      return sent.map(([command, profile, position]) => [command, profile, position]);
    };
    const usual = 'mouse_pan1080_tolquenm2';
    const manyButtons = 'mouse_pan1080_lumom11';
    expect(await positions(usual, disabled(Forward), disabled(Back), disabled(SCROLLUP))).toEqual([
      [80, 3, 3],
      [80, 3, 4],
      [80, 3, 14],
    ]);
    // Index 2 means the third button that is a right button at first: it sits at position 11, the
    // first one at 6.
    expect(await positions(manyButtons, disabled(Right), disabled(Right, 2), disabled(PRINT_SCREEN))).toEqual(
      [
        [80, 3, 6],
        [80, 3, 11],
        [80, 3, 5],
      ],
    );
    // This model has no such button, so no packet goes out.
    expect(await positions(usual, disabled(PRINT_SCREEN))).toEqual([]);
  });

  it('comes back under the name that the pictures and panels have for it', async () => {
    const record = { name: 'mouse_pan1080_lumom11' };
    // A copy of the factory matrix, with four bytes to a cell, so position 5 starts at byte 20.
    // Only the two cells changed below may come back as records.
    const matrix = [...pan1080([], record).mouse.defaultMatrix];
    matrix.splice(5 * 4, 4, 10, 24, 0, 0);
    matrix.splice(9 * 4, 4, 0, 0, 0, 0);
    // The record has the mouse's names for the button and its function, not those of the
    // keyboards. The second left button, at position 9, has index 1.
    expect(await pan1080(matrix, record).mouse.getKeyConfig(0)).toEqual([
      { type: 'ConfigFunction', original: PRINT_SCREEN, index: 0, key: '倒计时' },
      disabled(Left, 1),
    ]);
  });

  it('stays as it left the factory when the whole matrix is written without it', async () => {
    // Nothing was read before, so the places without a button come from the factory matrix too.
    const { mouse, sent } = ch585();
    await mouse.setKeyConfig([disabled(Right)], 5);
    expect(sent.map(([command, profile, page]) => [command, profile, page])).toEqual([
      [1, 5, 0],
      [1, 5, 1],
    ]);
    // Each page carries 56 bytes behind its header, so two hold 112, of which the matrix is the
    // first 64.
    const matrix = sent.flatMap((page) => [...full(page)].slice(8)).slice(0, 64);
    // Bytes 4 to 7 are position 1, the right button, since place >> 2 is 1 for these four.
    expect(matrix).toEqual(mouse.defaultMatrix.map((byte, place) => (place >> 2 === 1 ? 0 : byte)));
  });

  it('takes its place in whichever matrix is given', () => {
    // Each byte holds its own place, so a byte moved or taken from the factory matrix would show.
    const matrix = Array.from({ length: 64 }, (_, place) => place);
    const changed = ch585().mouse.configsToMatrix([disabled(Right)], matrix);
    expect([...changed]).toEqual(matrix.with(4, 0).with(5, 0).with(6, 0).with(7, 0));
  });
});

describe('a recoil table', () => {
  // The delays differ from step to step, and the negative x shows that the sign survives.
  const steps = (count: number): RecoilStep[] =>
    Array.from({ length: count }, (_, step) => ({ delay: step + 1, x: -5, y: 127 }));

  // A step takes three bytes and a page holds 56. 20 steps make 60 bytes, which leaves 4 for the
  // second page, and that page announces 4 + 3 = 7. With 37 steps the rest is 55, and the length
  // stops at 56.
  test.each([
    { count: 0, lengths: [0] },
    { count: 3, lengths: [9] },
    { count: 20, lengths: [56, 7] },
    // One step more would be announced than the page holds.
    { count: 37, lengths: [56, 56] },
    { count: 85, lengths: [56, 56, 56, 56, 34] },
  ])('of $count steps', async ({ count, lengths }) => {
    const { mouse, sent } = pan1080();
    expect(await mouse.setGun(steps(count), 7)).toBe(true);
    expect(sent.map(([, , , length = 0]) => length)).toEqual(lengths);
    expect(sent.map(([command, table, page, , isLast]) => [command, table, page, isLast])).toEqual(
      lengths.map((_, page) => [96, 7, page, page === lengths.length - 1 ? 1 : 0]),
    );

    // Joins the pages without their headers, as the mouse would store them.
    const stored = sent.flatMap((page) => [...full(page)].slice(8));
    // Written pages carry 56 bytes but read ones 64, so the stored bytes are cut anew, by the page
    // number in byte 2 of the question.
    const reader = pan1080(([, , page = 0]) => stored.slice(page * 64, page * 64 + 64));
    expect(await reader.mouse.getGun(7)).toEqual(steps(count));
  });
});

test('DPI stages go out and come back with both axes and their colours', async () => {
  // The axes differ in the first stage, so a swap would show, and 26000 needs both bytes.
  const stages = [
    { x: 400, y: 800, rgb: 0x010203 },
    { x: 26000, y: 26000, rgb: 0xffffff },
  ];
  const { mouse, sent } = pan1080();
  await mouse.setMouseOption1(1, 1, stages);
  // Question and write share one layout, so the sent report can serve as the reply.
  const reply = full(sent[0]!);
  expect(await pan1080(reply).mouse.getMouseOption1(1)).toEqual({ current: 1, dpis: stages });
  // A stage beyond the eight: this family reads it as 0, while the CH585 mouse below hands on the
  // 9.
  reply[2] = 9;
  expect((await pan1080(reply).mouse.getMouseOption1(1))!.current).toBe(0);

  const { mouse: other } = ch585(reply);
  expect(await other.getDPI(1, false)).toEqual({ current: 9, dpis: stages });
  // By default all eight stages come back, though byte 3 says two; only the first two were filled.
  const all = (await other.getDPI(1))!;
  expect([all.current, all.dpis.length, all.dpis.slice(0, 2)]).toEqual([9, 8, stages]);
  // A count of 0 is taken as not told, so eight stages come back even when only those in use are
  // wanted.
  reply[3] = 0;
  expect((await ch585(reply).mouse.getDPI(1, false))!.dpis).toHaveLength(8);
});

test('each setting has a command of its own on the second chip family', async () => {
  const { mouse, sent } = ch585();
  await mouse.set24GSleepTime(300);
  await mouse.setReportRate(8000);
  await mouse.setReportRate(1500);
  await mouse.setSNEDORFPS20000(true);
  await mouse.setCountDown(30);
  // The sleep time of 300 fills two bytes, 44 and 1. The rate of 1500 has no code and goes out as
  // 0.
  expect(sent.map((report) => report.slice(0, 3))).toEqual([
    [6, 44, 1],
    [8, 129, 0],
    [8, 0, 0],
    [21, 1, 0],
    [11, 30, 0],
  ]);
});

test('and all of them can be written at once, as they are told', async () => {
  const { mouse, sent } = ch585();
  // Seven different rates, then the first again to fill the eighth place.
  const rates = [125, 250, 500, 1000, 2000, 4000, 8000, 125];
  // Neighbouring flags differ, so a shift by one place would show.
  await mouse.setAllParams0(1, 2, 3, 300, 600, 8000, 4, true, false, true, rates);
  expect(await ch585(full(sent[0]!)).mouse.getAllParams0()).toEqual({
    profile: 1,
    debounce: 2,
    scrollUpTime: 3,
    sleepTime_24: 300,
    sleepTime_bt: 600,
    currentReportRate: 8000,
    silentHeight: 4,
    lineRepair: true,
    waveRepair: false,
    motionSync: true,
    listReportRate: rates,
  });
});

test('a macro with a resting pointer is read to its end', async () => {
  // Thirty moves by 0, 0, each with its own delay from 256 to 285: a reader that took such a move
  // for the end would lose the events after it.
  const macro: KeyConfig = {
    type: 'ConfigMacro',
    original: Left,
    index: 0,
    macroType: 'repeat_times',
    repeatCount: 1,
    macro: Array.from({ length: 30 }, (_, step) => [
      { type: 'mouse_move', dx: 0, dy: 0 } as const,
      { type: 'delay', value: 256 + step } as const,
    ]).flat(),
  };
  const { mouse, sent } = ch585();
  await mouse.setMacro(macro, 3);
  const stored = sent.flatMap((page) => [...full(page)].slice(8));
  // Serves the stored bytes in pages of 64, as for the recoil tables.
  const reader = ch585(([, , page = 0]) => stored.slice(page * 64, page * 64 + 64)).mouse;
  expect((await reader.getMacro(3))!.macroEvents).toEqual(macro.macro);
});

test('versions and the reset of internet cafés are asked for as the model wants it', async () => {
  // One reply, read at two places: the CH585 mouse takes bytes 5 and 6, 0x502, and the PAN1080
  // mouse bytes 1 and 2, 0x401.
  const reply = [143, 1, 4, 0, 0, 2, 5];
  // Answers with the command itself as the low byte of the version and 1 as the high one, so each
  // result, 256 plus a number, tells which command was asked.
  const radio = recordDevice(
    CommonMs8KPan1080,
    {},
    { answer: ([command]) => [command!, command!, 1] },
  ).keyboard;
  expect([await radio.getUSBVersion(), await radio.getRFVersion()]).toEqual([256 + 173, 256 + 128]);
  expect(await ch585(reply).mouse.getUSBVersion()).toBe(0x502);
  expect(await pan1080(reply).mouse.getUSBVersion()).toBe(0x401);
  expect(await pan1080(reply).mouse.getWangBaReset()).toBeUndefined();
  // The name is what opens the question: the same reply gave undefined under the usual name.
  expect(await pan1080(reply, { name: 'mouse_pan1080_jandrixm5' }).mouse.getWangBaReset()).toBe(1);
});
