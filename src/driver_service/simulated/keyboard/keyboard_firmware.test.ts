/*
 * Drives a simulated keyboard through raw 64-byte reports and checks what it answers, stores and
 * announces. A test usually writes with `send`, then reads back with `ask`, which copies the
 * answer, or looks at the state through `keyboardState` and `keyState`. `sendPages` splits longer
 * data into several reports. Each test starts with new firmware and an empty `notifications` list,
 * while the factory keys are loaded once and shared. Some tests replace `firmware` to get another
 * board, and the helpers then talk to the new one.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import type { BoardData } from '../../../devices/models/board';
import { toReport } from '../../checksum';
import { CheckSumType } from '../../gen/driver_pb';
import type { Board } from './board';
import { variantCommands } from './chip_variants';
import { loadFactoryKeys } from './factory_keys';
import { KeyboardFirmware } from './keyboard_firmware';
import { keyboardState, keyState } from './keyboard_state';
import { changeByOwnKeys } from './own_keys';

const factoryKeys = await loadFactoryKeys(2116);
let firmware: KeyboardFirmware;
let notifications: number[][];

function keyboard(board: Partial<Board> = {}, data = {} as BoardData): KeyboardFirmware {
  const notify = (...data: number[]) => notifications.push(data);
  const wholeBoard = {
    modelId: 2116,
    factoryKeys,
    usbVersion: 0x400,
    radioVersion: 0,
    profile: 0,
    notify,
    ...board,
  };
  // The firmware passes itself in as `parts`; the board data is bound here, because the variant
  // commands need both.
  return new KeyboardFirmware(wholeBoard, { variantCommands: (parts) => variantCommands(data, parts) });
}

beforeEach(() => {
  notifications = [];
  firmware = keyboard();
});

/** Sends a header and the data behind it. */
function send(header: number[], data: ArrayLike<number> = [], kind = CheckSumType.Bit7): void {
  const command = new Uint8Array(64);
  command.set(header);
  // Data starts at byte 8. Without data, a header may run on past that point, which is how some
  // tests below put values there.
  command.set(data, 8);
  firmware.receive(toReport(command, kind));
}

function ask(...header: number[]): number[] {
  send(header);
  return [...firmware.answer()];
}

/** Pages of 56 bytes, headed by what `header` makes of their number. */
function sendPages(data: number[], header: (page: number, isLast: boolean) => number[]): void {
  // 512 bytes make ten pages, nine of 56 and one of 8. The slice of the last page is short, and
  // the rest of its report stays zero.
  const pages = Math.ceil(data.length / 56);
  for (let page = 0; page < pages; page += 1)
    send(header(page, page === pages - 1), data.slice(page * 56, (page + 1) * 56));
}

const A = 9;
const ESCAPE = 0;
/**
 * The remainder keeps values within a byte, so the same list can be sent and later compared with
 * what is read.
 */
const numbers = (length: number, of: (at: number) => number) =>
  Array.from({ length }, (_, at) => of(at) % 256);
const state = () => keyboardState(firmware);

test('the model query is answered to its exact bytes', () => {
  // Built by hand to show the checksum in byte 7: 0x8f + 0x70 = 0xff. The answer holds the model
  // low byte first, 0x44 + 256 * 0x08 = 2116, and then the USB version 0x400 in the same order.
  firmware.receive(Uint8Array.from([0x8f, 0, 0, 0, 0, 0, 0, 0x70, ...new Array(56).fill(0)]));
  expect([...firmware.answer()]).toEqual([
    0x8f,
    0x44,
    0x08,
    0,
    0,
    0,
    0,
    0x00,
    0x04,
    ...new Array(55).fill(0),
  ]);
});

// Each row is a name, the header that sets, the one that reads, and the start of the expected
// answer. The reading command is the setting one plus 128, as 4 and 132.
test.each([
  ['profile', [4, 2], [132], [132, 2]],
  ['report rate', [3, 0, 3], [131], [131, 0, 3]],
  ['debounce', [6, 15], [134], [134, 15]],
  ['options, whose system the keyboard keeps', [9, 1, 1, 1, 5, 1], [137], [137, 0, 1, 1, 5, 1]],
  ['automatic system', [23, 1], [151], [151, 1]],
  ['colour variant', [80, 3], [208], [208, 3]],
])('%s', (_, set, get, answer) => {
  send(set);
  expect(ask(...get).slice(0, answer.length)).toEqual(answer);
});

