/*
 * Plays a user's clicks and typing on the settings pages of a simulated keyboard and checks that
 * the device ends up with the right values. The tests wrap the app in a MagneticPage, open a tab,
 * act on its panel and then read the device back through the service's control. A change reaches
 * the device some time after the click, so these readings are mostly polled rather than taken
 * once. A few tests first change the store inside the page, so that the panel offers fields this
 * model would otherwise lack. The last test looks only at sizes and positions on the page.
 */
import type { Locator } from '@playwright/test';
import { expect, test } from '../support/app_page';
import { MagneticPage } from '../support/magnetic_page';

test.use({ locale: 'zh-CN' });

test('sleep times and the report rate arrive, and what was not touched stays', async ({
  app,
  keyboard,
  service,
}) => {
  const page = new MagneticPage(app);
  const settings = async () => (await service.control.state(keyboard)).settings;
  // The device counts in seconds and the page in whole minutes: 150 s is 2.5 minutes and shows as
  // 2. If merely visiting a field wrote its text back, 150 would become 120 and 1700 would lose
  // its odd seconds, so these values reveal any needless write.
  await service.control.ownKeys({ sleepTimes: [150, 150, 1700, 1700] }, keyboard);
  await page.openTab('其他设置');
  await page.readAgain();
  const field = (name: string) => page.panel.getByLabel(name);
  await expect(field('蓝牙关闭背光时间')).toHaveValue('2');

  // Enters and leaves the first field, then confirms the second one unchanged. Neither may write
  // anything.
  await field('蓝牙关闭背光时间').click();
  await field('蓝牙深度睡眠时间').click();
  await field('蓝牙深度睡眠时间').press('Enter');
  // 5000 minutes is above the limit and is cut to 1080. The device then holds 1080 × 60 = 64800 in
  // the second place, while the Bluetooth time in the first place stays at 150.
  await field('2.4G 关闭背光时间').fill('5000');
  await field('2.4G 关闭背光时间').press('Enter');
  await expect(field('2.4G 关闭背光时间')).toHaveValue('1080');
  await expect.poll(async () => (await settings()).sleepTimes).toEqual([150, 64800, 1700, 1700]);

  await page.panel.getByRole('combobox').click();
  await expect(app.page.locator('.drop-down-list').getByRole('option')).toHaveText(
    [8000, 4000, 2000, 1000, 500, 250, 125].map((rate) => `${rate} Hz`),
  );
  await app.page.getByRole('option', { name: '2000 Hz', exact: true }).click();
  await expect(page.panel.getByRole('combobox')).toHaveText('2000 Hz');
  // The device holds a place in this list, not the rate itself, so 2000 Hz is held as 2.
  const rates = [8000, 4000, 2000, 1000, 500, 250, 125];
  await expect.poll(async () => rates[(await settings()).reportRate]).toBe(2000);
});

test('the click that ends typing counts, and so does what is typed on', async ({
  app,
  keyboard,
  service,
}) => {
  const page = new MagneticPage(app);
  const { mouse, keyboard: keys } = app.page;
  await page.openTab('其他设置');
  await app.untilIdle();
  // Uses the bare mouse because a locator's click waits until nothing covers its target, and would
  // so hide a click lost under a cover. The box is null for an element that is not visible, so the
  // target has to be on the page already.
  async function press(locator: Locator) {
    const { x, y, width, height } = (await locator.boundingBox())!;
    await mouse.move(x + width / 2, y + height / 2);
    await mouse.down();
    // As long as a finger takes, in which the window is locked and covered.
    await app.page.waitForTimeout(100);
    await mouse.up();
  }
  await press(page.panel.getByLabel('2.4G 关闭背光时间'));
  await keys.press('Control+A');
  await keys.type('5');
  // One click has two jobs here: it ends the typing of 5 in the first field and puts the cursor
  // into the second. If the page dropped it while writing, the 7 would land nowhere or in the
  // wrong field.
  await press(page.panel.getByLabel('蓝牙关闭背光时间'));
  await keys.press('Control+A');
  await keys.type('7');
  await keys.press('Enter');
  // The Bluetooth time comes first on the device, although it is typed second here: 7 × 60 = 420,
  // then 5 × 60 = 300.
  const times = async () => (await service.control.state(keyboard)).settings.sleepTimes.slice(0, 2);
  await expect.poll(times).toEqual([420, 300]);

  await press(page.panel.getByLabel('2.4G 关闭背光时间'));
  await keys.press('Control+A');
  await keys.type('6');
  // The same with a list in place of a field: the click must both send 6 × 60 = 360 and open the
  // list, which has to stay open during the write.
  await press(page.panel.getByRole('combobox'));
  await expect(app.page.getByRole('option', { name: '2000 Hz', exact: true })).toBeVisible();
  await expect.poll(times).toEqual([420, 360]);
});

