import { EventSubject, sleep } from '../common';

const pauseBetweenPasses = 1000;

let calls = 0;
export const passCalls = new EventSubject<void>();

/** For `untilNextPass`: a call that comes while a pass runs is for the next one. */
export const callsForPasses = () => calls;

/** Waits for a second, or until a pass is called for. */
export async function untilNextPass(callsBefore: number): Promise<void> {
  if (calls !== callsBefore) return;
  let endPause = () => {};
  const called = new Promise<void>((resolve) => {
    endPause = resolve;
  });
  passCalls.subscribe(endPause);
  await Promise.race([sleep(pauseBetweenPasses), called]);
  passCalls.unsubscribe(endPause);
}

/** For when the user waits for a device. */
export function beginNextPass(): void {
  calls += 1;
  passCalls.next();
}