test('sleep times stand behind the header', () => {
  send([17], [0x2c, 1, 120, 0, 0x08, 7, 0x90, 6]);
  expect(ask(145).slice(8, 16)).toEqual([0x2c, 1, 120, 0, 0x08, 7, 0x90, 6]);
});

test('the light keeps its colour where other commands have their checksum', () => {
  // Blue, the last 0xfa, lies in byte 7, where a Bit7 checksum would overwrite it.
  send([7, 1, 4, 3, 0x17, 0xfa, 0xff, 0xfa], [], CheckSumType.Bit8);
  expect(ask(135).slice(0, 9)).toEqual([135, 1, 4, 3, 0x17, 0xfa, 0xff, 0xfa, 0]);
});

describe('keys', () => {
  test('one key, read back from the right place', () => {
    send([10, 1, A, 0, 0, 1, 0], [0, 0, 5, 0]);
    // A cell has 4 bytes, so position 9 starts at byte 36. The slice takes in the next cell too,
    // to show that the write did not spill over.
    expect(ask(138, 1, 255, 0, 0).slice(A * 4, A * 4 + 8)).toEqual([0, 0, 5, 0, 0, 0, 0, 0]);
    // Profile 0 still has its factory cell, as the write named profile 1.
    expect(ask(138, 0, 255, 0, 0).slice(A * 4, A * 4 + 4)).toEqual([0, 0, 4, 0]);
  });

  test('the sub-layers of an advanced key take effect together', () => {
    send([10, 0, A, 0, 0, 0, 0], [0, 0, 5, 0]);
    send([10, 0, A, 0, 0, 0, 1], [0, 0, 6, 0]);
    // The first two writes carry the last flag 0, so they wait and the factory cell still shows.
    // The third, with flag 1, brings in all three.
    expect(keyState(firmware, A).cells[0]).toEqual([0, 0, 4, 0]);
    send([10, 0, A, 0, 0, 1, 2], [0, 0, 7, 0]);
    expect(keyState(firmware, A).cells.slice(0, 3)).toEqual([
      [0, 0, 5, 0],
      [0, 0, 6, 0],
      [0, 0, 7, 0],
    ]);
  });

  test('a whole layer goes in by pages of 56 and comes out by pages of 64', () => {
    const cells = numbers(512, (at) => at * 7);
    sendPages(cells, (page, isLast) => [10, 3, 255, page, isLast ? 8 : 56, Number(isLast), 2]);
    expect(numbers(8, (page) => page).flatMap((page) => ask(138, 3, 255, page, 2))).toEqual(cells);
  });

  test('a whole Fn layer announces nothing with its last 8 bytes', () => {
    const cells = numbers(512, (at) => at * 5);
    sendPages(cells, (page, isLast) => [16, 1, 0, 255, page, isLast ? 0 : 56, Number(isLast)]);
    expect(numbers(8, (page) => page).flatMap((page) => ask(144, 1, 0, 255, page))).toEqual(cells);
    // Position 0 of the written layer begins 0, 5, 10, 15, so the factory cell here shows that
    // this layer was left alone.
    expect(state().fnLayers.win[0]![ESCAPE]).toEqual([10, 2, 0, 0]);
  });

  test('a short macro leaves nothing of a longer one behind', () => {
    const long = numbers(256, (at) => at + 1);
    sendPages(long, (page, isLast) => [11, 49, page, 56, Number(isLast)]);
    expect([0, 1, 2, 3].flatMap((page) => ask(139, 49, page))).toEqual(long);
    // The last flag on page 0 ends the macro at once. Page 0 also began an empty buffer, so the
    // 250 bytes after these six are zero.
    send([11, 49, 0, 56, 1], [1, 0, 4, 0x85, 4, 5]);
    expect(state().macros[49]).toEqual([1, 0, 4, 0x85, 4, 5, ...new Array(250).fill(0)]);
  });
});

