import { sleep } from './sleep';

/** When somebody last exchanged something with the device at a path, or asked it for a pause. */
const lastExchanges = new Map<string, number>();

export function beginRest(path: string): void {
  lastExchanges.set(path, performance.now());
}

/** However the exchange ends, the rest begins then. */
export async function beforeRest<Result>(path: string, exchange: () => Promise<Result>): Promise<Result> {
  try {
    return await exchange();
  } finally {
    beginRest(path);
  }
}

/** ms. Browsers let a longer wait end later, together with others, so the end of one is waited for apart. */
const exactWait = 16;

/** Waits until the device has had so many ms of rest. What it had before the call counts. */
export async function letRest(path: string, milliseconds: number): Promise<void> {
  const end = (lastExchanges.get(path) ?? performance.now()) + milliseconds;
  // Timers cut fractions off.
  const left = () => Math.ceil(end - performance.now());
  if (left() > exactWait) await sleep(left() - exactWait);
  if (left() > 0) await sleep(Math.min(left(), exactWait));
}

export function forgetRest(path: string): void {
  lastExchanges.delete(path);
}
