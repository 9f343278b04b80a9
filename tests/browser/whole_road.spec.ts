/*
 * Goes through the settings as a user does, and compares each step with what the keyboard itself
 * holds rather than with what the page shows. The first test also compares the state before and
 * after, to find writes that went astray. The second takes another keyboard, which holds travels
 * in another form, and replugs it to see that the page reads back what it wrote.
 */
import { expect, test } from '../support/app_page';
import { MagneticPage } from '../support/magnetic_page';

test.use({ locale: 'zh-CN', viewport: { width: 1280, height: 720 } });

/** The road of a new user, on the smallest screen: every step ends in what the keyboard holds. */
test('a key is remapped, its travel set and the light changed', async ({ app, keyboard, service }) => {
  const page = new MagneticPage(app);
  // Read before the first change, as the measure for what must not have moved.
  const before = await service.control.state(keyboard);
  await page.isDrawn();

  await page.remap('KeyQ', 'A');
  await page.looks('KeyQ', 'changed');

  await page.openTab('磁轴设置');
  await page.select('KeyQ');
  await page.type('按下行程', '1.25');
  // Waits for the travel to reach the keyboard before the tab is left.
  await page.isWritten();

  await app.page.getByRole('button', { name: '灯光设置', exact: true }).click();
  await app.page.getByRole('button', { name: '常亮', exact: true }).click();
  // Asks the service anew at each call, since the write follows the click with some delay. The
  // first number is 1 once 常亮 is on.
  const effect = async () => (await service.control.state(keyboard)).mainLight[0];
  await expect.poll(effect).toBe(1);

  const key = await service.control.key('KeyQ', keyboard);
  expect(key.cells[0]).toEqual([0, 4, 0, 0]);
  // The 1.25 that was typed, in hundredths.
  expect(key.magnetic).toMatchObject({ travel: 125 });

  // Nothing else has moved.
  const after = await service.control.state(keyboard);
  // Collects the places whose content differs. Each read gives new objects, so they are compared
  // as JSON text. One travel was set, so one place may be left: a list such as [place], with
  // length 1.
  const changedPlaces = after.magnetic.flatMap((mode, place) =>
    JSON.stringify(mode) === JSON.stringify(before.magnetic[place]) ? [] : [place],
  );
  expect(changedPlaces).toHaveLength(1);
  expect(after.sideLight).toEqual(before.sideLight);
});

test.describe('a magnetic keyboard of the older chips', () => {
  test.use({ simulate: { id: 1698 } });

  test('is remapped, gets a travel and a light, and shows the same after a replug', async ({
    app,
    keyboard,
    service,
  }) => {
    const page = new MagneticPage(app);
    await page.isDrawn();
    await page.remap('KeyQ', 'A');
    await page.openTab('磁轴设置');
    await app.page.getByRole('radio', { name: '自定义模式' }).click();
    // The mode has to be written before a key gets a travel of its own.
    await page.isWritten();
    await page.select('KeyQ');

    await page.type('按下行程', '1.2');
    await page.isWritten();
    await app.page.getByRole('button', { name: '灯光设置', exact: true }).click();
    await app.page.getByRole('button', { name: '常亮', exact: true }).click();
    await expect.poll(async () => (await service.control.state(keyboard)).mainLight[0]).toBe(1);

    const held = await service.control.key('KeyQ', keyboard);
    expect(held.cells[0]).toEqual([0, 4, 0, 0]);
    // This keyboard holds 11 for a travel of 1.2, where the one above holds 125 for 1.25. After
    // the replug the page has to turn the 11 back into 1.2.
    expect(held.magnetic.travel).toBe(11);

    await service.control.unplug(keyboard);
    // Until the page has noticed the unplugging, untilReady could still be content with the old
    // connection.
    await app.page.waitForFunction(() => !window.appStore.isDeviceConnected);
    await service.control.plugAgain(keyboard);
    await app.untilReady();
    await page.open('键盘设置');
    await page.looks('KeyQ', 'changed');
    const travels = await app.store((store) => store.getCurrentDevice().磁轴.所有按键);
    expect(travels.find(({ 按键 }) => 按键 === 'KeyQ')).toMatchObject({ 行程设置: { 行程按下: 1.2 } });
    // Coming back may only read: the key holds the same as before the replug.
    expect(await service.control.key('KeyQ', keyboard)).toEqual(held);
  });
});
