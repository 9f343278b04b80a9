/*
 * Compares the reports that a keyboard object sends for its screen and flash chip with bytes
 * written out by hand. A recording keyboard stands in for the device: `answer` supplies the
 * replies, `accept` decides whether a write is taken, and `sent` keeps the reports in order. Time
 * is faked for every test, so pauses cost nothing and the clock reading is known.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { type Report, recordKeyboard } from '../testing/recording_keyboard';

beforeEach(() => void vi.useFakeTimers({ now: new Date(2025, 0, 31, 23, 5, 9) }));
afterEach(() => void vi.useRealTimers());

const picture = (length: number) => ({
  currentFrame: 1,
  frameNum: 2,
  frameDelay: 100,
  data: Array.from({ length }, () => 7),
  left: 1,
  top: 2,
  right: 320,
  bottom: 258,
});

/** Lets an operation run to its end without waiting for its pauses. */
async function finish<T>(operation: Promise<T>): Promise<T> {
  // Under fake timers a pause ends only when the timers are run, so awaiting the operation first
  // would hang.
  await vi.runAllTimersAsync();
  return operation;
}

describe('a picture', () => {
  test('is announced with its box and length', async () => {
    const { keyboard, sent } = recordKeyboard({}, { answer: () => [0, 1] });
    expect(await finish(keyboard.getTFTLCDDataRGBImg('16', picture(0x12345), 3))).toBe(true);
    // The low bytes of left, top, right and bottom come first, then their high bytes: 320 is 64 +
    // 1 * 256. The 1 behind them is the top byte of the length 0x12345, and the 3 is the last
    // argument.
    const rest = [1, 2, 64, 2, 0, 0, 1, 1, 1, 0, 3];
    expect(sent).toEqual([[165, 1, 2, 100, 0x45, 0x23, 0, 0x8b, ...rest]]);
    await finish(keyboard.getTFTLCDDataRGBImg('24', picture(1)));
    expect(sent[1]!.slice(0, 6)).toEqual([169, 1, 2, 100, 1, 0]);
  });

  // Eleven questions are the limit. A lost answer counts as not ready, so the second row succeeds
  // with its last question. A 2 ends the wait at once, though a 1 would follow.
  test.each<[name: string, answers: (Report | undefined)[], isReady: boolean, questions: number]>([
    ['ready at once', [[0, 1]], true, 1],
    ['ready in the end', [...Array(9).fill([0, 0]), undefined, [0, 1]], true, 11],
    ['never ready', Array(20).fill([0, 0]), false, 11],
    [
      'unwilling',
      [
        [0, 2],
        [0, 1],
      ],
      false,
      1,
    ],
  ])('waits for a screen that is %s', async (_, answers, isReady, questions) => {
    const replies = answers.values();
    const { keyboard, sent } = recordKeyboard({}, { answer: () => replies.next().value });
    expect(await finish(keyboard.getTFTLCDDataRGBImg('16', picture(9)))).toBe(isReady);
    expect(sent).toHaveLength(questions);
  });

  test('goes out in pages of 56 bytes', async () => {
    const { keyboard, sent } = recordKeyboard();
    const progress = vi.fn();
    expect(await finish(keyboard.setTFTLCDDataRGBImg('24', picture(1000), progress))).toBe(true);
    expect(sent).toHaveLength(18);
    // 1000 bytes fill 17 pages of 56 and leave 48. Pages count from 0, so the last one has number
    // 17 and length 48.
    expect(sent[17]).toEqual([41, 1, 2, 100, 17, 0, 48, 46, ...Array(48).fill(7)]);
    expect(progress).toHaveBeenCalledTimes(19);
    expect(progress).toHaveBeenLastCalledWith(1);

    // Byte 4 is the page number, so the second page is refused and nothing may follow it.
    const refusing = recordKeyboard({}, { accept: (report) => report[4] !== 1 });
    expect(await finish(refusing.keyboard.setTFTLCDDataRGBImg('16', picture(1000)))).toBe(false);
    expect(refusing.sent).toHaveLength(2);
    expect(refusing.sent[0]![0]).toBe(37);
  });
});

test('the clock gets local time, the year in the other order', async () => {
  const { keyboard, sent } = recordKeyboard();
  expect(await keyboard.setOLEDClock()).toBe(true);
  expect(sent).toEqual([[40, 0, 0, 0, 0, 0, 0, 215, 0x07, 0xe9, 1, 31, 23, 5, 9]]);
});

test('system figures are whole gibibytes, also from texts', async () => {
  const gib = 1024 ** 3;
  const { keyboard, sent } = recordKeyboard();
  const isTaken = await keyboard.setOLEDSysInfo({
    diskSpceAvailable: String(300.4 * gib).split('.')[0]!,
    diskSpaceTotal: String(512 * gib),
    memUsed: 7.5 * gib,
    memTotal: 16 * gib,
    netWorkTotalUp: '0',
    netWorkTotalDown: String(2 * gib),
    cpuUsage: 12.9,
    cpuTemperater: 55,
  });
  expect(isTaken).toBe(true);
  // 300.4 becomes 300, which is 44 + 1 * 256. Memory of 7.5 is rounded to 8, while the load of
  // 12.9 is cut to 12.
  expect(sent).toEqual([[34, 0, 0, 0, 0, 0, 0, 221, 44, 1, 0, 2, 8, 0, 16, 0, 12, 55, 0, 0, 2]]);
});

test('the screen language', async () => {
  const { keyboard, sent } = recordKeyboard();
  expect(await keyboard.setOLEDLanguageSwitch(true)).toBe(true);
  expect(sent).toEqual([[39, 1, 0, 0, 0, 0, 0, 215]]);
});

test.each<[reply: Report | undefined, isErasing: boolean]>([
  [[172, 0xaa, 0xaa, 0x55, 0x55], true],
  [[172, 0xaa, 0xaa, 0x55, 0x54], false],
  [undefined, false],
])('an erase that is answered by %j gives %s', async (reply, isErasing) => {
  const { keyboard, sent } = recordKeyboard({}, { answer: () => reply });
  expect(await keyboard.setFlashChipErase()).toBe(isErasing);
  // Just the first question is compared, so repeats after silence do not matter here.
  expect(sent[0]).toEqual([172, 0, 0, 0, 0, 0, 0, 83]);
});
