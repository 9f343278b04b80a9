/*
 * Covers devices that the page finds but can't use normally: one that may not be opened, one that
 * isn't served, a missing package and a keyboard in its boot loader. Devices are plugged in and
 * out through the service's control, and refusals are made by intercepting the page's calls. The
 * page has to follow such changes by itself, mostly without being loaded again.
 */
import { expect, test } from '../support/app_page';
import { refuseCalls } from '../support/refused_calls';

test.describe('a keyboard that the user may not open', () => {
  // Nothing is attached at the start, so the found device is the one that the test plugs in. The
  // clipboard permissions are needed to read back what was copied.
  test.use({ simulate: null, locale: 'en-US', permissions: ['clipboard-read', 'clipboard-write'] });

  test('is explained with commands to copy, and appears with the right to it', async ({ app, service }) => {
    const path = await service.control.plug({ closed: true });
    const found = app.page.locator('.found-device');
    await expect(found).toContainText('3151:5030');
    await found.getByRole('button', { name: 'Copy commands' }).click();
    await expect(found.getByRole('button')).toHaveText('Copied');
    const copied = await app.page.evaluate(() => navigator.clipboard.readText());
    // Only the first word of each line is compared, which fixes the number and order of the
    // commands but not their details.
    expect(copied.split('\n').map((line) => line.split(' ')[0])).toEqual(['echo', 'sudo', 'sudo']);
    await service.control.unplug(path);
    await expect(found).toHaveCount(0);
  });

  test('does not hide that another one is not served', async ({ app, service }) => {
    const path = await service.control.plug({ id: 64321 });
    await expect(app.page.locator('.found-device')).toContainText('does not serve it yet');
    await service.control.unplug(path);
  });
});

test('beside a simulated keyboard stands how to get the package that real ones need', async ({ app }) => {
  const { page } = app;
  let isMissing = true;
  // The flag is read at each call. As long as it is set, every call asked about is refused with
  // this text.
  await refuseCalls(page, () => (isMissing ? 'The package is missing:\nsudo apt install it' : undefined));
  await page.reload();
  const notice = page.locator('.device-card').getByText('libusb');
  await expect(notice).toBeVisible();
  await expect(page.locator('.device-card')).toContainText('sudo apt install it');
  // The page isn't loaded again here, so the notice must go by itself once calls are let through.
  isMissing = false;
  await expect(notice).toHaveCount(0);
});

test('beside a keyboard in its boot loader the other one stays usable', async ({
  app,
  service,
  keyboard,
}) => {
  // Plugged in before the page is loaded again, so that the page meets both devices at its start
  // and has to choose the usable one.
  const broken = await service.control.plug({ boot: true });
  await app.page.reload();
  await app.untilReady();
  const currentPath = () => app.store((store) => store.getCurrentDevice().deviceType.devAddr);
  await expect.poll(currentPath).toBe(keyboard);

  await expect.poll(() => app.store((store) => store.getCurrentDeviceList().length)).toBe(2);
  await app.store((store, path) => {
    // The keys of the dictionary end with the path of the device, so the suffix finds the right
    // entry.
    const key = Object.keys(store.deviceDic).find((name) => name.endsWith(path!))!;
    return store.handleSwitchDevice(key);
  }, broken);
  // From the view of the broken keyboard the way back must lead to the working one, with its menu.
  await app.page.getByRole('button', { name: 'Back' }).click();
  await expect.poll(currentPath).toBe(keyboard);
  await expect(app.page.getByRole('navigation')).toBeVisible();
  await service.control.unplug(broken);
});