test('what is being typed or chosen for one keyboard is not given to its like that takes its place', async ({
  app,
  keyboard,
  service,
}) => {
  const page = new MagneticPage(app);
  const other = await service.control.plug({});
  const times = async () => (await service.control.state(other)).settings.sleepTimes;
  await service.control.ownKeys({ sleepTimes: [600, 600, 1800, 1800] }, other);
  await app.page.waitForFunction(() => window.appStore.getCurrentDeviceList().length === 2);
  await app.untilReady();
  // Makes sure that the first keyboard is the one shown. Otherwise unplugging it below would not
  // change the page at all.
  expect(await app.store((store) => store.getCurrentDeviceIdAddr())).toContain(keyboard);
  await page.openTab('其他设置');
  const field = page.panel.getByLabel('蓝牙关闭背光时间');
  // No Enter follows, so the 7 is still unconfirmed when its keyboard goes.
  await field.fill('7');
  await service.control.unplug(keyboard);
  await app.page.waitForFunction(() => window.appStore.getCurrentDeviceList().length === 1);
  await app.untilReady();
  // The field now shows the other keyboard's 600 s as 10 minutes. Enter would send a 7 that had
  // been left over.
  await expect(field).toHaveValue('10');
  await app.page.keyboard.press('Enter');
  // A poll would pass at once, since the values are right before any write. Only a fixed wait
  // gives a wrong write the time to arrive.
  await app.page.waitForTimeout(500);
  expect(await times()).toEqual([600, 600, 1800, 1800]);

  // The third keyboard is there to take over, so that the open menu has to close because its own
  // keyboard has gone and not because none is left.
  const third = await service.control.plug({});
  await app.page.waitForFunction(() => window.appStore.getCurrentDeviceList().length === 2);
  await app.untilReady();
  await page.profile.click();
  const profiles = app.page.locator('.dropdown-menu');
  await expect(profiles).toHaveCount(1);
  await service.control.unplug(other);
  await expect(profiles).toHaveCount(0);
  await service.control.unplug(third);
});

test('models with debounce and a low-power mode offer them', async ({ app, keyboard, service }) => {
  const page = new MagneticPage(app);
  await page.isDrawn();
  // Has to come before the tab is opened, so that the panel is built with these properties in
  // place.
  await app.store((store) => {
    Object.assign(store.getCurrentDevice().deviceType.other!, {
      deBounce: 10,
      isSupportLowPowerMode: true,
    });
  });
  await page.openTab('其他设置');
  const track = page.panel.locator('[id="#track"]:visible');
  const { x, y, width, height } = (await track.boundingBox())!;
  // With deBounce at 10, a click at 45 % of the track has to come out as 5.
  await app.page.mouse.click(x + width * 0.45, y + height / 2);
  await expect.poll(async () => (await service.control.state(keyboard)).settings.debounce).toBe(5);

  const isOn = () => app.store((store) => store.getCurrentDevice().其他设置.低功耗模式是否开启);
  const lowPower = page.panel.getByRole('switch');
  await lowPower.click();
  await page.dialog().getByRole('button', { name: '取消' }).last().click();
  await lowPower.click();
  // The dialog that was cancelled must be gone when the next one opens, or there would be two.
  // Both ways out, the button and Escape, have to leave the mode off.
  await expect(page.dialog()).toHaveCount(1);
  await app.page.keyboard.press('Escape');
  expect(await isOn()).toBe(false);
  await lowPower.click();
  await page.dialog().getByRole('button', { name: '确认' }).click();
  await expect(page.dialog()).toHaveCount(0);
  await expect(lowPower).toBeChecked();
});

