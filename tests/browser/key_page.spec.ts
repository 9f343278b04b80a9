/*
 * Drives the key binding page in a browser and checks three things: what it draws, what its store
 * holds and which binding records come out. A test first attaches a keyboard model by number,
 * since the tabs, keys and panels depend on it, and then clicks or types through the `keys` helper
 * or plain `page` locators. `app.store` runs a function on the page's store, both to read results
 * and to set up states that would be slow to reach by hand. Records are compared after the
 * confirmation, so the order is: pick a key, pick its function, confirm.
 */
import type { Locator } from '@playwright/test';
import { expect, test } from '../support/pretended_keyboard';

// The tests find buttons, tabs and notes by their Chinese labels, so another locale would leave
// those locators without a match.
test.use({ locale: 'zh-CN' });

const models = [
  { id: 2116, has: 'magnetic switches', tabs: ['自定义按键', '磁轴设置', '高级键', '其他设置'] },
  { id: 2117, has: 'nothing else to set', tabs: ['自定义按键', '磁轴设置', '高级键'] },
  { id: 2706, has: 'plain switches', tabs: ['自定义按键', '其他设置', '高级键'] },
];
// One test is made per model. The `has` text goes into the title, and Playwright refuses two tests
// with the same title in one file, so a new entry needs its own wording.
for (const { id, has, tabs } of models)
  test(`a model with ${has} shows its tabs alone`, async ({ keys, page }) => {
    await keys.attach(id);
    const strip = page.locator('.key-page-tabs').getByRole('tab');
    // Given a list, `toHaveText` also checks number and order, so an extra or swapped tab fails.
    // `useInnerText` leaves out text that CSS hides.
    await expect(strip).toHaveText(tabs, { useInnerText: true });
    // Calibration goes together with the magnetic tab: model 2706 has no such tab, so its count
    // must be 0.
    await expect(keys.aside('行程校准')).toHaveCount(tabs.includes('磁轴设置') ? 1 : 0);
  });

test('the profile menu closes with the choice, and saves the profile that was pointed at', async ({
  keys,
  app,
  page,
}) => {
  await keys.attach(2116);
  await keys.chooseProfile('板载 3');
  await expect(page.locator('.dropdown-menu')).toHaveCount(0);

  await keys.profile.click();
  // `nth` counts from zero, so this is the save button of the second profile, while the third is
  // the current one.
  await page.getByRole('button', { name: '保存' }).nth(1).click();
  await page.locator('.more-menu').getByText('保存').click();
  await expect(page.locator('.dropdown-menu')).toHaveCount(0);
  // Both numbers count from zero: 1 is the second profile, which was pointed at, and 2 is still
  // the third, chosen above. Saving a profile must not switch to it.
  expect(await app.store((store) => [store.layerToShare, store.板载])).toEqual([1, 2]);
  await expect(page.getByRole('dialog', { name: '保存配置' })).toBeVisible();
});

test('a model that changes profiles by its own keys leaves the profile menu shut', async ({ keys, page }) => {
  await keys.attach(2267);
  // `force` skips Playwright's wait for a clickable element. Without it a control that is disabled
  // or covered would hold the test until the timeout, and the point is that a click arrives and
  // opens nothing.
  await keys.profile.click({ force: true });
  await expect(page.locator('.dropdown-menu')).toHaveCount(0);
  await expect(page.locator('.profile-arrow')).toHaveCount(0);
});

test('over the air the keyboard is read anew only when the user insists', async ({ keys, app, page }) => {
  await keys.attach(2116);
  await app.store((store) => {
    // The model is attached first and its connection changed afterwards, which puts the question
    // before the reading.
    store.getCurrentDevice().deviceType.connect = '24g';
  });
  // A function rather than a value, because the state has to be read again after the cancel and
  // after the confirmation.
  const request = () => app.store((store) => store.getCurrentDevice().读取设备状态事件);
  await keys.aside('读取设备配置').click();
  await page.getByRole('button', { name: '取消' }).last().click();
  expect(await request()).toBe('none_调用结束');
  await keys.aside('读取设备配置').click();
  await page.getByRole('button', { name: '确定' }).click();
  expect(await request()).toBe('start_开始调用');
});

test('a tab that cannot be fetched says so, and comes with the second try', async ({ keys, page }) => {
  const chunk = /magnetic_settings_page.*\.js/;
  // The route must stand before the tab is opened, as the script for it is asked for at that
  // click.
  await page.route(chunk, (route) => route.abort());
  await keys.attach(2116);
  await page.locator('.key-page-tabs').getByRole('tab').nth(1).click();
  const note = keys.panel.getByRole('alert');
  await expect(note).toContainText('加载失败');
  // The block has to be lifted before the button in the note is pressed, or the second try would
  // fail like the first.
  await page.unroute(chunk);
  await note.getByRole('button').click();
  await expect(keys.panel.getByRole('tab').first()).toContainText('行程');
});

