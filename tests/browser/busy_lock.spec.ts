/*
 * Checks what reaches the page while it is busy, and what does not. The first tests make it busy
 * by a real request or by setting the device's state in the store, then send clicks and keys and
 * look at what arrived. The last group does the opposite: a long write to the keyboard's screen
 * leaves the window unlocked, and requests that would lock it have to be turned down with a toast.
 * There the write must still be running at the end, or the checks before it would say nothing.
 */
import { expect, test } from '../support/app_page';
import { KeyPage } from '../support/key_page';
import { beginScreenWrite, isScreenWritten } from '../support/screen_write';

test('between a request that locks the window and its end nothing else comes in, by pointer or by keys', async ({
  app,
}) => {
  const { page } = app;
  // Adds a button above the page whose handler counts its own runs and asks for a reading of the
  // device. The count goes into a data attribute, where the test can read it from outside.
  await page.evaluate(() => {
    const { appStore } = window;
    const button = document.createElement('button');
    button.id = 'asking';
    button.style.cssText = 'position:fixed;inset:0 auto auto 0;z-index:99999';
    button.textContent = 'ask';
    let presses = 0;
    button.onclick = () => {
      presses += 1;
      button.dataset['presses'] = String(presses);
      appStore.读取设备配置();
    };
    // A key event made by script does not press a button by itself, so this handler turns it into
    // a click.
    button.onkeydown = () => button.click();
    document.body.append(button);
    // The overlay may be gone again before anybody can look.
    new MutationObserver(() => {
      // The observer watches child nodes only, so the attribute written here does not call it
      // again.
      if (document.querySelector('[role=progressbar]')) button.dataset['covered'] = '';
    }).observe(document.body, { childList: true, subtree: true });
  });
  const asking = page.locator('#asking');
  // Two presses within one frame: nothing is drawn between them.
  await asking.evaluate((button: HTMLElement) => {
    button.click();
    button.click();
    button.focus();
    button.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }));
  });
  // The number counts runs of the handler: 1 means that the second click and the key were stopped
  // before they got to the button. For that the lock must hold as soon as the first handler
  // returns, because all the events are sent in one script call.
  await expect(asking).toHaveAttribute('data-presses', '1');
  await expect(asking).toHaveAttribute('data-covered');

  await app.untilIdle();
  // The lock has to be lifted again: a click after the reading is counted as the second press.
  await asking.click();
  await expect(asking).toHaveAttribute('data-presses', '2');
});

test('a number that is being typed when the window is locked is typed to its end, and the next one is no part of it', async ({
  app,
}) => {
  const { page } = app;
  await page.evaluate(() => {
    const field = Object.assign(document.createElement('input'), { id: 'field', type: 'text' });
    field.style.cssText = 'position:fixed;inset:0 auto auto 0;z-index:99999';
    document.body.append(field);
  });
  const field = page.locator('#field');
  await field.focus();
  await page.keyboard.type('5');
  // The lock comes between the two digits. The field still has the focus, so the 0 is let through
  // and 5 becomes 50.
  await app.store((store) => (store.getCurrentDevice().读取设备状态事件 = 'ing_调用中'));
  await page.keyboard.type('0');
  // This point lies outside the field, which sits in the upper left corner, so the click ends the
  // typing. The 1 and the 2 that follow must not be added to the 50.
  await page.mouse.click(600, 400);
  await page.keyboard.type('12');
  await expect(field).toHaveValue('50');
});

test('what lies above the busy overlay stays usable', async ({ app }) => {
  const { page } = app;
  await app.store((store) => (store.getCurrentDevice().读取设备状态事件 = 'ing_调用中'));
  await expect(page.getByRole('progressbar')).toBeVisible();
  // The smaller window brings up the warning while the overlay is there.
  await page.setViewportSize({ width: 1200, height: 800 });
  const warning = page.getByRole('alertdialog');
  // Playwright clicks only where the target itself would receive the pointer, so this would time
  // out if the overlay covered the warning.
  await warning.getByRole('button').click();
  await expect(warning).toHaveCount(0);
});

