import { sleep } from '../common';

/** When somebody last exchanged something with the device at a path, or asked it for a pause. */
const lastExchanges = new Map<string, number>();

let lastReading = 0;
/** ms. The smallest step in which this browser's clock was seen to go on: some blur it on purpose. */
let clockStep = 100;

function now(): number {
  const time = Date.now();
  if (time > lastReading) clockStep = Math.min(clockStep, time - lastReading);
  lastReading = time;
  return time;
}

export function beginRest(path: string): void {
  lastExchanges.set(path, now());
}

/**
 * However the exchange ends, the rest begins then. Who learns that it has begun earlier says so meanwhile
 * (`beginRestAt`).
 */
export async function beforeRest<Result>(path: string, exchange: () => Promise<Result>): Promise<Result> {
  const last = lastExchanges.get(path);
  try {
    return await exchange();
  } finally {
    if (lastExchanges.get(path) === last) beginRest(path);
  }
}

/** A time before the call, or one to come, was told by another clock. */
export function beginRestAt(path: string, time: number, calledAt: number): void {
  if (time >= calledAt && time <= now()) lastExchanges.set(path, time);
}

/** ms. Browsers let longer waits end later, together with others. */
const exactWait = 16;

/** Waits until the device has had so many ms of rest. What it had before the call counts. */
export async function letRest(path: string, milliseconds: number): Promise<void> {
  const time = now();
  const rested = time - (lastExchanges.get(path) ?? time) - clockStep;
  // A clock that was set back must hold nobody up.
  for (let left = milliseconds - Math.max(0, rested); left > 0; left -= exactWait)
    await sleep(Math.min(left, exactWait));
}

export function forgetRest(path: string): void {
  lastExchanges.delete(path);
}
