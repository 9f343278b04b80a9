/*
 * Opens a minimised settings page, waits until its script interface is there, sets the zoom
 * through it and closes the page again.
 */
import { setTimeout as pause } from 'node:timers/promises';
import type { DebuggingPipe } from './debugging_pipe';

/** Only the browser's own settings page can change the zoom while it runs: it is opened out of sight. */
export async function setDefaultZoom(pipe: DebuggingPipe, factor: number): Promise<void> {
  const { targetId } = await pipe.call<{ targetId: string }>('Target.createTarget', {
    url: 'chrome://settings',
    newWindow: true,
    background: true,
    windowState: 'minimized',
  });
  // From here on there is a page to close, also when a step fails.
  try {
    const { sessionId } = await pipe.call<{ sessionId: string }>('Target.attachToTarget', {
      targetId,
      flatten: true,
    });
    const run = (expression: string) =>
      pipe.call<{ result: { value?: unknown } }>(
        'Runtime.evaluate',
        { expression, awaitPromise: true, returnByValue: true },
        sessionId,
      );
    const giveUp = performance.now() + longestWait;
    // Attaching may succeed before the page has its interface, so this asks every 50 ms.
    while (!(await run('!!globalThis.chrome?.settingsPrivate')).result.value) {
      if (performance.now() > giveUp) throw new Error('The browser shows no settings');
      await pause(50);
    }
    // `Number` lets nothing but a numeral into the code that runs there.
    await run(`new Promise((done) => chrome.settingsPrivate.setDefaultZoom(${Number(factor)}, done))`);
  } finally {
    await pipe.call('Target.closeTarget', { targetId });
  }
}

const longestWait = 20_000;