test('a dialog of a tab that slid in covers the whole window', async ({ keys, app, page }) => {
  await keys.attach(2510);
  const tabs = page.locator('.key-page-tabs').getByRole('tab');
  // Going to the second tab and back makes the first one slide in. An ancestor that keeps a CSS
  // transform becomes the frame for `position: fixed`, and a dialog inside it would then fill the
  // panel instead of the window.
  await tabs.nth(1).click();
  await tabs.nth(0).click();
  await keys.press('快捷改键').click();
  const dialog = page.getByRole('switch');
  await dialog.click();
  await expect.poll(() => app.store((store) => store.getWASDSwap())).toBe(true);
  // Several nested divs can hold both the switch and the closing mark, hence the check below that
  // at least one of them is fixed and exactly as large as the window.
  const layer = page.locator('div', { has: dialog }).filter({ has: page.getByText('✕') });
  const covers = await layer.evaluateAll((boxes) =>
    boxes.some((box) => {
      const { width, height } = box.getBoundingClientRect();
      return getComputedStyle(box).position === 'fixed' && width === innerWidth && height === innerHeight;
    }),
  );
  expect(covers).toBe(true);
  await keys.looks('KeyW', 'changed');

  // It belongs to the panel with the combinations, and goes with it.
  await app.store((store) => {
    // The tab is changed through the store because the dialog lies over the whole window and would
    // catch a click on the tab strip.
    store.current键盘设置页SubpageIndex = 1;
  });
  await app.refresh();
  await expect(page.getByText('✕')).toHaveCount(0);
});

test('a click on a page at rest shows at once', async ({ keys, app, page }) => {
  await keys.attach(2116);
  await keys.key('KeyQ').click();
  await keys.press('A').hover();
  await app.store((store) => {
    // Setting the idle time by hand makes the page believe that the mouse has rested for long, so
    // the test need not wait for it.
    store.mouseIdleDuration = 60;
  });
  // By then the page has gone over to one refresh a second.
  await page.waitForTimeout(1200);
  // The promise is wrapped in an object on purpose. A bare promise would be awaited by
  // `evaluateHandle`, which could then not return before the click that the promise itself waits
  // for.
  const wait = await keys.press('确认').evaluateHandle((confirm) => {
    async function untilEnabled() {
      // This runs up to its first `await` as soon as it is called, so the listener is in place
      // before the mouse is pressed below. Counting starts at the release of the button.
      await new Promise((pressed) => window.addEventListener('mouseup', pressed, { once: true }));
      let frames = 0;
      while (confirm.getAttribute('aria-disabled') === 'true') {
        await new Promise(requestAnimationFrame);
        frames += 1;
      }
      return frames;
    }
    return { frames: untilEnabled() };
  });
  // The pointer already rests on A from the hover above, so the click needs no movement, which
  // might wake the page by itself.
  await page.mouse.down();
  await page.mouse.up();
  // The wrapped promise is awaited here. Ten frames are about a sixth of a second at 60 Hz, far
  // below the one second between two refreshes at rest.
  expect(await wait.evaluate(({ frames }) => frames)).toBeLessThan(10);
});

test('a click on the dimmed page, or Escape, ends the selection, or first the highlight of the cells', async ({
  keys,
  app,
  page,
}) => {
  await keys.attach(2116);
  await keys.key('KeyQ').click();
  await expect(page.locator('.page-dim')).toHaveCount(1);
  await app.store((store) => {
    store.isHighlightKeyCells = true;
  });
  const selected = () => app.store((store) => [store.当前选中按键_单键, store.isHighlightKeyCells]);
  await expect(page.locator('.page-dim')).toBeVisible();
  // The point must lie on the dimmed area, off the keys. The first click takes away the highlight
  // and keeps KeyQ; the second, at the same place, ends the selection.
  await page.mouse.click(700, 20);
  expect(await selected()).toEqual(['KeyQ', false]);
  await page.mouse.click(700, 20);
  expect(await selected()).toEqual([null, false]);
  await keys.looks('KeyQ', 'default');

  await keys.key('KeyQ').click();
  await expect(page.locator('.page-dim')).toHaveCount(1);
  // The highlight is already off here, so a single Escape is enough to end the selection.
  await page.keyboard.press('Escape');
  await expect(page.locator('.page-dim')).toHaveCount(0);
  expect(await selected()).toEqual([null, false]);

  await page.getByRole('button', { name: '提示' }).first().click();
  const explanation = page.getByText('重新读取设备中的按键');
  await expect(explanation).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(explanation).toHaveCount(0);
});

