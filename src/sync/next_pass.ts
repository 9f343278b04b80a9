import { sleep } from '../driver_link';

const pauseBetweenPasses = 1000;

let isWanted = false;
let endPause = () => {};

export async function untilNextPass(): Promise<void> {
  const wanted = new Promise<void>((resolve) => {
    endPause = resolve;
  });
  if (!isWanted) await Promise.race([sleep(pauseBetweenPasses), wanted]);
  isWanted = false;
}

/** For when the window is locked until a pass has been there. */
export function beginNextPass(): void {
  isWanted = true;
  endPause();
}