test('a driver service that dies is told of, and the program goes on with what it missed when it is back', async ({
  app,
  keyboard,
  service,
}) => {
  const { page } = app;
  await service.control.breakStreams();
  // The keyboard changes its profile right after the streams are broken. The page has to learn of
  // it once the service is back, which the last line checks in the store.
  await service.control.ownKeys({ profile: 1 }, keyboard);
  await expect(page.getByText('Restarting the IOT driver')).toBeVisible();
  await app.untilIdle();
  await expect(page.getByRole('navigation')).toBeVisible();
  await expect.poll(() => app.store((store) => store.getCurrentDevice().KB改键设置.当前按键层)).toBe(1);
});

test.describe('while an animation goes to the screen of a keyboard', () => {
  test.use({ locale: 'zh-CN', simulate: { id: 2967 } });

  const sentence = '写入中，请稍候...';
  const choose = async (keys: KeyPage, name: string) => {
    await keys.profile.click();
    await keys.app.page.getByRole('option', { name, exact: true }).click();
  };
  /** What would lock the window for all of that time. */
  const asks: Record<string, (keys: KeyPage) => Promise<void>> = {
    'another profile': (keys) => choose(keys, '板载 2'),
    'all that the keyboard holds': (keys) => keys.aside('读取设备配置').click(),
    'its factory state': ({ app: { page } }) => page.getByRole('button', { name: '恢复出厂设置' }).click(),
    async 'a layer for saving'({ app: { page }, profile }) {
      await profile.click();
      await page.locator('.profile-more').first().click();
      await page.locator('.more-menu').getByText('保存').click();
    },
    async 'a layer for saving that got its name before'({ app }) {
      // void drops what the call returns, so nothing of the saving is handed back to the test.
      await app.store((store) => void store.handleSaveConfig('keys', false));
    },
    async 'the colours of its lights'({ app }) {
      await app.store((store) => store.state_lightCustomizationPage.readSeletedCustomizationLayer());
    },
    async 'a calibration'({ app }) {
      await app.store((store) => store.openCalibration());
    },
    async 'another Fn layer'({ app }) {
      await app.store((store) => store.chooseFnLayer(1));
    },
  };

  test('whoever asks for more hears of it, and every page and device can be reached', async ({
    app,
    keyboard,
    service,
  }) => {
    const { page } = app;
    const keys = new KeyPage(app);
    await keys.isDrawn();
    const mouse = await service.control.plug({ id: 9998 });
    const listed = page.locator('.device-list > *');
    await expect(listed).toHaveCount(2);
    // Taken before the write begins, so that the comparison at the end shows whether any of the
    // refused requests changed the keyboard after all.
    const before = await service.control.state(keyboard);
    await beginScreenWrite(app, 20);
    for (const [name, ask] of Object.entries(asks))
      await test.step(name, async () => {
        await ask(keys);
        const toast = page.getByRole('status').filter({ hasText: sentence });
        // The click dismisses the toast, and the next line waits until it is gone. Otherwise the
        // next step could find this one and pass without a toast of its own.
        await toast.click();
        await expect(toast).toHaveCount(0);
        // A refusal must leave nothing behind: no dialog that was opened halfway and no lock.
        await expect(page.getByRole('dialog')).toHaveCount(0);
        expect(await app.store((store) => store.isWindowLocked)).toBe(false);
      });
    await keys.open('Fn层设置');
    await page.getByRole('button', { name: '社区分享', exact: true }).click();
    const sign = page.locator('.work-sign');
    await expect(sign).toBeVisible();
    await page.getByRole('tab', { name: '动画分享' }).click();
    await expect(page.locator('.progress-mask')).toContainText('%');
    // The sign tells of the write on other pages. Here the progress over the list does so, and the
    // two must not show together.
    await expect(sign).toBeHidden();
    // The first entry leads to the page of the mouse, known by its data-button elements, and the
    // last one back to the keyboard.
    await listed.first().click();
    await page.locator('[data-button]').first().waitFor();
    await listed.last().click();
    await keys.isDrawn();

    // If the write had ended earlier, some of the requests above would have met an idle keyboard.
    // This proves that they did not.
    expect(await isScreenWritten(app)).toBe(false);
    const { screen: _, ...others } = await service.control.state(keyboard);
    // screen is left out because the write is changing it. toEqual treats a property that is
    // undefined like one that is absent, so the two objects match without it.
    expect(others).toEqual({ ...before, screen: undefined });
    await service.control.unplug(mouse);
  });
});
