/** Browsers slow the timers of a hidden page to one a second, those of its workers never. */
let worker: Worker | undefined;
const waiting = new Map<number, () => void>();
let lastWait = 0;

export function sleep(milliseconds: number): Promise<void> {
  return new Promise((resolve) => {
    setTimeout(resolve, milliseconds);
    // Whichever comes first: a worker may fail to start.
    if (typeof document !== 'undefined' && document.hidden) waitInWorker(milliseconds, resolve);
  });
}

function waitInWorker(milliseconds: number, resolve: () => void): void {
  worker ??= startWorker();
  lastWait += 1;
  waiting.set(lastWait, resolve);
  worker.postMessage({ wait: lastWait, milliseconds });
}

function startWorker(): Worker {
  const started = new Worker(new URL('./timer_worker.ts', import.meta.url), { type: 'module' });
  started.onmessage = ({ data: wait }: MessageEvent<number>) => {
    waiting.get(wait)?.();
    waiting.delete(wait);
  };
  return started;
}
