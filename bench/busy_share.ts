import type { CDPSession, Page } from '@playwright/test';

/** Tells which part of the page's one thread is at work while something runs. */
export async function measureBusyShare(page: Page) {
  const session = await page.context().newCDPSession(page);
  await session.send('Performance.enable');
  return async (run: () => Promise<unknown>) => {
    const before = [await threadSeconds(session), performance.now() / 1000] as const;
    await run();
    const after = [await threadSeconds(session), performance.now() / 1000] as const;
    return (after[0] - before[0]) / (after[1] - before[1]);
  };
}

/** The thread's own working time, so that a busy machine does not count as a slow page. */
async function threadSeconds(session: CDPSession) {
  const { metrics } = await session.send('Performance.getMetrics');
  return metrics.find(({ name }) => name === 'ThreadTime')!.value;
}

export const percent = (share: number) => `${(share * 100).toFixed(1)} %`;
