import { sleep } from '../driver_link';

const pauseBetweenPasses = 1000;

let endPause = () => {};

export function untilNextPass(): Promise<void> {
  const isWanted = new Promise<void>((resolve) => {
    endPause = resolve;
  });
  return Promise.race([sleep(pauseBetweenPasses), isWanted]);
}

/** For a device that has just been read: until its first pass the window is locked. */
export function beginNextPass(): void {
  endPause();
}
