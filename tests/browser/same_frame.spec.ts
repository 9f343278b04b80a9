/*
 * Checks that presses arriving faster than the page can draw are all counted, and that a reopened
 * window shows current data. The first two tests send a pair of presses in one browser task and
 * compare the result with the value read before. The last test changes the device in the page's
 * store and looks at a key as soon as the progress bar has gone.
 */
import type { Locator } from '@playwright/test';
import { type AppPage, expect, test } from '../support/app_page';
import { MagneticPage } from '../support/magnetic_page';

test.use({ locale: 'zh-CN' });

/** On a busy computer the browser hands several presses to the page before it draws once. */
const pressTwice = (control: Locator) =>
  control.evaluate((element) => {
    const types = ['pointerdown', 'mousedown', 'pointerup', 'mouseup', 'click'];
    // Both presses are dispatched in one synchronous loop, so no frame can be drawn between them.
    for (const type of [...types, ...types])
      element.dispatchEvent(new PointerEvent(type, { bubbles: true, cancelable: true, detail: 1 }));
  });

const steps = (app: AppPage) => app.store((store) => store.getGunSteps(2).length);

test.describe('of a mouse', () => {
  test.use({ simulate: { id: 9998 } });

  test('each press on a number counts from the one before', async ({ app }) => {
    await app.page.getByRole('tab', { name: '压枪', exact: true }).click();
    await app.page.getByRole('button', { name: '枪支3 ···' }).click();
    await app.page.getByRole('button', { name: '编辑', exact: true }).click();
    const before = await steps(app);
    await pressTwice(app.page.getByRole('button', { name: '+', exact: true }));
    await expect.poll(() => steps(app)).toBe(before + 2);
  });
});

test('a switch and a step of the travel follow each press', async ({ app, keyboard, service }) => {
  const page = new MagneticPage(app);
  const held = async () => (await service.control.key('KeyQ', keyboard)).magnetic;
  await page.openTab('磁轴设置');
  await page.select('KeyQ');
  const { mode, travel } = await held();
  await pressTwice(page.panel.locator('[id="#button_increase"]:visible').first());
  await page.isWritten();
  // One press adds one hundredth of a millimetre. If both counted from the same old value, the sum
  // would be travel + 1.
  expect((await held()).travel).toBe(travel + 2);
  await pressTwice(page.toggle('全程连续快速触发'));
  await page.isWritten();
  // Two presses on a switch cancel each other, so the mode must be the one from the start. A
  // second press that worked from the old value would leave it switched.
  expect((await held()).mode).toBe(mode);
});

test('a window that opens again shows what the device holds by then', async ({ app }) => {
  const page = new MagneticPage(app);
  await page.isDrawn();
  await app.store((store) => (store.getCurrentDevice().读取设备状态事件 = 'ing_调用中'));
  await expect(app.page.getByRole('progressbar')).toBeVisible();
  // The wait ends 200 ms after a full second: begun at 300 ms past one, it lasts 900 ms. The loop
  // and the reading run inside the page, because a round trip to the test would give it time to
  // draw again.
  const look = await page.key('KeyQ').evaluate(async (key) => {
    // By now the pages are drawn with each full second: the next one is far.
    await new Promise((done) => setTimeout(done, 1200 - (performance.now() % 1000)));
    const device = window.appStore.getCurrentDevice();
    const remapped = { type: 'combo', original: 20, index: 0, skey: 0, key: 4, key2: 0 } as const;
    device.KB改键设置.所有改键信息[0]!.configs.push(remapped);
    device.读取设备状态事件 = 'none_调用结束';
    while (document.querySelector('[role=progressbar]')) await new Promise(requestAnimationFrame);
    return key.parentElement!.dataset['look'];
  });
  expect(look).toBe('changed');
});
