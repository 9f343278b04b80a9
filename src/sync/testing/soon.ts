import { vi } from 'vitest';

/** ms. In a slow machine everything takes longer. */
const longestWait = Number(process.env['LONGEST_WAIT'] ?? 30_000);

/** Waits for what the engine will do within its next passes. */
export const soon = <Result>(look: () => Result | Promise<Result>): Promise<Result> =>
  vi.waitFor(look, { timeout: longestWait, interval: 5 });
