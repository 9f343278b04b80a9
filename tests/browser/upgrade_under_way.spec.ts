/*
 * Starts firmware upgrades on a simulated keyboard and disturbs each in its own way: by slow
 * timers, a second page, a reload, or a page in another browser context. beginUpgrade only sets
 * the upgrade off and returns, so the tests poll the progress to act in the middle of it and read
 * the version, 0x401, to know that it has succeeded.
 */
import { createFirmwareImage } from '../../src/driver_service/simulated/boot_loader/firmware_image';
import { AppPage, expect, test } from '../support/app_page';

/** Begins an upgrade with as many pages, as the upgrade page does. */
async function beginUpgrade(app: AppPage, version: number, pages: number) {
  // Each page has 64 bytes, so 200 pages make 12800. The number of pages sets how long the upgrade
  // lasts, and with it the time a test has to step in.
  const image = createFirmwareImage({ modelId: 2116, version }, { offset: 0x5000, length: 64 * pages });
  await app.store(
    (store, file) => {
      const { 设备升级 } = store.getCurrentDevice();
      // The bytes enter the page as a plain array and become a Uint8Array again here. The list is
      // filled before the event is set, so that whatever answers the event finds the file.
      设备升级.需要升级的列表 = [{ method: 'usb', file: Uint8Array.from(file) }];
      设备升级.升级事件 = 'start_开始调用';
    },
    [...image],
  );
}
/**
 * The comparison is strict: with 0, any progress at all is enough.
 */
const untilUnderWay = (app: AppPage, progress = 0.1) =>
  expect
    .poll(() => app.store((store) => store.getCurrentDevice().设备升级.state.progress))
    .toBeGreaterThan(progress);
const version = (app: AppPage) => app.store((store) => store.getCurrentDevice().deviceType.version?.usb);

test('an upgrade keeps its pace while the page is hidden', async ({ app }) => {
  await app.page.evaluate(() => {
    Object.defineProperty(document, 'hidden', { value: true });
    // The real function is kept before it is replaced, or the new one would call itself without
    // end. A timer of 0 ms now takes 1000.
    const { setTimeout } = window;
    Object.assign(window, {
      setTimeout: (act: () => void, time = 0) => setTimeout(act, Math.max(time, 1000)),
    });
  });
  // At a page a second it would take ten minutes.
  await beginUpgrade(app, 0x401, 600);
  await expect.poll(() => version(app)).toBe(0x401);
});

test('the page asks before it ends in the middle, and another one gets the keyboard afterwards', async ({
  app,
  keyboard,
  service,
}) => {
  // dispatchEvent returns false once a listener has called preventDefault, which is how a page has
  // the browser ask. So true means that it would close without a question.
  const endsUnasked = () =>
    app.page.evaluate(() => window.dispatchEvent(new Event('beforeunload', { cancelable: true })));
  expect(await endsUnasked()).toBe(true);
  await beginUpgrade(app, 0x401, 200);
  await untilUnderWay(app);
  expect(await endsUnasked()).toBe(false);
  const second = new AppPage(await app.page.context().newPage());
  await second.page.goto('/');
  // The second page was opened during the upgrade, and what it reads once it is ready is already
  // the new version.
  await second.untilReady();
  expect(await version(second)).toBe(0x401);
  expect((await service.control.reports(keyboard)).filter(({ refused }) => refused)).toEqual([]);
});

test('a page that ends before the boot loader has come knows afterwards which device it was', async ({
  app,
  service,
}) => {
  await beginUpgrade(app, 0x401, 200);
  // localStorage outlasts the reload. Reloading before the entry is there would leave the page
  // nothing to know the device by.
  await app.page.waitForFunction(() => localStorage.getItem('BEGUN_UPGRADES'));
  await app.page.reload();
  // The same model id that beginUpgrade put into the image.
  await expect(app.page.getByRole('textbox')).toHaveValue('2116');
  // Other tests have the same service.
  await service.control.unplug(
    await app.store((store) => String(store.getCurrentDevice().deviceType.devAddr)),
  );
});

test('a page in another program does not break the upgrade off', async ({ app, browser, otherAddress }) => {
  await beginUpgrade(app, 0x401, 1000);
  await untilUnderWay(app, 0);
  const context = await browser.newContext();
  const other = await context.newPage();
  // Waited for from before the page opens, so that a quick answer isn't missed. Only after it has
  // the other page really asked for the devices.
  const takesDevices = other.waitForResponse(/watchDevList/);
  await other.goto(otherAddress);
  await takesDevices;
  await untilUnderWay(app, 0);
  await expect.poll(() => version(app)).toBe(0x401);
  await context.close();
});
