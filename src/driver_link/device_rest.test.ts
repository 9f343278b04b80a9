/*
 * Checks how long `letRest` still waits after an exchange under exact, coarse and set-back clocks.
 * The modules are loaded anew for each case, because the clock step and the last exchanges are
 * module state.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

beforeEach(() => {
  vi.resetModules();
  vi.useFakeTimers({ now: 1000 });
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

const clocks = {
  fine: (time: number) => time,
  blurred: (time: number) => Math.floor(time / 100) * 100,
  'set back': (time: number) => (time > 1100 ? time - 3_600_000 : time),
};

// A call of 4 ms ends at 1099. The device had its report at 1096, and the next one is sent at 1101.
test.each<{ clock: keyof typeof clocks; reportTime: number; waited: number }>([
  { clock: 'fine', reportTime: Number.NaN, waited: 9 },
  { clock: 'fine', reportTime: 1096, waited: 6 },
  { clock: 'fine', reportTime: 900, waited: 9 },
  { clock: 'fine', reportTime: 1500, waited: 9 },
  { clock: 'blurred', reportTime: 1096, waited: 10 },
  { clock: 'set back', reportTime: 1096, waited: 10 },
])('with a $clock clock, and a report at $reportTime', async ({ clock, reportTime, waited }) => {
  // Kept before the spy replaces it: a mock that called `Date.now` would call itself.
  const read = Date.now;
  vi.spyOn(Date, 'now').mockImplementation(() => clocks[clock](read()));
  const { beforeRest, beginRest, beginRestAt, letRest } = await import('./device_rest');
  // The clock is seen to go on a few times.
  for (let time = 1000; time < 1095; time += 1) {
    beginRest('a');
    vi.advanceTimersByTime(1);
  }
  const exchange = beforeRest('a', async () => {
    const calledAt = Date.now();
    await new Promise((resolve) => setTimeout(resolve, 4));
    beginRestAt('a', reportTime, calledAt);
  });
  await vi.advanceTimersByTimeAsync(4);
  await exchange;
  await vi.advanceTimersByTimeAsync(2);
  const begun = performance.now();
  // With the exact clock and a report at 1096, the rest counted is 1101 - 1096 - 1 = 4 ms, so 6 of
  // 10 remain. `performance.now` measures it, as the mocked clock may jump.
  const rest = letRest('a', 10).then(() => performance.now() - begun);
  await vi.runAllTimersAsync();
  expect(await rest).toBe(waited);
});
