/*
 * Loads the page five times with a simulated keyboard and tells how much script comes before the
 * keyboard is visible, when the page first paints, and how long the keyboard stays blocked after
 * its state was read. watchStart looks on inside each page and notes times in window.startFigures.
 * A run waits until ready is set there, and readFigures then joins these with the browser's own
 * timings. The medians are printed, and the first paint is also scaled by slowness to a usual
 * machine.
 */
import { chromium } from '@playwright/test';
import type { AppStore } from '../src/store';
import { startDriverService } from '../tests/support/driver_service';
import { serve } from '../tests/support/serve_page';

declare global {
  interface Window {
    appStore: AppStore;
    startFigures: { keyboardVisible?: number; stateRead?: number; ready?: number };
  }
}

const runs = 5;
/** ms that a usual machine takes to count to a hundred million */
const usualCount = 100;

const { address, stop: endServing } = await serve('index.html');
const service = await startDriverService({ origins: [address] });
const browser = await chromium.launch({
  executablePath: process.env['CHROMIUM'] || '/usr/bin/chromium',
  args: [`--host-resolver-rules=MAP 127.0.0.1:3814 127.0.0.1:${service.port}`],
});

/** Notes in the page when things happen, in ms from the start of loading it. */
function watchStart() {
  const figures = (window.startFigures = {} as Window['startFigures']);
  // Looks every 10 ms, so a noted time can be that much late, or more while the thread is busy.
  const timer = setInterval(() => {
    const store = window.appStore;
    const now = performance.now();
    // The assignment takes effect only while the figure is unset, so later looks keep the first
    // time.
    if (document.querySelector('[data-key]')) figures.keyboardVisible ??= now;
    if (store?.getCurrentDevice().isOnline && store.初始化设备列表.length === 0) figures.stateRead ??= now;
    // The page counts as ready only once the state is read and no progress bar is left. A bar that
    // goes before that does not end the watch.
    if (!figures.stateRead || document.querySelector('[role=progressbar]')) return;
    figures.ready = now;
    clearInterval(timer);
  }, 10);
}

/**
 * Copies before sorting, so the values keep their order. Of five it takes the third.
 */
const median = (values: number[]) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)]!;

// One context for all runs: like a user's, it keeps what the page stored about the keyboard.
const context = await browser.newContext({ viewport: { width: 1557, height: 830 } });
// Runs in each new page before the page's own scripts, so the watch misses nothing of the start.
await context.addInitScript(watchStart);
const results: Record<'script' | 'firstPaint' | 'visible' | 'free', number>[] = [];
for (let run = 0; run < runs; run += 1) {
  const page = await context.newPage();
  await page.goto(address);
  await page.waitForFunction(() => window.startFigures.ready, undefined, { timeout: 120_000 });
  // The function is sent to the page as text, so it may use only what exists there and no name of
  // this module.
  results.push(await page.evaluate(readFigures));
  await page.close();
}

/** In KiB and ms. */
function readFigures() {
  // Where a time is missing, NaN makes the figure visibly void instead of a plausible zero.
  const { keyboardVisible = Number.NaN, stateRead = Number.NaN, ready = Number.NaN } = window.startFigures;
  const loaded = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
  // Counts only scripts that had fully arrived before the keyboard was seen; those loaded later do
  // not delay it. Their size is taken after decompression.
  const scripts = loaded.filter(
    ({ name, responseEnd }) => name.endsWith('.js') && responseEnd < keyboardVisible,
  );
  return {
    script: scripts.reduce((bytes, { decodedBodySize }) => bytes + decodedBodySize, 0) / 1024,
    firstPaint: performance.getEntriesByName('first-contentful-paint')[0]!.startTime,
    visible: keyboardVisible,
    free: ready - stateRead,
  };
}

/** How many times as long as a usual machine this one takes for the same work. */
async function slowness(): Promise<number> {
  const page = await context.newPage();
  const counts = await page.evaluate(() =>
    [1, 2, 3, 4, 5].map(() => {
      const start = performance.now();
      let sum = 0;
      for (let number = 0; number < 1e8; number += 1) sum += number;
      // Returning the time by way of sum keeps the loop's result in use, so the engine has less
      // ground to drop the loop. The sum is not zero, so the time is what comes back.
      return sum && performance.now() - start;
    }),
  );
  // A median count of 200 ms gives 2, and a first paint of 900 ms is then told as 450 ms on a
  // usual machine.
  return median(counts) / usualCount;
}

/**
 * Each figure has its own median, so the printed values need not come from the same run.
 */
const figure = (name: keyof (typeof results)[0]) => Math.round(median(results.map((result) => result[name])));
console.log(`  script before the keyboard is visible: ${figure('script')} KiB`);
const onUsual = Math.round(figure('firstPaint') / (await slowness()));
console.log(`  first paint: ${figure('firstPaint')} ms, about ${onUsual} ms on a usual machine`);
console.log(`  keyboard visible: ${figure('visible')} ms after the start`);
console.log(`  keyboard free for use: ${figure('free')} ms after its state was read`);

await browser.close();
await service.stop();
await endServing();
