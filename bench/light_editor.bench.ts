/** How much of the page's one thread a stroke over thirty keys of the light editor takes, also with many frames. */
import { chromium } from '@playwright/test';
import type { AppStore } from '../src/store';
import { startDriverService } from '../tests/support/driver_service';
import { serve } from '../tests/support/serve_page';
import { measureBusyShare, percent } from './busy_share';

declare global {
  interface Window {
    appStore: AppStore;
  }
}

const animatedModel = 3251;
const rows = [
  ['KeyQ', 'BracketRight'],
  ['Quote', 'KeyA'],
  ['KeyZ', 'Slash'],
] as const;

const { address, stop: endServing } = await serve('index.html');
/**
 * The service has to be told which origin the page comes from, so the page is served before it
 * starts.
 */
const service = await startDriverService({ simulate: [{ id: animatedModel }], origins: [address] });
const browser = await chromium.launch({
  executablePath: process.env['CHROMIUM'] || '/usr/bin/chromium',
  args: [`--host-resolver-rules=MAP 127.0.0.1:3814 127.0.0.1:${service.port}`],
});
const page = await browser.newPage({ viewport: { width: 1557, height: 830 } });
await page.goto(address);
// The store may not exist yet in the first looks, hence the optional chaining. Being online is not
// enough: the list of devices still being initialised must be empty too.
await page.waitForFunction(
  () => window.appStore?.getCurrentDevice().isOnline && window.appStore.初始化设备列表.length === 0,
  undefined,
  { timeout: 120_000 },
);
// Goes to the editor by setting the page indexes in the store. The wait for KeyQ below tells that
// its keys are drawn.
await page.evaluate(() => {
  window.appStore.currentHomePageIndex = 4;
  window.appStore.current灯光设置页SubpageIndex = 1;
});
await page.locator('[data-key="KeyQ"]').waitFor();
await page.waitForTimeout(1000);
const busyShare = await measureBusyShare(page);

/**
 * A key that is not visible has no box, and the destructuring then throws instead of painting past
 * the keys.
 */
async function middleOf(key: string) {
  const { x, y, width, height } = (await page.locator(`[data-key="${key}"]`).boundingBox())!;
  return [x + width / 2, y + height / 2] as const;
}
/**
 * Six points, two for each row. The middle row is listed from right to left, so the stroke winds
 * down the keyboard without crossing it between rows. They are measured once, so the layout must
 * not move afterwards.
 */
const way = await Promise.all(rows.flat().map(middleOf));

/** As quick as a hand that wants to be done in a second. */
async function stroke(hold: boolean) {
  await page.mouse.move(...way[0]!);
  if (hold) await page.mouse.down();
  // The first point is its own start, so its twelve moves stay in place. Six points with twelve
  // pauses of 12 ms make at least 864 ms for a stroke.
  for (const [place, [x, y]] of way.entries()) {
    const [fromX, fromY] = way[Math.max(0, place - 1)]!;
    for (let step = 1; step <= 12; step += 1) {
      await page.mouse.move(fromX + ((x - fromX) * step) / 12, fromY + ((y - fromY) * step) / 12);
      await page.waitForTimeout(12);
    }
  }
  await page.mouse.up();
}

// Taken before any frame is painted, as the figure to hold the painting shares against.
console.log(`  moving over the keys without painting: ${percent(await busyShare(() => stroke(false)))}`);
for (const [frames, mode] of [
  [1, undefined],
  [100, undefined],
  [100, '自动补帧'],
] as const) {
  // Clears the frames before adding new ones, so the colours of the round before are not counted
  // again.
  await page.evaluate(
    ([count, automaticMode]) => {
      const editor = window.appStore.state_lightCustomizationPage;
      editor.clearAllFrames();
      for (let frame = 0; frame < count; frame += 1) editor.addFrame();
      Object.assign(editor, { automaticMode, isRandomColor: true });
    },
    [frames, mode] as const,
  );
  await page.waitForTimeout(500);
  const share = await busyShare(() => stroke(true));
  // Counts in the frame at currentIndex alone, and a key whose rgb is 0 does not count as painted.
  const painted = await page.evaluate(() => {
    const { totalFrames, currentIndex } = window.appStore.state_lightCustomizationPage;
    return totalFrames[currentIndex]!.allKey.filter(({ rgb }) => rgb > 0).length;
  });
  const form = mode ? 'each into a frame of its own' : 'into one frame';
  console.log(
    `  painting ${painted} keys ${form}, ${frames} frames open: ${percent(share)} (wanted: below 50 %)`,
  );
}
await browser.close();
await service.stop();
await endServing();
