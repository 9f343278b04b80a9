import { setImmediate } from 'node:timers/promises';

/** Lets the pauses of the page pass a hundred times faster, for tests that are not about them. */
export async function sleep(milliseconds: number): Promise<void> {
  if (milliseconds < 100) await setImmediate();
  else await new Promise((resolve) => setTimeout(resolve, milliseconds / 100));
}
