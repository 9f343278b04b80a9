import { vi } from 'vitest';

/** Waits for what the engine will do within its next passes. */
export const soon = <Result>(look: () => Result | Promise<Result>): Promise<Result> =>
  vi.waitFor(look, { timeout: 30_000, interval: 5 });
