import { expect, test } from '../support/app_page';

test('between a request that locks the window and its end nothing else comes in, by pointer or by keys', async ({
  app,
}) => {
  const { page } = app;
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
    button.onkeydown = () => button.click();
    document.body.append(button);
    // The overlay may be gone again before anybody can look.
    new MutationObserver(() => {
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
  await expect(asking).toHaveAttribute('data-presses', '1');
  await expect(asking).toHaveAttribute('data-covered');

  await app.untilIdle();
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
  await app.store((store) => (store.getCurrentDevice().读取设备状态事件 = 'ing_调用中'));
  await page.keyboard.type('0');
  await page.mouse.click(600, 400);
  await page.keyboard.type('12');
  await expect(field).toHaveValue('50');
});

test('what lies above the busy overlay stays usable', async ({ app }) => {
  const { page } = app;
  await app.store((store) => (store.getCurrentDevice().读取设备状态事件 = 'ing_调用中'));
  await expect(page.getByRole('progressbar')).toBeVisible();
  await page.setViewportSize({ width: 1200, height: 800 });
  const warning = page.getByRole('alertdialog');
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
  await service.control.ownKeys({ profile: 1 }, keyboard);
  await expect(page.getByText('Restarting the IOT driver')).toBeVisible();
  await app.untilIdle();
  await expect(page.getByRole('navigation')).toBeVisible();
  await expect.poll(() => app.store((store) => store.getCurrentDevice().KB改键设置.当前按键层)).toBe(1);
});