test('while the page is dimmed one click is enough for another key', async ({ keys, app, page }) => {
  await keys.attach(2116);
  const selected = () => app.store((store) => store.当前选中按键_单键);
  await keys.key('KeyQ').click();
  await expect(page.locator('.page-dim')).toHaveCount(1);
  await keys.key('KeyW').click();
  await keys.looks('KeyQ', 'default');
  expect(await selected()).toBe('KeyW');
  // Five pixels from the corner of the picture there is no key, so the click counts as one beside
  // the keys and clears the selection.
  await keys.picture.click({ position: { x: 5, y: 5 } });
  expect(await selected()).toBeNull();
  await expect(page.locator('.page-dim')).toHaveCount(0);
});

test('who uses no mouse remaps keys and changes profiles too', async ({ keys, page }) => {
  const press = async (...presses: string[]) => {
    for (const key of presses) await page.keyboard.press(key);
  };
  await keys.attach(2116);
  await page.getByRole('button', { name: '注册' }).focus();
  // Focus starts on the button before the keyboard, so one Tab enters it. Two steps down and one
  // to the right then lead to KeyQ, and Space picks it.
  await press('Tab', 'ArrowDown', 'ArrowDown', 'ArrowRight', 'Space');
  await keys.looks('KeyQ', 'selected_hovered');
  await keys.press('A').press('Enter');
  await keys.press('确认').press('Enter');
  expect(await keys.records()).toMatchObject([{ type: 'combo', original: 20, skey: 4 }]);

  await keys.profile.press('Enter');
  // Escape has to close the menu without a choice and leave the focus on the profile button,
  // because the next Enter opens the menu again from there.
  await press('ArrowDown', 'Escape');
  await expect(page.locator('.dropdown-menu')).toHaveCount(0);
  await press('Enter', 'ArrowDown', 'Enter');
  await expect(keys.profile).toHaveText('板载 2');
  await expect(keys.profile).toBeFocused();

  // After a click the keys that are typed mean something else.
  await keys.key('KeyW').click();
  await press('Space', 'Space');
  await keys.looks('KeyW', 'selected_hovered');
});

test('a fourth key finds no room in a combination', async ({ keys }) => {
  await keys.attach(2116);
  await keys.key('KeyQ').click();
  // A combination has three places: `skey`, `key` and `key2`. With A, B and C they are full, so D
  // must be disabled.
  for (const label of ['A', 'B', 'C']) await keys.press(label).click();
  await expect(keys.press('D')).toBeDisabled();
  // A second click on B takes it out again and makes room. C moves up and D comes last, which
  // gives A, C, D, or 4, 6, 7 in the record.
  await keys.press('B').click();
  await keys.press('D').click();
  await keys.press('确认').click();
  expect(await keys.records()).toMatchObject([{ type: 'combo', skey: 4, key: 6, key2: 7 }]);
});

test('a letter that is pressed right behind the confirmation stays out of the next combination', async ({
  keys,
  page,
}) => {
  await keys.attach(2116);
  await keys.key('KeyQ').click();
  await keys.press('A').click();
  // Both elements are looked up beforehand so that the two clicks can follow each other within one
  // script, with no frame drawn in between.
  const buttons = await Promise.all([keys.press('确认'), keys.press('B')].map((key) => key.elementHandle()));
  // Faster than any frame.
  await page.evaluate((pressed) => {
    for (const button of pressed) (button as HTMLElement).click();
  }, buttons);
  await keys.key('KeyW').click();
  await keys.press('C').click();
  await keys.press('确认').click();
  // `toMatchObject` also compares the length of the list. The second record holds C as 6 and an
  // empty second place, so the B clicked too early has been dropped.
  expect(await keys.records()).toMatchObject([{ skey: 4 }, { skey: 6, key: 0 }]);
});

test('functions and mouse buttons take turns, and the last one picked counts', async ({ keys }) => {
  await keys.attach(2116);
  await keys.openPanel('功能');
  await keys.key('KeyQ').click();
  await keys.press('鼠标前进').click();
  await keys.press('停止').click();
  await keys.press('确认').click();
  await keys.key('KeyW').click();
  await keys.press('停止').click();
  await keys.press('鼠标前进').click();
  await keys.press('确认').click();
  // The same two buttons are picked in opposite order for the two keys. KeyQ ends with the
  // function and KeyW with the mouse button, so a later pick replaces the earlier one.
  expect(await keys.records()).toMatchObject([
    { type: 'ConfigFunction', key: '停止' },
    { type: 'ConfigMouse', key: -997 },
  ]);
});

