import { vi } from 'vitest';

/** ms. Only what never happens takes that long: on a slow or busy machine everything takes longer. */
const longestWait = Number(process.env['LONGEST_WAIT'] ?? 60_000);

/** Waits for what work behind the test's back will bring. */
export const soon = <Result>(look: () => Result | Promise<Result>): Promise<Result> =>
  vi.waitFor(look, { timeout: longestWait, interval: 5 });
