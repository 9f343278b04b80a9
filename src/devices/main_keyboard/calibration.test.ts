/*
 * Runs the calibration readings of a recorded keyboard on fake timers and checks what is sent,
 * what the callback gets and when the readings stop. A wrapper makes each commonMsg call take 5
 * ms, so a round of four pages lasts 20 ms and the tests count rounds by advancing the clock.
 * Loops are started without awaiting them, since they settle only after the clock has moved on.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type Report, recordKeyboard } from '../testing/recording_keyboard';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/** A keyboard that takes 5 ms for each page of travels. */
function recordCalibration(
  answer: (question: Report) => number[] | undefined = ([, , , page = 0]) => [1, 2 + page],
  accept?: () => boolean,
) {
  const recorded = recordKeyboard({ magnetism: true }, { answer, accept });
  const { keyboard } = recorded;
  // Bound before the method is replaced, or the wrapper would call itself.
  const ask = keyboard.commonMsg.bind(keyboard);
  keyboard.commonMsg = async (...question) => {
    await new Promise((resolve) => setTimeout(resolve, 5));
    return ask(...question);
  };
  return recorded;
}
const roundTime = 20;

test('every round tells the raw travel of every position, until the page closes', async () => {
  const { keyboard, sent } = recordCalibration();
  const callback = vi.fn();
  const loop = keyboard.getJiaoZhunXinXiLoop(true, callback);
  await vi.advanceTimersByTimeAsync(3 * roundTime + 1);
  expect(callback).toHaveBeenCalledTimes(3);
  // The last byte brings the low eight bits of the sum to 255: 229 + 254 + 1 + 27 is 511. It falls
  // by one as the page number rises by one.
  expect(sent.slice(0, 4)).toEqual([
    [229, 254, 1, 0, 0, 0, 0, 27],
    [229, 254, 1, 1, 0, 0, 0, 26],
    [229, 254, 1, 2, 0, 0, 0, 25],
    [229, 254, 1, 3, 0, 0, 0, 24],
  ]);
  const samples = callback.mock.calls[0]![0];
  expect(samples).toHaveLength(128);
  // The low byte comes first: 1 + 2 times 256 is 513.
  expect(samples[0]).toEqual({ 磁通量: 0, 行程值: 513, original: 41, index: 0 });
  // Empty positions stay in the list and are counted like equal keys, hence index 1 for the second
  // one with original 0.
  expect(samples[48]).toEqual({ 磁通量: 0, 行程值: 0, original: 0, index: 1 });

  // Closing clears the mark but cancels nothing, so the fourth round, already under way, still
  // reaches the callback.
  await keyboard.getJiaoZhunXinXiLoop(false);
  await vi.advanceTimersByTimeAsync(roundTime);
  await loop;
  expect(callback).toHaveBeenCalledTimes(4);
  expect(keyboard._stateJiaoZhunXinXi).toBe('end');
});

test.each<[name: string, accept: () => boolean, callbacks: unknown[][]]>([
  ['a page stays missing', () => true, [[undefined]]],
  [
    'a question is refused',
    () => {
      // A throw while reading skips the callback, so none is expected.
      throw new Error('refused');
    },
    [],
  ],
])('the readings end when %s', async (_, accept, callbacks) => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const { keyboard } = recordCalibration(() => undefined, accept);
  const callback = vi.fn();
  const loop = keyboard.getJiaoZhunXinXiLoop(true, callback);
  await vi.runAllTimersAsync();
  await loop;
  expect(callback.mock.calls).toEqual(callbacks);
  expect(keyboard._stateJiaoZhunXinXi).toBe('end');
  expect(keyboard._callbackJiaoZhunXinXiMark).toBe(false);
});

test('a page that closes and opens within a round gets one loop', async () => {
  const { keyboard } = recordCalibration();
  const [first, second] = [vi.fn(), vi.fn()];
  void keyboard.getJiaoZhunXinXiLoop(true, first);
  await vi.advanceTimersByTimeAsync(1);
  // The first loop is still in its round here. The mark is set again before that round ends, so
  // only the newer loop token stops the first one; the second waits for the round to end.
  void keyboard.getJiaoZhunXinXiLoop(false);
  void keyboard.getJiaoZhunXinXiLoop(true, second);
  await vi.advanceTimersByTimeAsync(10 * roundTime);
  expect(first).toHaveBeenCalledTimes(1);
  expect(second.mock.calls.length).toBeGreaterThan(7);
  void keyboard.getJiaoZhunXinXiLoop(false);
});

test('calibration takes the keys at rest for two seconds, then the pressed keys', async () => {
  const { keyboard, sent } = recordCalibration();
  const callback = vi.fn();
  void keyboard.getJiaoZhunXinXiLoop(true, vi.fn());
  await vi.advanceTimersByTimeAsync(1);

  const started = keyboard.setJiaoZhunKaiGuan(true, callback);
  await vi.advanceTimersByTimeAsync(1900);
  // Travel questions start with 229 and run in between, so they are left out.
  const commands = () => sent.filter(([command]) => command !== 229).map((report) => report.slice(0, 2));
  expect(commands()).toEqual([[28, 1]]);
  await vi.advanceTimersByTimeAsync(200);
  await started;
  expect(commands()).toEqual([
    [28, 1],
    [28, 0],
    [30, 1],
  ]);
  expect(callback).toHaveBeenCalled();

  const ended = keyboard.setJiaoZhunKaiGuan(false);
  // A round may still be running, and its end is polled every 10 ms.
  await vi.advanceTimersByTimeAsync(roundTime + 10);
  await ended;
  expect(commands()[3]).toEqual([30, 0]);
  const calls = callback.mock.calls.length;
  await vi.advanceTimersByTimeAsync(10 * roundTime);
  expect(callback).toHaveBeenCalledTimes(calls);
});
