/*
 * Covers what a user meets before a keyboard is there or when the driver service can't be used,
 * along with the warning for small windows and the short messages. No keyboard is simulated at the
 * start, so tests that need one plug it in and unplug it again at their end. Tests of a service
 * that is absent or refuses answer its calls through a route, then remove the route and expect the
 * open page to recover without a reload.
 */
import { expect, test } from '../support/app_page';

test.use({ simulate: null });

test('the search ends as soon as a keyboard is there', async ({ app, service }) => {
  const { page } = app;
  await expect(page.getByText('Searching for devices')).toBeVisible();
  const keyboard = await service.control.plug();
  await expect(page.getByRole('navigation')).toBeVisible();
  await service.control.unplug(keyboard);
  await expect(page.getByText('Searching for devices')).toBeVisible();
});

test('the install guide is left by its keys and hands over to the download', async ({ app }) => {
  const { page } = app;
  const guide = page.getByRole('dialog').filter({ hasText: 'How to install' });
  // Found by its name and the guide by its text, so the two dialogs can be told apart as one gives
  // way to the other.
  const download = page.getByRole('dialog', { name: 'Download IOT Driver' });
  const openGuide = () => app.store((store) => (store.showInstallIotGuide = true));

  await openGuide();
  // On the first step there is nothing to go back to, so the guide has to stay at 1/7.
  await page.keyboard.press('ArrowLeft');
  await expect(guide).toContainText('1/7');
  // Six presses lead from 1/7 to 7/7; the other two must not run past the end or close the guide.
  for (let press = 0; press < 8; press += 1) await page.keyboard.press('ArrowRight');
  await expect(guide).toContainText('7/7');
  // Enter on the last step closes the guide and opens the download, whose button is clicked next.
  await page.keyboard.press('Enter');
  await expect(guide).toHaveCount(0);
  await download.getByRole('button', { name: '×' }).click();
  await expect(download).toHaveCount(0);

  await openGuide();
  // The guide opens where it was left, at 7/7. Escape then closes it without leading to the
  // download, unlike Enter from the same step.
  await expect(guide).toContainText('7/7');
  await page.keyboard.press('Escape');
  await expect(guide).toHaveCount(0);
  await expect(download).toHaveCount(0);
});

test('a driver service that is installed while the page is open is found without reloading it', async ({
  page,
  service,
}) => {
  // The route has to be in place before the page opens, which is why the test takes the bare page
  // and opens it itself. Aborted calls look to the page as if no service were running.
  await page.route('**/driver.DriverGrpc/**', (route) => route.abort());
  await page.goto('/');
  await expect(page.getByText('How to install')).toBeVisible();
  // From here the calls get through. Nothing reloads the page, so it has to try again by itself.
  await page.unroute('**/driver.DriverGrpc/**');
  await expect(page.getByText('How to install')).toHaveCount(0);
  const keyboard = await service.control.plug();
  await expect(page.getByRole('navigation')).toBeVisible();
  await service.control.unplug(keyboard);
});

// Makes one test for each answer. Both statuses come from a service that is there, so the page
// must tell them apart from one that isn't installed.
for (const { who, status, text } of [
  {
    who: 'who shares the computer with the user of the devices',
    status: 403,
    text: 'in use by another user of this computer',
  },
  { who: 'whose program has ended under its page', status: 412, text: 'This app has ended' },
])
  test(`${who} is told so, and let in afterwards`, async ({ page, service, baseURL }) => {
    // Without this header the browser would keep the answer to a cross-origin call from the page,
    // which then couldn't tell a 403 or 412 from a failed connection.
    const headers = { 'Access-Control-Allow-Origin': baseURL! };
    await page.route('**/driver.DriverGrpc/**', (route) => route.fulfill({ status, headers }));
    await page.goto('/');
    const sentence = page.getByText(text);
    await expect(sentence).toBeVisible();
    await page.getByRole('button', { name: 'Check for IOT Updates' }).click();
    // One sentence stands on the page already, and the click adds a second one as its answer.
    await expect(sentence).toHaveCount(2);
    await expect(page.getByText('How to install')).toHaveCount(0);
    await page.unroute('**/driver.DriverGrpc/**');
    const keyboard = await service.control.plug();
    await expect(page.getByRole('navigation')).toBeVisible();
    await service.control.unplug(keyboard);
  });

test('a window that is too small is covered until it grows or the user goes on', async ({ app }) => {
  const { page } = app;
  const warning = page.getByRole('alertdialog');
  await page.setViewportSize({ width: 1200, height: 800 });
  await expect(warning).toContainText('1200 × 800 px');
  // Going on holds for the window as it is: shrinking it from 1200 to 1100 brings the warning
  // back, this time without a button, so that only a larger window helps.
  await warning.getByRole('button').click();
  await expect(warning).toHaveCount(0);
  await page.setViewportSize({ width: 1100, height: 800 });
  await expect(warning).toBeVisible();
  await expect(warning.getByRole('button')).toHaveCount(0);
  // Lower than the 800 before, yet wide enough: the warning goes by itself.
  await page.setViewportSize({ width: 1280, height: 720 });
  await expect(warning).toHaveCount(0);
});

test('equal messages never stand twice on the screen, and a click closes one', async ({ app }) => {
  const { page } = app;
  const check = page.getByRole('button', { name: 'Check for IOT Updates' });
  const toast = page.getByText('The IOT driver is up to date');
  await check.click();
  // The second click comes while the first message may still be on the screen, and must not add
  // another.
  await check.click();
  await expect(toast).toHaveCount(1);
  await toast.click();
  await expect(toast).toHaveCount(0);
});

test.describe('on Windows', () => {
  // The page tells the system by the user agent, and on Windows it offers to reach devices through
  // the browser itself.
  test.use({ userAgent: 'Mozilla/5.0 (Windows NT 10.0; Win64; x64) AppleWebKit/537.36 Chrome/140.0.0.0' });

  test('the user chooses between the browser and the driver service', async ({ app, service }) => {
    const { page } = app;
    await expect(page.getByRole('button', { name: 'Add Device' })).toBeVisible();
    // Set directly in the store, as no wireless device is at hand; the question opens on it. "Not
    // Now" leaves the page with the browser, so that the service can be enabled by hand below.
    await app.store((store) => (store.isConnectingWirelessDevicesInWebHidMode = true));
    const question = page.getByRole('alertdialog');
    await question.getByRole('button', { name: 'Not Now' }).click();
    await expect(question).toHaveCount(0);

    await page.getByRole('button', { name: 'Advanced Options' }).click();
    await page.getByRole('button', { name: 'Enable IOT Driver' }).click();
    await expect(page.getByText('Searching for devices')).toBeVisible();
    await expect(page.getByRole('button', { name: 'Add Device' })).toHaveCount(0);
    const keyboard = await service.control.plug();
    await expect(page.getByRole('navigation')).toBeVisible();
    await service.control.unplug(keyboard);
  });
});
