/*
 * Runs the program with a pretended WebHID in place of the driver service. The hid fixture cuts
 * the pages off from the service, while the tests still use it directly to read, break and mend
 * the keyboard. What the user would pick in the browser's dialog is set as hid.choice before the
 * button is clicked. From there the tests follow the connection through replugs, reloads,
 * failures, a change of tab and the switch to the service and back.
 */
import { AppPage, test as base, expect } from '../support/app_page';
import type { DriverService, KeyboardState } from '../support/driver_service';
import { MagneticPage } from '../support/magnetic_page';
import { PretendedHid } from '../support/pretended_hid';

/** On Linux every page uses the driver service. */
const userAgent = 'Mozilla/5.0 (Windows NT 10.0; Win64; x64) AppleWebKit/537.36 Chrome/140.0.0.0';

const test = base.extend<{ hid: PretendedHid }>({
  hid: async ({ context, service }, use) => {
    // Both the pretended devices and the route belong to the context and are set before a test
    // opens its page. Every page of this context gets them, and one in a new context gets neither.
    const hid = await PretendedHid.on(context, service);
    await context.route('**/driver.DriverGrpc/**', (route) => route.abort());
    await use(hid);
    await hid.stop();
  },
});
test.use({ simulate: null, locale: 'zh-CN', viewport: { width: 1280, height: 720 }, userAgent });

const addDevice = (app: AppPage) => app.page.getByRole('button', { name: '添加设备' });

/** Gives a key another function and another travel, and the keyboard another light. */
async function change(app: AppPage, { control }: DriverService, path: string): Promise<KeyboardState> {
  const page = new MagneticPage(app);
  await page.isDrawn();
  await page.remap('KeyQ', 'A');
  await page.openTab('磁轴设置');
  await page.select('KeyQ');
  await page.type('按下行程', '1.25');
  await page.isWritten();
  await app.page.getByRole('button', { name: '灯光设置', exact: true }).click();
  await app.page.getByRole('button', { name: '常亮', exact: true }).click();
  // The light is the last change, and the travel was waited for above, so the state read next has
  // them all.
  await expect.poll(async () => (await control.state(path)).mainLight[0]).toBe(1);
  return control.state(path);
}

test('a keyboard that the user picked holds the same as over the driver service, and comes back by itself', async ({
  page,
  hid,
  browser,
  service,
}) => {
  const app = new AppPage(page);
  const keyboard = await hid.plug();
  await page.goto('/');
  // Nothing has been chosen yet, as when the user closes the dialog: the button stays and no
  // device is connected.
  await addDevice(app).click();
  await expect(addDevice(app)).toBeVisible();
  expect(await app.store((store) => store.isDeviceConnected)).toBe(false);

  hid.choice = keyboard;
  await addDevice(app).click();
  await app.untilReady();
  const held = await change(app, service, keyboard);
  await hid.unplug(keyboard);
  await expect(addDevice(app)).toBeVisible();

  const context = await browser.newContext({ userAgent, locale: 'zh-CN', viewport: page.viewportSize() });
  // Runs before the scripts of the page, so the program finds the switch on at its first start and
  // goes to the service.
  await context.addInitScript(() => localStorage.setItem('IOTSwitch', 'true'));
  const other = new AppPage(await context.newPage());
  const servedKeyboard = await service.control.plug({});
  await other.page.goto(page.url());
  await other.untilReady();
  // The same steps on another keyboard, over the other way, must leave the same state in every
  // part.
  expect(held).toEqual(await change(other, service, servedKeyboard));
  await context.close();
  await service.control.unplug(servedKeyboard);

  // The button isn't clicked again: neither the replug nor the reload may need a new choice.
  await hid.plugAgain(keyboard);
  await app.untilReady();
  await page.reload();
  await app.untilReady();
  await new MagneticPage(app).looks('KeyQ', 'changed');
  // Coming back twice has written nothing to the keyboard.
  expect(await service.control.state(keyboard)).toEqual(held);
});