describe('magnetic switches', () => {
  // 128 two-byte values, low byte first: 0x123 becomes 0x23, 1, repeated.
  const words = (value: number) => numbers(256, (at) => (at % 2 ? value >> 8 : value));

  test('a key set on its own, in the profile in use', () => {
    send([4, 1]);
    // 128 is the rapid trigger flag on top of mode 0. This write and the next wait for the last
    // flag of the third.
    send([101, 7, 0, A, 0], [128]);
    send([101, 0, 0, A, 0], [0x73, 0]);
    send([101, 8, 0, A, 1], [1, 2, 3, 4]);
    expect(keyState(firmware, A).magnetic).toMatchObject({ mode: 128, travel: 0x73, triggers: [1, 2, 3, 4] });
    expect(state().magnetic[0]!.travel[A]).toBe(200);
    // The trigger table holds 128 bytes for each stage, which is two pages of 64, so the stages
    // begin at pages 0, 2, 4 and 6.
    expect([0, 2, 4, 6].map((page) => ask(229, 10, 1, page)[A])).toEqual([1, 2, 3, 4]);
  });

  test('lists wait for the one that carries the last flag', () => {
    // All five pages arrive, but none has the last flag, so the complete list waits until the
    // partner list below ends the batch.
    sendPages(words(0x123), (page) => [101, 0, 1, page, 0]);
    expect(keyState(firmware, A).magnetic.travel).toBe(200);
    sendPages(
      numbers(128, (at) => at),
      (page, isLast) => [101, 9, 1, page, Number(isLast)],
    );
    expect(keyState(firmware, A).magnetic).toMatchObject({ travel: 0x123, partner: A });
    expect([0, 1, 2, 3].flatMap((page) => ask(229, 0, 1, page))).toEqual(words(0x123));
  });

  test.each([
    ['tenths of a millimetre', 0x2ff, 20],
    ['hundredths', 0x4ff, 200],
    ['200 units a millimetre', 0x500, 400],
  ])('the firmware counts in %s', (_, usbVersion, travel) => {
    // The unit depends on the board's USB version, so new firmware is needed. The factory travel
    // of 2 mm gives 20, 200 or 400.
    firmware = keyboard({ usbVersion });
    expect(keyState(firmware, A).magnetic.travel).toBe(travel);
  });

  test('the travel of a pressed key is reported while the computer asks for it', () => {
    firmware.magnetic.press(A, 1);
    expect(notifications).toEqual([]);
    send([27, 1]);
    firmware.magnetic.press(A, 3);
    // The key moves on from 1 mm, where the unreported press left it, in four steps: 1.5, 2, 2.5
    // and 3 mm. The last is 300 units, or 0x2c + 256.
    expect(notifications.at(-1)).toEqual([27, 0x2c, 1]);
  });

  test('calibration keeps the deepest point of each key', () => {
    send([30, 1]);
    firmware.magnetic.press(A, 3.4);
    firmware.magnetic.press(A, 0);
    // 3.4 mm is 340 units, 0x54 + 256, though the key is up again. Once calibration ends, the same
    // list gives the present depth, 0.
    expect(ask(229, 254, 1, 0).slice(A * 2, A * 2 + 2)).toEqual([0x54, 1]);
    send([30, 0]);
    expect(ask(229, 254, 1, 0)[A * 2]).toBe(0);
  });
});

