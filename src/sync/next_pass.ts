import { sleep } from '../common';

const pauseBetweenPasses = 1000;

let calls = 0;
const pausing = new Set<() => void>();

/** For `untilNextPass`: a call that comes while a pass runs is for the next one. */
export const callsForPasses = () => calls;

/** Waits for a second, or until a pass is called for. */
export async function untilNextPass(callsBefore: number): Promise<void> {
  if (calls !== callsBefore) return;
  let endPause = () => {};
  const called = new Promise<void>((resolve) => {
    endPause = resolve;
  });
  pausing.add(endPause);
  await Promise.race([sleep(pauseBetweenPasses), called]);
  pausing.delete(endPause);
}

/** For when the user waits for a device. */
export function beginNextPass(): void {
  calls += 1;
  for (const endPause of pausing) endPause();
}