test('what fails is told with a way on, and the next try works', async ({ page, hid, service }) => {
  const app = new AppPage(page);
  const keyboard = await hid.plug();
  await page.goto('/');
  hid.choice = 'refused';
  await addDevice(app).click();
  await expect(page.getByText('浏览器不允许访问设备。')).toHaveCount(1);

  hid.choice = keyboard;
  // The user has picked the keyboard, but it can't be opened. That has a message of its own,
  // unlike the refusal above.
  hid.isHeld = true;
  await addDevice(app).click();
  await expect(page.getByText('无法打开设备。')).toHaveCount(1);
  await expect(page.getByRole('alertdialog')).toHaveCount(0);

  hid.isHeld = false;
  await addDevice(app).click();
  await app.untilReady();
  const keys = new MagneticPage(app);
  await keys.isDrawn();
  // So many refusals outlast any repeats of the write, so the failure has to reach the user, and
  // as one message.
  await service.control.fail({ how: 'refused', times: 1000 }, keyboard);
  await keys.remap('KeyQ', 'A');
  await expect(page.getByText('写入失败')).toHaveCount(1);
  await service.control.heal(keyboard);
  // The same change again, with no new connection in between: the failed write must not have left
  // the page stuck.
  await keys.remap('KeyQ', 'A');
  await keys.looks('KeyQ', 'changed');
});

test('only the tab that the user turned to last has the keyboard', async ({
  page,
  hid,
  context,
  service,
}) => {
  const app = new AppPage(page);
  const keyboard = await hid.plug();
  hid.choice = keyboard;
  await page.goto('/');
  await addDevice(app).click();
  await app.untilReady();

  // A page of the same context needs no choice of its own: it finds the keyboard by itself and
  // takes it from the first.
  const second = new AppPage(await context.newPage());
  await second.page.goto('/');
  await second.untilReady();
  await expect(addDevice(app)).toBeVisible();
  expect(await app.store((store) => store.isDeviceConnected)).toBe(false);
  // A replug belongs to the tab that has the devices.
  await hid.unplug(keyboard);
  await hid.plugAgain(keyboard);
  await second.untilReady();
  expect(await app.store((store) => store.isDeviceConnected)).toBe(false);

  // A replug didn't give the first tab the keyboard, but the user's return does.
  await page.evaluate(() => dispatchEvent(new Event('focus')));
  await app.untilReady();
  expect(await second.store((store) => store.isDeviceConnected)).toBe(false);
  const refused = (await service.control.reports(keyboard)).filter((report) => report.refused);
  expect(refused).toEqual([]);
});

test('a second keyboard becomes the current one, a receiver leads to the driver service, and the user finds back', async ({
  page,
  hid,
  context,
}) => {
  const app = new AppPage(page);
  hid.choice = await hid.plug();
  await page.goto('/');
  await addDevice(app).click();
  await app.untilReady();
  const card = page.locator('.device-card');
  await expect(card).toContainText('Lumo 85');
  // Added while the first keyboard is still connected, and the card changes to it at once.
  hid.choice = await hid.plug({ id: 2117, pid: 0x502d });
  await addDevice(app).click();
  await expect(card).toContainText('Lumo 61');

  // A receiver isn't connected in the browser; the page asks whether to go over to the service
  // instead.
  hid.choice = await hid.plug({ connect: '24g' });
  await addDevice(app).click();
  const question = page.getByRole('alertdialog');
  await expect(question).toContainText('无线模式设备');
  // The service has to be within reach before the answer is clicked, because the page turns to it
  // right then.
  await context.unroute('**/driver.DriverGrpc/**');
  await question.getByRole('button', { name: '切换至 IOT 驱动' }).click();
  // Over the service all three are listed, the receiver among them. Back in the browser, two are
  // left.
  await expect(card.locator('.device-list > *')).toHaveCount(3);
  await app.untilReady();
  expect(await app.store((store) => store.isUseIotSDK)).toBe(true);

  await page.getByRole('button', { name: '更多', exact: true }).click();
  await page.getByRole('button', { name: '关闭IOT驱动' }).click();
  await expect(card.locator('.device-list > *')).toHaveCount(2);
  await app.untilReady();
  await page.reload();
  await app.untilReady();
  // The way back is remembered: after the reload the page is still without the service.
  expect(await app.store((store) => store.isUseIotSDK)).toBe(false);
});
