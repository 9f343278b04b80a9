import { setImmediate } from 'node:timers/promises';
import { vi } from 'vitest';

/** ms. Only what never happens takes that long: on a slow or busy machine everything takes longer. */
export const longestWait = 180_000;

/** Waits for what work behind the test's back will bring. */
export const soon = <Result>(look: () => Result | Promise<Result>): Promise<Result> =>
  vi.waitFor(look, { timeout: longestWait, interval: 5 });

/** Goes on in the very moment when it is true. */
export async function asSoonAs(isTrue: () => boolean | Promise<boolean>): Promise<void> {
  const end = Date.now() + longestWait;
  while (!(await isTrue())) {
    if (Date.now() > end) throw new Error('It did not come true.');
    await setImmediate();
  }
}
