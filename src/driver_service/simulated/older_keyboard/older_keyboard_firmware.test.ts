/*
 * Tests the older keyboards from outside: `send` hands the firmware a report with its checksum,
 * `ask` sends a question and reads the answer, and `state` and `key` look into the memory. All of
 * them use the one `firmware` variable, which `start` replaces. A magnetic board is started before
 * each test, and tests for other boards start their own over it.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { toReport } from '../../checksum';
import { CheckSumType } from '../../gen/driver_pb';
import type { Firmware } from '../firmware';
import { createKeyboard } from '../keyboard/create_keyboard';
import type { KeyboardState, KeyState } from '../keyboard/keyboard_state';

/** A plain board, a magnetic one with two profiles, and one that tells both of its versions. */
const PLAIN = 853;
const MAGNETIC = 1698;
const TWO_VERSIONS = 1762;

let firmware: Firmware;

async function start(modelId: number, versions = {}) {
  // The versions come last, so that they replace the zeros.
  const housing = { modelId, usbVersion: 0, radioVersion: 0, notify() {}, restart() {}, ...versions };
  firmware = await createKeyboard(housing);
}
beforeEach(() => start(MAGNETIC));

function send(header: number[], data: ArrayLike<number> = [], kind = CheckSumType.Bit7): void {
  // Bytes that neither header nor data fill stay 0, so short data counts as padded.
  const command = new Uint8Array(64);
  command.set(header);
  command.set(data, 8);
  firmware.receive(toReport(command, kind));
}
function ask(...header: number[]): number[] {
  send(header);
  return [...firmware.answer()];
}
const state = () => firmware.state!() as KeyboardState;
const key = (name: string) => firmware.key!(name) as KeyState;
/**
 * Wraps at 256, so that each number fits into a byte and compares equal after the journey.
 */
const numbers = (length: number, of: (at: number) => number) =>
  Array.from({ length }, (_, at) => of(at) % 256);

test.each([
  ['profile', [5, 4], [133], [133, 4]],
  ['debounce', [17, 0, 12], [145], [145, 0, 12]],
  ['option bits', [6, 0, 0xdb, 1, 1], [134, 0], [134, 0, 0xdb, 1, 1]],
  ['automatic system', [23, 1], [151], [151, 1]],
  ['magnetic mode', [29, 3], [157], [157, 3]],
])('%s', (_, set, get, answer) => {
  send(set);
  // Only the start is compared, since an answer is longer than what matters here.
  expect(ask(...get).slice(0, answer.length)).toEqual(answer);
});

test('sleep times are written behind the header and answered behind the command', () => {
  const times = [0x2c, 1, 120, 0, 8, 7, 0x90, 6];
  send([18, 0], times);
  expect(ask(146).slice(0, 9)).toEqual([146, ...times]);
});

test('the Mac mode that the keyboard was put in by its own keys stands among the option bits', () => {
  send([6, 0, 0x11, 0, 0]);
  firmware.ownKeys!({ system: 'mac' });
  // 0x11 with the bit of value 2 added is 0x13; the other bits must stay.
  expect(ask(134, 0)[2]).toBe(0x13);
});

describe('keys', () => {
  test('a magnetic board counts its layers through, a plain one has one for each profile', async () => {
    send([19, 1 * 4 + 3, 9], [0, 0, 5, 0]);
    expect(state().layers[1]![3]![9]).toEqual([0, 0, 5, 0]);
    // Two profiles of four layers end at 7.
    expect(() => send([19, 8, 9], [0, 0, 5, 0])).toThrow('no layer 8');

    await start(PLAIN);
    send([19, 2, 9], [0, 0, 5, 0]);
    expect(state().layers[2]).toHaveLength(1);
    // Position 9 at 4 bytes a cell gives bytes 36 to 39.
    expect(ask(137, 2, 0).slice(36, 40)).toEqual([0, 0, 5, 0]);
  });

  test.each([
    ['key', 9, 137, () => state().layers[1]![0]!],
    ['Fn', 16, 144, () => state().fnLayers.mac[1]!],
  ])('a whole %s layer leaves out the last two positions', async (_, write, read, layer) => {
    await start(PLAIN);
    // 126 positions of 4 bytes, sent as nine pages of 56. The header announces them as 0xf8, 1,
    // which is 248 + 256 = 504.
    const cells = numbers(504, (at) => at * 7);
    for (let page = 0; page < 9; page += 1)
      send([write, 1, 0xf8, 1, page], cells.slice(page * 56, page * 56 + 56));
    // Reading uses eight pages of 64 bytes, 512 in all, so 8 bytes for the two positions left out
    // follow the cells.
    expect(numbers(8, (page) => page).flatMap((page) => ask(read, 1, page))).toEqual([
      ...cells,
      ...numbers(8, () => 0),
    ]);
    expect(layer().flat().slice(0, 504)).toEqual(cells);
  });

  test('a Fn key is the same for every system', () => {
    send([21, 0, 9], [10, 1, 2, 3]);
    expect(state().fnLayers.win[0]![9]).toEqual([10, 1, 2, 3]);
    expect(state().fnLayers.mac[0]![9]).toEqual([10, 1, 2, 3]);
  });

  test('macros have a command of their own to write them', () => {
    send([22, 3, 0, 56, 1], [2, 0, 4, 0x85, 4, 5]);
    expect(ask(139, 3, 0).slice(0, 7)).toEqual([2, 0, 4, 0x85, 4, 5, 0]);
    expect(() => send([11, 3, 0, 56, 1])).toThrow('no command 11');
  });
});

