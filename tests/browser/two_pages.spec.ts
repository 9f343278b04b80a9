import { AppPage, expect, test } from '../support/app_page';

/** How many keys the page takes for remapped. */
const remapped = (app: AppPage) =>
  app.store(
    (store) => store.getCurrentDevice().KB改键设置.所有改键信息.flatMap(({ configs }) => configs).length,
  );

test('only the page that the user turned to last has the keyboard', async ({ app, keyboard, service }) => {
  const second = new AppPage(await app.page.context().newPage());
  await second.page.goto('/');
  await second.untilReady();
  expect(await remapped(second)).toBe(0);
  expect(await app.store((store) => store.isDeviceConnected)).toBe(false);

  const third = new AppPage(await app.page.context().newPage());
  await third.page.goto('/');
  await third.untilReady();

  await app.page.evaluate(() => dispatchEvent(new Event('focus')));
  await app.untilReady();
  expect(await remapped(app)).toBe(0);
  expect(await third.store((store) => store.isDeviceConnected)).toBe(false);
  const refused = (await service.control.reports(keyboard)).filter((report) => report.refused);
  expect(refused).toEqual([]);
});