test('the stabiliser keeps its last value while it is off', async ({ app, keyboard, service }) => {
  const page = new MagneticPage(app);
  const stability = async () => (await service.control.state(keyboard)).settings.rapidTriggerStability;
  await page.openTab('磁轴设置');
  await page.press('RT Stab').click();
  const toggle = page.dialog().getByRole('switch');
  await toggle.click();
  await expect.poll(stability).toBe(1);
  const { x, y, width, height } = (await page.dialog().locator('[id="#track"]:visible').boundingBox())!;
  // Moves the value away from the 1 that switching on gives. Otherwise the last step could not
  // tell a remembered value from the default.
  await app.page.mouse.click(x + width * 0.65, y + height / 2);
  await expect.poll(stability).toBe(3);
  await toggle.click();
  // Off is held as 0 on the device, so the 3 that returns afterwards cannot be read from there and
  // has to be remembered elsewhere.
  await expect.poll(stability).toBe(0);
  await toggle.click();
  await expect.poll(stability).toBe(3);
});

test('a keyboard with keycap themes takes the chosen one', async ({ app, keyboard, service }) => {
  const page = new MagneticPage(app);
  // Only the build of one brand lists such keyboards.
  await app.page.evaluate(() => {
    const { deviceType, sku } = window.appStore.getCurrentDevice();
    deviceType.company = 'MERQUALD';
    sku.skuCount = 3;
    // Themes count from 1, so Meadow, the third, is held as 3. A number outside the list, such as
    // 0, reads as Graphite.
    sku.skuToText = (theme) => ['Graphite', 'Lagoon', 'Meadow'][theme - 1] ?? 'Graphite';
  });
  await page.openTab('其他设置');
  // The report rate is a combobox in the same panel, and the themes come after it.
  const field = page.panel.getByRole('combobox').last();
  await expect(field).toHaveText('Graphite');
  await field.click();
  await app.page.getByRole('option', { name: 'Meadow' }).click();
  await expect(field).toHaveText('Meadow');
  await expect.poll(async () => (await service.control.state(keyboard)).settings.sku).toBe(3);
});

test('in a large window, what opens at a button is as large as the page, and stays there', async ({
  app,
}) => {
  const { page } = app;
  const keys = new MagneticPage(app);
  await page.setViewportSize({ width: 2560, height: 1440 });
  // Rounds to whole pixels, so that fractions of a pixel do not make equal edges differ. The
  // bottom is rounded as a sum, not added up from rounded parts.
  const boxOf = async (element: Locator) => {
    const { x, y, width, height } = (await element.boundingBox())!;
    return {
      left: Math.round(x),
      width: Math.round(width),
      top: Math.round(y),
      bottom: Math.round(y + height),
    };
  };
  await keys.profile.click();
  const button = await boxOf(keys.profile);
  expect(await boxOf(page.locator('.dropdown-menu'))).toMatchObject({
    left: button.left,
    width: button.width,
    top: button.bottom,
  });
  await page.keyboard.press('Escape');

  const mark = page.getByRole('button', { name: '提示' }).first();
  await mark.click();
  const bubble = page.getByRole('tooltip').last();
  const { bottom } = await boxOf(mark);
  // Polled until the bubble has come to rest 15 pixels below its mark, give or take less than 5.
  // With the mark ending at 300, its top has to lie between 310 and 320.
  await expect.poll(async () => Math.abs((await boxOf(bubble)).top - bottom - 15)).toBeLessThan(5);
  expect((await boxOf(bubble)).width).toBe(250);

  await keys.openTab('其他设置');
  const field = keys.panel.getByRole('combobox');
  await field.click();
  const { left, width } = await boxOf(field);
  const list = page.locator('.drop-down-list');
  expect(await boxOf(list)).toMatchObject({ left, width });
  const option = await boxOf(list.getByRole('option').first());
  expect(option.bottom - option.top).toBe(45);
});