describe('magnetic switches', () => {
  test('leave the factory with 2 mm, 2.8 mm and a dead zone of 0.3 mm, counted down from 39', () => {
    // Travel 19 is 2 mm because 0 already stands for 0.1 mm. The dead zone is 39 - 36 = 3 tenths.
    expect(key('KeyA').magnetic).toMatchObject({ travel: 19, liftTravel: 27, deadZone: 36, mode: 0 });
    // A position without a key holds the unused value.
    expect(state().magnetic[0]!.deadZone[127]).toBe(39);
  });

  test('take lists of one byte a key, and single keys, once the last flag comes', () => {
    const travels = numbers(128, (at) => at);
    send([101, 0, 1, 0, 0], travels.slice(0, 56));
    send([101, 0, 1, 1, 0], travels.slice(56, 112));
    send([101, 0, 1, 2, 0], travels.slice(112));
    // All three pages have arrived, but none carried the last flag, so the factory value still
    // holds.
    expect(key('KeyA').magnetic.travel).toBe(19);
    const { position } = key('KeyA');
    send([101, 8, 0, position, 1], [1, 2, 3, 4]);
    expect([0, 1].flatMap((page) => ask(229, 0, 1, page))).toEqual(travels);
    // The four values of a key lie 128 bytes apart, which is two pages of 64. Hence the step of 2,
    // and the upper half of the positions is on the second page of each pair.
    expect([0, 2, 4, 6].map((page) => ask(229, 10, 1, page + (position >> 6))[position % 64])).toEqual([
      1, 2, 3, 4,
    ]);
  });

  test('tell during the calibration how far each key was pressed', () => {
    const { position } = key('KeyA');
    const measured = (command: number) => {
      // A page holds 32 values of two bytes, low byte first: position 40 is on page 1 at bytes 16
      // and 17.
      const reply = ask(command, position >> 5);
      return reply[(position % 32) * 2]! + 256 * reply[(position % 32) * 2 + 1]!;
    };
    send([30, 1]);
    expect(measured(158) - measured(156)).toBe(0);
    firmware.press!('KeyA', 4);
    // Letting go must not lower the result, since the deepest point counts: 4 mm at 100 a
    // millimetre is 400.
    firmware.press!('KeyA', 0);
    expect(measured(158) - measured(156)).toBe(400);
  });

  test('are unknown to a plain board', async () => {
    await start(PLAIN);
    // Without magnetic switches the firmware never registers these commands.
    expect(() => ask(229, 0, 1, 0)).toThrow('no command 229');
  });
});

test('the light picture comes in seven pages, a light animation by frames', () => {
  const colours = numbers(384, (at) => at + 1);
  // 384 bytes fill six pages of 56 and leave 48 for the seventh.
  const pages = numbers(7, (page) => page).map((page) => colours.slice(page * 56, page * 56 + 56));
  pages.forEach((data, page) => {
    send([12, 0, 0x80, 1, page], data);
  });
  expect(numbers(6, (page) => page).flatMap((page) => ask(140, 0, page))).toEqual(colours);
  // Empties the animation before its frames come.
  send([24]);
  for (const frame of [0, 1])
    pages.forEach((data, page) => {
      // Here the page stands before the frame number, followed by the number of frames and the
      // delay.
      send([25, page, frame, 2, 50], data);
    });
  expect(state().lightAnimation.map(({ delay, colours }) => [delay, colours[0]])).toEqual([
    [50, [1, 2, 3]],
    [50, [1, 2, 3]],
  ]);
});

test('one board has a command for each version, and report rates', async () => {
  await start(TWO_VERSIONS, { usbVersion: 0x301, radioVersion: 0x202 });
  expect([ask(240).slice(0, 3), ask(128).slice(0, 3)]).toEqual([
    [240, 1, 3],
    [128, 2, 2],
  ]);
  // Code 5 is the highest that this test sees accepted; 6 is refused.
  send([4, 0, 5]);
  expect(ask(132)[2]).toBe(5);
  expect(() => send([4, 0, 6])).toThrow('no report rate');
});

test('a reset has a number of its own', () => {
  const factory = state();
  send([19, 0, 9], [0, 0, 5, 0]);
  // Chooses the second profile, which the reset has to undo as well.
  send([5, 4]);
  // Unlike the other commands here, this one goes out with the Bit8 checksum.
  send([7, 1], [], CheckSumType.Bit8);
  send([2]);
  expect(state()).toEqual(factory);
});
