/** How much of the page's one thread a picture of 104 keys takes, half of them changed. */
import { chromium } from '@playwright/test';
import type { PictureTools } from '../src/figma组件_Keybord_unsafe/gallery/main';
import servePage from '../tests/support/serve_page';
import { measureBusyShare, percent } from './busy_share';

const stopServing = await servePage();
const browser = await chromium.launch({ executablePath: process.env['CHROMIUM'] || '/usr/bin/chromium' });

for (const kind of ['KeyboardSettings', 'LightEffects']) {
  const page = await browser.newPage({ viewport: { width: 1557, height: 830 } });
  await page.goto(`${process.env['PAGE_ADDRESS']}/keyboard_gallery.html?kind=${kind}&model=3376`);
  await page.locator('section svg text').first().waitFor();
  // Writes straight into the store of the gallery, so no click or device takes part in the change.
  await page.evaluate(() => {
    const { appStore } = window as unknown as PictureTools;
    const { configs } = appStore.getCurrentDevice().KB改键设置.所有改键信息[0]!;
    // Runs from 4 to 55, which makes 52 changed keys, half of the 104.
    for (let original = 4; original < 56; original += 1)
      configs.push({ type: 'combo', original, index: 0, skey: 4, key: 5, key2: 0 });
  });
  // Lets the redraw after the changes finish, so that it does not count as work of the sweep.
  await page.waitForTimeout(1000);
  // Made anew for each kind, because the session behind it belongs to one page.
  const busyShare = await measureBusyShare(page);

  const sweeping = await busyShare(async () => {
    for (let step = 0; step < 240; step += 1) {
      // The remainders keep the mouse within x 60 to 1059 and y 100 to 359. At step 59, for
      // example, 1003 % 1000 puts x back to 63.
      await page.mouse.move(60 + ((step * 17) % 1000), 100 + ((step * 5) % 260));
      await page.waitForTimeout(12);
    }
  });
  await page.evaluate(() => {
    const { appStore } = window as unknown as PictureTools;
    appStore.mouseIdleDuration = 10;
  });
  // Gives the page two seconds with the changed idle duration before the resting share is taken.
  await page.waitForTimeout(2000);
  const resting = await busyShare(() => page.waitForTimeout(3000));

  console.log(`  ${kind}, the mouse sweeping over the keys: ${percent(sweeping)} (wanted: below 33 %)`);
  console.log(`  ${kind}, at rest: ${percent(resting)} (wanted: below 3 %)`);
  await page.close();
}
await browser.close();
// servePage may return nothing to stop, hence the optional call.
await stopServing?.();