test.describe('macros', () => {
  // A press adds four events: down, pause, up, pause. So 31 presses give 124 events and 32 give
  // 128, and the limit of the keyboard lies between the two macros used below.
  const macro = (id: string, presses: number) => ({
    id,
    name: `macro ${id}`,
    delay: 1,
    loopTime: 1,
    type: '循环次数' as const,
    event: Array.from({ length: presses }, () => [
      { type: 'keyboard' as const, keyCode: 'KeyA', isDown: true },
      { type: 'delay' as const, delay: 500 },
      { type: 'keyboard' as const, keyCode: 'KeyA', isDown: false },
      { type: 'delay' as const, delay: 500 },
    ]).flat(),
  });

  test.beforeEach(async ({ keys, app }) => {
    await keys.attach(2116);
    // The macros are handed over as an argument, because the function runs in the page and cannot
    // reach `macro` in the test.
    await app.store(
      (store, macros) => {
        store.宏列表 = macros;
      },
      [macro('short', 31), macro('long', 32)],
    );
    await keys.openPanel('宏设置');
    await keys.key('KeyQ').click();
  });

  test('one that the keyboard cannot hold is refused', async ({ keys, page }) => {
    await keys.press('macro long').click();
    await keys.press('确认').click();
    await expect(page.getByText('宏过长')).toBeVisible();
    // A refusal must leave no record behind. KeyQ stays selected, so the shorter macro can be
    // confirmed right after without picking the key again.
    expect(await keys.records()).toEqual([]);
    await keys.press('macro short').click();
    await keys.press('确认').click();
    expect(await keys.records()).toMatchObject([{ type: 'ConfigMacro', repeatCount: 1 }]);
  });

  test('the repeat count stays within what a keyboard can count', async ({ keys, app }) => {
    await keys.press('macro short').click();
    const count = keys.panel.getByRole('textbox');
    const stored = () => app.store((store) => store.宏列表[0]!.loopTime);
    // Too large a number is cut to 65535, the largest that sixteen bits hold; 0 is kept as it is;
    // text that is no number becomes 1.
    for (const [typed, taken] of [
      ['99999', 65_535],
      ['0', 0],
      ['many', 1],
    ] as const) {
      await count.fill(typed);
      await count.press('Enter');
      await expect.poll(stored).toBe(taken);
    }
  });
});

test('each of two Space keys has its own Fn function', async ({ keys }) => {
  await keys.attach(2768);
  await keys.open('Fn层设置');
  await keys.remap('Space', 'A');
  await keys.remap('Space_index1', 'B');
  await keys.openPanel('清空功能');
  await keys.key('Space_index1').click();
  await keys.press('清空功能').click();
  // `index` tells the two Space keys apart. Clearing the second replaces its combination with a
  // `forbidden` record and leaves that of the first as it was.
  expect(await keys.records()).toMatchObject([
    { type: 'combo', index: 0 },
    { type: 'forbidden', index: 1 },
  ]);
  await keys.key('Space_index1').click();
  // Restoring removes the record altogether, unlike clearing, which keeps one that says the key
  // does nothing.
  await keys.aside('恢复按键').click();
  expect(await keys.records()).toMatchObject([{ type: 'combo', index: 0 }]);

  // The Fn key itself may be selected, but it can be neither restored nor cleared.
  await keys.key('Fn').click();
  await expect(keys.aside('恢复按键')).toBeDisabled();
  await expect(keys.press('清空功能')).toBeDisabled();
});

test('the keyboard page edits the base layer again after the Fn page', async ({ keys }) => {
  await keys.attach(2116);
  await keys.open('Fn层设置');
  await keys.remap('KeyQ', 'A');
  await keys.looks('KeyQ', 'changed');
  await keys.open('键盘设置');
  await keys.looks('KeyQ', 'default');
  await keys.openPanel('禁用按键');
  await keys.key('KeyQ').click();
  await keys.press('禁用按键').click();
  await keys.looks('KeyQ', 'disabled');
  // A single record is expected although KeyQ also has a combination on the Fn layer, so the
  // records follow the layer that is being edited.
  expect(await keys.records()).toMatchObject([{ type: 'forbidden' }]);
});

test('the first tip stands above the middle of its key, as all others do', async ({ keys, page }) => {
  await keys.attach(2116);
  await keys.remap('KeyQ', 'A');
  await keys.tells('KeyQ', 'A');
  const middle = async (shown: Locator) => {
    // `boundingBox` gives null for an element that is not visible, so the tip must be showing
    // before it is measured. A box at 100 that is 40 wide has its middle at 120.
    const { x, width } = (await shown.boundingBox())!;
    return x + width / 2;
  };
  // With 0 as the precision the two middles may differ by less than half a pixel.
  expect(await middle(page.locator('#key-binding-tip'))).toBeCloseTo(await middle(keys.key('KeyQ')), 0);
});
