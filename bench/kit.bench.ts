/** How much of the page's one thread 150 widgets take that follow the store, as a full key picker does. */
import { chromium } from '@playwright/test';
import servePage from '../tests/support/serve_page';
import { measureBusyShare, percent } from './busy_share';

const stopServing = await servePage();
const browser = await chromium.launch({ executablePath: process.env['CHROMIUM'] || '/usr/bin/chromium' });
const page = await browser.newPage({ viewport: { width: 1557, height: 830 } });
await page.goto(`${process.env['PAGE_ADDRESS']}/gallery.html?section=live_widgets`);

/**
 * The session is opened before the pause, so neither that nor the loading of the page falls into
 * the first share.
 */
const busyShare = await measureBusyShare(page);
await page.waitForTimeout(1000);

const moving = await busyShare(async () => {
  for (let step = 0; step < 240; step += 1) {
    // Moves right in steps of 6 from x 200 to 914 and jumps back at step 120, while y goes through
    // seven heights from 320 to 440.
    await page.mouse.move(200 + (step % 120) * 6, 320 + (step % 7) * 20);
    await page.waitForTimeout(12);
  }
});
// The mouse leaves the swept area first. The long wait after it keeps work left over from the
// sweep out of the resting share.
await page.mouse.move(1500, 20);
await page.waitForTimeout(6000);
const resting = await busyShare(() => page.waitForTimeout(4000));

console.log(
  `  150 live widgets while the mouse moves: ${percent(moving)} of the main thread (wanted: below 33 %)`,
);
console.log(`  150 live widgets at rest: ${percent(resting)} of the main thread (wanted: below 3 %)`);
await browser.close();
await stopServing?.();