describe('pictures', () => {
  test('a light picture has room for 126 keys', () => {
    const colours = numbers(384, (at) => at + 1);
    // Six pages of 56 and one of 42 make 378 bytes, three for each of 126 keys. The last report
    // still carries 48 bytes, and the six extra are dropped.
    sendPages(colours, (page, isLast) => [12, 4, 255, page, isLast ? 42 : 56, Number(isLast)]);
    const read = numbers(6, (page) => page).flatMap((page) => ask(140, 4, 255, page));
    expect(read).toEqual([...colours.slice(0, 378), 0, 0, 0, 0, 0, 0]);
  });

  test('a light animation keeps its frames and their delays', () => {
    // A zero in byte 3 clears the animation before new frames come.
    send([18, 0, 0, 0]);
    for (const frame of [0, 1])
      sendPages(
        numbers(384, () => frame + 1),
        (page) => [18, frame, page, 1, 2, 0x2c, 1],
      );
    expect(state().lightAnimation.map(({ delay, colours }) => [delay, colours[0]])).toEqual([
      [300, [1, 1, 1]],
      [300, [2, 2, 2]],
    ]);
  });

  test('a screen picture is announced, then taken page by page', () => {
    // One pixel wide and 40 high at 7, 3: 80 bytes for slot 2.
    const box = [7, 3, 8, 43, 0, 0, 0, 0];
    // Two bytes a pixel: the first is white, the other 39 are black.
    const pixels = numbers(80, (at) => (at < 2 ? 255 : 0));
    expect(ask(165, 2, 1, 0, 80, 0, 0, 0, ...box).slice(0, 2)).toEqual([165, 1]);
    send([37, 2, 1, 0, 0, 0, 56], pixels.slice(0, 56));
    expect(state().screen.pictures).toEqual([]);
    send([37, 2, 1, 0, 1, 0, 24], pixels.slice(56));
    const [picture] = state().screen.pictures;
    const shown = Buffer.from(picture!.frames[0]!, 'base64');
    expect([picture!.slot, shown.length]).toEqual([2, 160 * 80 * 3]);
    // Row 3, column 7 on a screen 160 wide, at three bytes a pixel. White reads 248, 252, 248
    // because 16-bit colour keeps only 5, 6 and 5 bits.
    const white = 3 * (160 * 3 + 7);
    expect([...shown.subarray(white, white + 3)]).toEqual([248, 252, 248]);
    expect(shown.filter((byte) => byte > 0)).toHaveLength(3);
  });
});

// A layer of 512 bytes has read pages 0 to 7, so page 8 is behind the end. In the key mode row,
// the ninth byte is the mode itself, 1.
test.each<[string, number[]]>([
  ['an unknown command', [99]],
  ['a profile that it has not', [4, 4]],
  ['a page out of turn', [10, 0, 255, 1, 56, 0, 0]],
  ['a last flag in the middle', [10, 0, 255, 0, 56, 1, 0]],
  ['a wrong length', [10, 0, 255, 0, 55, 0, 0]],
  ['a key mode that it does not know', [101, 7, 0, A, 1, 0, 0, 0, 1]],
  ['a magnetic list that it has not', [229, 20, 1, 0]],
  ['a page behind the end', [138, 0, 255, 8, 0]],
  ['a picture page that was not announced', [37, 0, 1, 0, 0, 0, 56]],
])('it refuses %s', (_, header) => {
  const before = state();
  expect(() => send(header)).toThrow();
  expect(state()).toEqual(before);
});

test.each([
  ['CommonKbVq6609', [5, 0, 0, 1], [133], [133, 0, 0, 1]],
  ['CommonKbVq6609', [5, 1, 1, 0], [133], [133, 0, 0, 1]],
  ['CommonKbPan1086', [4, 0], [197], [197, 0x23, 1]],
  ['CommonKbPrecision', [4, 0], [230], [230, 0xaa, 1]],
])('a board on %s has answers of its own', (base, set, get, answer) => {
  firmware = keyboard({ radioVersion: 0x123 }, { base } as unknown as BoardData);
  send([1]);
  send(set);
  // Pads a three-byte answer with a zero, so that both lengths compare as four bytes.
  expect(ask(...get).slice(0, 4)).toEqual([...answer, 0].slice(0, 4));
});

test('a keyboard that an internet café has reset says so with its version', () => {
  changeByOwnKeys(firmware, { cafeReset: true });
  expect(ask(143)[10]).toBe(1);
});

test('it refuses a wrong checksum', () => {
  // The text must occur in the error message, so a refusal for some other reason would not pass.
  expect(() => send([4, 1], [], CheckSumType.None)).toThrow('checksum');
});

test('a reset brings the factory state back', () => {
  const factory = state();
  // These writes change profile 0, and the switch to profile 1 comes after them, so the reset has
  // to restore both the contents and the profile in use.
  send([10, 0, A, 0, 0, 1, 0], [0, 0, 5, 0]);
  send([101, 0, 0, A, 1], [1, 0]);
  send([7, 1], [], CheckSumType.Bit8);
  send([4, 1]);
  send([1]);
  expect(state()).toEqual(factory);
});

test('the keyboard tells about what its own keys change', () => {
  changeByOwnKeys(firmware, { profile: 2 });
  changeByOwnKeys(firmware, { system: 'mac' });
  expect(notifications).toEqual([
    [1, 2, 0],
    [3, 2, 0],
  ]);
  expect([ask(132)[1], ask(137)[1]]).toEqual([2, 1]);
});
