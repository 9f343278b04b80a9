import type { Locator } from '@playwright/test';
import { expect, test } from '../support/app_page';
import { MagneticPage } from '../support/magnetic_page';

test('between an edit and its writing nothing else comes in, by pointer or by keys', async ({ app }) => {
  const { page } = app;
  await page.evaluate(() => {
    const { appStore } = window;
    const button = document.createElement('button');
    button.id = 'editor';
    button.style.cssText = 'position:fixed;inset:0 auto auto 0;z-index:99999';
    button.textContent = 'edit';
    let edits = 0;
    button.onclick = () => {
      edits += 1;
      button.dataset['edits'] = String(edits);
      appStore.getCurrentDevice().按键修改动作 = { type: '改键', keys: ['KeyA'] };
    };
    button.onkeydown = () => button.click();
    document.body.append(button);
    // The overlay may be gone again before anybody can look.
    new MutationObserver(() => {
      if (document.querySelector('[role=progressbar]')) button.dataset['covered'] = '';
    }).observe(document.body, { childList: true, subtree: true });
  });
  const editor = page.locator('#editor');
  // Two presses within one frame: nothing is drawn between them.
  await editor.evaluate((button: HTMLElement) => {
    button.click();
    button.click();
    button.focus();
    button.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }));
  });
  await expect(editor).toHaveAttribute('data-edits', '1');
  await expect(editor).toHaveAttribute('data-covered');

  await app.untilIdle();
  await editor.click();
  await expect(editor).toHaveAttribute('data-edits', '2');
});

test.describe('what is pressed while the window is locked', () => {
  test.use({ locale: 'zh-CN' });

  test('is done in its order when it is free, if it only chooses or leads elsewhere', async ({ app }) => {
    const { page } = app;
    const keys = new MagneticPage(app);
    await keys.openTab('磁轴设置');
    const middleOf = async (control: Locator) => {
      const { x, y, width, height } = (await control.boundingBox())!;
      return [x + width / 2, y + height / 2] as const;
    };
    const places = new Map<string, readonly [number, number]>();
    for (const name of ['KeyS', 'KeyA', 'KeyD']) places.set(name, await middleOf(keys.key(name)));
    for (const name of ['全选', '取消选择', 'RT Stab']) places.set(name, await middleOf(keys.press(name)));
    places.set('自定义按键', await middleOf(keys.tab('自定义按键')));
    /** The lock ends so many ms after the last press, or the page changes then as well. */
    const pressWhileLocked = async (names: string[], { seconds = 0, tab = 1 } = {}) => {
      await page.evaluate(
        ([count, seconds, tab]) => {
          const { appStore } = window;
          appStore.getCurrentDevice().读取设备状态事件 = 'ing_调用中';
          let presses = 0;
          const end = () => {
            appStore.current键盘设置页SubpageIndex = tab;
            appStore.getCurrentDevice().读取设备状态事件 = 'none_调用结束';
          };
          const countPress = () => {
            presses += 1;
            if (presses < count) return;
            window.removeEventListener('pointerup', countPress);
            const { timeOrigin } = performance;
            performance.now = () => Date.now() - timeOrigin + 1000 * seconds;
            setTimeout(end, 50);
          };
          window.addEventListener('pointerup', countPress);
        },
        [names.length, seconds, tab] as const,
      );
      await expect(page.getByRole('progressbar')).toHaveCount(1);
      for (const name of names) await page.mouse.click(...places.get(name)!);
      await app.untilIdle();
      await page.waitForTimeout(200);
      return app.store((store) => store.当前选中按键_多键);
    };

    expect(await pressWhileLocked(['KeyS', 'KeyA', 'KeyS'])).toEqual(['KeyS', 'KeyA']);
    expect(await pressWhileLocked(['全选', '取消选择', 'KeyS', 'RT Stab', 'KeyD'])).toEqual(['KeyS', 'KeyD']);
    await expect(keys.dialog()).toHaveCount(0);
    // Nobody waits for it any more.
    expect(await pressWhileLocked(['取消选择', 'KeyA'], { seconds: 20 })).toEqual(['KeyS', 'KeyD']);
    expect(await pressWhileLocked(['KeyA'], { tab: 0 })).not.toContain('KeyA');
    await keys.openTab('磁轴设置');
    await pressWhileLocked(['KeyA', '自定义按键', 'KeyD']);
    await expect(keys.tab('自定义按键')).toHaveAttribute('aria-selected', 'true');
    expect(await app.store((store) => store.当前选中按键_单键)).toBe('KeyD');
  });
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
