/*
 * Checks the key test of the magnetic tab, in which live travel moves pictures and pressed keys
 * are listed. `service.control` plays the hardware: it presses keys, plugs keyboards in and out
 * and tells whether a keyboard is reporting travel, while the page is driven through
 * `MagneticPage`. Reporting has to be switched on before a press can show, and has to stop when
 * the user leaves the tab or changes to another keyboard.
 */
import { type AppPage, expect, test } from '../support/app_page';
import { MagneticPage } from '../support/magnetic_page';

test.use({ locale: 'zh-CN' });

async function openKeyTest(app: AppPage): Promise<MagneticPage> {
  const page = new MagneticPage(app);
  await page.openTab('磁轴设置');
  await page.openSideTab('模拟测试');
  return page;
}

test('the pictures follow a key that moves on the keyboard', async ({ app, keyboard, service }) => {
  const page = await openKeyTest(app);
  // The answer comes from the keyboard's side, not from the switch on the page, so it shows that
  // the command really arrived.
  const reports = async () => (await service.control.state(keyboard)).reportsTravel;
  await page.toggle('行程测试').click();
  await expect.poll(reports).toBe(true);

  const fill = page.panel.locator('.key-test-pictures [id="#fill"]');
  // The full bar is 172 high and stands for a travel of 3.3. A press of 1.65 gives 86, or 0.5,
  // while a press of 4 goes past the end and stays at 1.
  const depth = async () => Number(await fill.getAttribute('height')) / 172;
  await service.control.press('KeyA', 1.65, keyboard);
  await expect.poll(depth).toBeCloseTo(0.5);
  await service.control.press('KeyA', 4, keyboard);
  await expect.poll(depth).toBeCloseTo(1);
  await service.control.press('KeyA', 0, keyboard);
  await expect.poll(depth).toBe(0);

  await page.tab('自定义按键').click();
  await expect.poll(reports).toBe(false);
});

test('live travel is drawn in every frame, and nothing else is', async ({ app }) => {
  const page = await openKeyTest(app);
  await page.toggle('行程测试').click();
  await app.page.waitForTimeout(1500);
  const drawn = await app.page.evaluate(async () => {
    const { 磁轴 } = window.appStore.getCurrentDevice();
    const pictures = document.querySelector('.key-test-pictures')!;
    const fill = [...pictures.querySelectorAll('[id="#fill"]')].at(-1)!;
    const frame = () => new Promise(requestAnimationFrame);
    let elsewhere = 0;
    // Changes outside the pictures are counted, so a redraw of other parts of the page during live
    // travel makes the test fail.
    new MutationObserver((changes) => {
      elsewhere += changes.filter(({ target }) => !pictures.contains(target)).length;
    }).observe(document.body, { subtree: true, childList: true, attributes: true, characterData: true });

    let followed = 0;
    await frame();
    for (let count = 1; count <= 60; count += 1) {
      // Values run from 0.05 to 3, below the 3.3 at which the bar is full, so every step has its
      // own height. For count 30 the travel is 1.5 and the height about 78.18.
      磁轴.模拟测试数值 = count / 20;
      await frame();
      if (Math.abs(Number(fill.getAttribute('height')) - (172 * count) / 20 / 3.3) < 0.01) followed += 1;
    }
    return { followed, elsewhere };
  });
  expect(drawn).toEqual({ followed: 60, elsewhere: 0 });
});

test('live travel ends on its own keyboard when another one becomes current', async ({
  app,
  keyboard,
  service,
}) => {
  const page = await openKeyTest(app);
  const reports = async () => (await service.control.state(keyboard)).reportsTravel;
  await page.toggle('行程测试').click();
  await expect.poll(reports).toBe(true);
  const other = await service.control.plug({});
  await app.page.waitForFunction(() => window.appStore.getCurrentDeviceList().length === 2);
  await app.untilReady();
  await app.store((store, path) => {
    // The store's key for a device ends with the path that `plug` returned, which is how the new
    // keyboard is found among the two.
    const key = Object.keys(store.deviceDic).find((name) => name.endsWith(path!))!;
    return store.handleSwitchDevice(key);
  }, other);
  await expect.poll(reports).toBe(false);
  await service.control.unplug(other);
});

test('keys are shown while they are held, and after', async ({ app }) => {
  const page = await openKeyTest(app);
  const { keyboard } = app.page;
  const [held, history] = [0, 1].map((box) =>
    page.panel.locator('.key-test-keys').nth(box).getByRole('button'),
  );
  await page.toggle('按键测试').click();
  // The page listens from its next frame on, which a busy machine draws later than the first key comes.
  await expect(page.toggle('按键测试')).toBeChecked();
  for (const key of ['q', 'w', 'Enter', 'F5']) await keyboard.down(key);
  // Pressing F5 again without a release acts like a key that repeats, and must add no second
  // entry.
  await keyboard.down('F5');
  // The held list has room for three keys, so Q drops out although it is still down; the history
  // keeps all four.
  await expect(held!).toHaveText(['W', 'Enter', 'F5']);
  await expect(history!).toHaveText(['Q', 'W', 'Enter', 'F5']);
  await keyboard.up('q');
  await keyboard.up('w');
  await expect(held!).toHaveText(['Enter', 'F5']);

  // The input stands outside the app's own elements. What is typed there must reach it, and must
  // not be added to the history.
  await app.page.evaluate(() => document.body.append(document.createElement('input')));
  await app.page.locator('body > input').pressSequentially('abc');
  await expect(app.page.locator('body > input')).toHaveValue('abc');
  await expect(history!).toHaveCount(4);
  await page.toggle('按键测试').click();
  await expect(history!).toHaveCount(0);
});

test.describe('a keyboard whose switches cannot be exchanged', () => {
  test.use({ simulate: { id: 3514 } });

  test('has no tab for them, and restores no keys from the key test', async ({ app }) => {
    const page = new MagneticPage(app);
    const canRestore = (isAble: boolean) =>
      expect(page.aside('恢复按键')).toHaveAttribute('aria-disabled', String(!isAble));
    await page.openTab('磁轴设置');
    await expect(page.tab('轴体设置')).toHaveCount(0);
    await page.select('KeyA');
    await canRestore(true);
    await page.openSideTab('模拟测试');
    await page.select('KeyA');
    // The same key could be restored on the tab before, so it is the key test that forbids it and
    // not the selection.
    await canRestore(false);
  });
});
