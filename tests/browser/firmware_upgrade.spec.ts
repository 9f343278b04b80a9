import { createFirmwareImage } from '../../src/driver_service/simulated/boot_loader/firmware_image';
import { expect, test } from '../support/app_page';
import { refuseCalls } from '../support/refused_calls';

test.use({ locale: 'zh-CN' });

const model = 2116;
/**
 * An image of 64 * 300 = 19200 bytes for the given model and version, placed at offset 0x5000.
 */
const imageOf = (version: number) => ({
  'firmwareFile.bin': createFirmwareImage({ modelId: model, version }, { offset: 0x5000, length: 64 * 300 }),
});

test('a newer firmware is offered, installed, and repaired after a pulled cable', async ({
  app,
  cloud,
  service,
}) => {
  const { page } = app;
  const check = () => page.getByRole('button', { name: '固件升级' }).click();
  const confirm = async () => {
    const button = page.getByRole('dialog').getByRole('button', { name: '确定', exact: true });
    // The button is shown before it may be used, so its state is awaited before the click.
    await expect(button).toHaveAttribute('aria-disabled', 'false');
    await button.click();
  };
  const openMore = () => page.getByRole('button', { name: '更多', exact: true }).click();
  await openMore();
  await expect(page.getByText('ID2116_V400')).toBeVisible();

  // A network that answers in the server's place has not said that there is nothing newer.
  cloud.answerWith('/get_fw_version', { status: 200, body: '<html>Sign in</html>' });
  await check();
  await expect(page.getByText('网络连接失败')).toBeVisible();
  // Undefined takes the false answer away, and the same check now reports that the firmware is up
  // to date.
  cloud.answerWith('/get_fw_version', undefined);
  await check();
  await expect(page.getByText('当前设备固件为最新, 无需升级')).toBeVisible();

  // The version is written in hex: 0x401 is shown as V401 after the upgrade.
  await cloud.offerFirmware(model, 'v0401', imageOf(0x401));
  await check();
  await expect(page.getByRole('dialog')).toBeFocused();
  for (let press = 0; press < 4; press += 1) {
    await page.keyboard.press('Tab');
    // What lies below would take the keys.
    await expect(page.locator('#app :focus')).toHaveCount(0);
  }
  await confirm();
  await expect(page.getByText('固件升级完成')).toBeVisible();
  await app.untilReady();
  await openMore();
  await expect(page.getByText('ID2116_V401')).toBeVisible();

  await cloud.offerFirmware(model, 'v0402', imageOf(0x402));
  await check();
  await confirm();
  // The pattern wants a first digit other than 0, so '7%' and '42%' match but '0%' doesn't. The
  // cable is pulled only after something has been written.
  await expect(page.getByRole('dialog').getByRole('status')).toContainText(/[1-9]\d?%/);
  // The boot loader has an address of its own, which the page has noted in its list of begun
  // upgrades.
  const path = await page.evaluate(() => {
    const [begun] = JSON.parse(localStorage.getItem('BEGUN_UPGRADES')!);
    return begun.bootLoader.address as string;
  });
  await service.control.unplug(path);
  await expect(page.getByText('固件升级失败')).toBeVisible();
  await service.control.plugAgain(path);

  const id = page.getByRole('textbox');
  // The page fills in the model by itself, so the user only confirms before the repair starts.
  await expect(id).toHaveValue(String(model));
  await page.getByRole('button', { name: '确定' }).click();
  await confirm();
  await expect(page.getByText('固件升级完成').last()).toBeVisible();
  await app.untilReady();
  await openMore();
  await expect(page.getByText('ID2116_V402')).toBeVisible();
});

test('waits until the user may open the boot loader, and tells him how', async ({ app, cloud }) => {
  const { page } = app;
  const command = 'sudo udevadm trigger';
  let mayOpen = false;
  // The function is asked at each call, so changing mayOpen later takes effect at once. A text
  // refuses the call with that reason, undefined lets it pass.
  await refuseCalls(page, (path) =>
    !mayOpen && path.includes('VID_0461&PID_4001') ? `You may not use it:\n${command}` : undefined,
  );
  await cloud.offerFirmware(model, 'v0403', imageOf(0x403));
  await page.getByRole('button', { name: '更多', exact: true }).click();
  await page.getByRole('button', { name: '固件升级' }).click();
  const dialog = page.getByRole('dialog');
  await expect(dialog).toContainText(command);
  await expect(dialog.getByRole('button', { name: '确定' })).toHaveCount(0);
  // Nothing is clicked after this: the open dialog must notice by itself that access is now given.
  mayOpen = true;
  await expect(dialog.getByRole('button', { name: '确定' })).toHaveAttribute('aria-disabled', 'false');
  await dialog.getByRole('button', { name: '取消' }).click();
  await expect(dialog).toHaveCount(0);
});
