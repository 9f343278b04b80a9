import { AppPage, expect, test } from '../support/app_page';

/** How many keys the page takes for remapped. */
const remapped = (app: AppPage) =>
  app.store(
    (store) => store.getCurrentDevice().KB改键设置.所有改键信息.flatMap(({ configs }) => configs).length,
  );

test('only the page that the user turned to last has the keyboard', async ({ app, keyboard, service }) => {
  const second = new AppPage(await app.page.context().newPage());
  const call = second.page.waitForRequest(/sendMsg/);
  await second.page.goto('/');
  await second.untilReady();
  // The service would take each connection for another caller, and have it wait for the one before.
  expect((await (await call).allHeaders())['referer']).toMatch(/since=\d/);
  expect(await remapped(second)).toBe(0);
  expect(await app.store((store) => store.isDeviceConnected)).toBe(false);

  const third = new AppPage(await app.page.context().newPage());
  await third.page.goto('/');
  await third.untilReady();

  // It had the focus all the time.
  await app.page.mouse.click(5, 5);
  await app.untilReady();
  expect(await remapped(app)).toBe(0);
  expect(await third.store((store) => store.isDeviceConnected)).toBe(false);
  const refused = (await service.control.reports(keyboard)).filter((report) => report.refused);
  expect(refused).toEqual([]);
});

test('a page in another program takes the keyboard, and gives it back when the user returns', async ({
  app,
  browser,
  otherAddress,
}) => {
  const context = await browser.newContext();
  const other = new AppPage(await context.newPage());
  await other.page.goto(otherAddress);
  await other.untilReady();
  await expect.poll(() => app.store((store) => store.isDeviceConnected)).toBe(false);
  // Longer than a broken stream takes to come back: nobody may take turns by himself.
  await app.page.waitForTimeout(2500);
  expect(await other.store((store) => store.isDeviceConnected)).toBe(true);

  await app.page.evaluate(() => dispatchEvent(new Event('focus')));
  await app.untilReady();
  await expect.poll(() => other.store((store) => store.isDeviceConnected)).toBe(false);
  await context.close();
});
