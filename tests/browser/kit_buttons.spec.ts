/*
 * Drives the buttons with real window sizes, pointer moves and key presses, and checks the text
 * size, the visible face and the calls that come out. Callbacks named in hears are collected as
 * reports: these add up over later updates and start empty with the next kit.show, so the expected
 * counts depend on the order of steps within a test. The first test visits the gallery page
 * instead of mounting a single widget, and the last one mounts the language list by hand.
 */
import { expect, test } from '../support/kit_stage';

test('every button text fits its face, in each language and window', async ({ page }) => {
  for (const [width, language] of [
    [1038, 'ar'],
    [1557, 'de'],
    [1920, 'cn'],
  ] as const) {
    await page.setViewportSize({ width, height: 830 });
    await page.goto(`${process.env['PAGE_ADDRESS']}/gallery.html?section=buttons&language=${language}`);
    await page.getByRole('button').first().waitFor();
    // Widths measured before the fonts arrive would be those of a fallback font. The empty then
    // drops the font set, so that evaluate has nothing to carry back.
    await page.evaluate(() => document.fonts.ready.then(() => {}));
    await expect
      .poll(() =>
        page.evaluate(() => {
          const titles = [...document.querySelectorAll<HTMLElement>('section [id="#title"]')];
          // Titles in faces that are not displayed have a width of 0 and would pass any check, so
          // they are left out.
          const shown = titles.filter((title) => title.offsetWidth > 0);
          // An overflowing title is tolerated once its font is down to 7px or less; above that it
          // is listed as too wide.
          const tooWide = shown.filter(
            (title) => title.scrollWidth > title.clientWidth && Number.parseFloat(title.style.fontSize) > 7,
          );
          // An empty gallery would have no title that is too wide either, so at least 16 visible
          // titles are demanded as well. The texts are returned so that a failure names them.
          return [shown.length > 15, tooWide.map(({ textContent }) => textContent)];
        }),
      )
      .toEqual([true, []]);
  }
});

test('a long text shrinks, a short one keeps its size', async ({ kit }) => {
  await kit.show('PlainButton', { text: 'OK', w: 130 });
  await expect(kit.box.getByText('OK')).toHaveCSS('font-size', '16px');
  await kit.update({ text: 'Restore all settings' });
  const size = await kit.box
    .getByText('Restore')
    .evaluate((title) => Number.parseFloat(getComputedStyle(title).fontSize));
  expect(size).toBeLessThan(16);
  expect(size).toBeGreaterThan(8);
  await kit.update({ text: 'Calibrate the actuation', h: 35 });
  await expect(kit.box.getByText('Calibrate')).toHaveCSS('font-size', '12px');
  // Going back to the short text has to restore 16px, which shows that a shrunken size does not
  // stick to the button.
  await kit.update({ text: 'OK' });
  await expect(kit.box.getByText('OK')).toHaveCSS('font-size', '16px');
  await kit.show('LargeButton', { text: 'Synchronise the clock of the screen' });
  await expect(kit.box.getByText('Synchronise'), 'on two lines').toHaveCSS('font-size', '15px');
});

test('a button shows the face of its condition, and a disabled one hears nothing', async ({ kit }) => {
  // Lists each face that takes up space instead of looking for one, so two faces shown at once
  // fail the comparison too.
  const shownFace = () =>
    kit.box.evaluate((box) => {
      const faces = [...box.querySelectorAll<HTMLElement>('[role=button] > div > div')];
      return faces.filter((face) => face.offsetWidth > 0).map(({ id }) => id);
    });
  await kit.show('SelectableButton', { text: 'Drag' }, { hears: ['onClick'] });
  const button = kit.box.getByRole('button');
  expect(await shownFace()).toEqual(['default']);
  await button.hover();
  expect(await shownFace()).toEqual(['hover']);
  await kit.page.mouse.down();
  expect(await shownFace()).toEqual(['current_hover']);
  await kit.page.mouse.up();
  await kit.update({ isCurrent: true });
  // The pointer has to leave first, as the faces seen under it so far were the hover ones.
  await kit.page.mouse.move(5, 5);
  await expect.poll(shownFace).toEqual(['current']);
  expect(await kit.reports()).toHaveLength(1);

  await kit.update({ disabled: true });
  // With force, Playwright does not wait for the button to become enabled, so the click is really
  // sent and the unchanged count means something.
  await button.click({ force: true });
  expect(await shownFace()).toEqual(['default']);
  await expect(button.locator('> div'), 'it has no face for it').toHaveCSS('opacity', '0.5');
  expect(await kit.reports()).toHaveLength(1);
});

test('a hidden button keeps its place, and cannot be pressed there', async ({ kit }) => {
  await kit.show('PlainButton', { text: 'Restore' }, { hears: ['onClick'] });
  const button = kit.box.locator('> div');
  // The place is measured while the button is visible, because the later click goes to bare
  // coordinates. A click through the locator would wait for visibility instead.
  const place = (await button.boundingBox())!;
  await kit.update({ hidden: true });
  expect(await button.boundingBox()).toEqual(place);
  await kit.page.mouse.click(place.x + place.width / 2, place.y + place.height / 2);
  expect(await kit.reports()).toEqual([]);
  // getByRole passes over elements that are hidden from accessibility tools, so a count of 0
  // covers more than the look.
  await expect(kit.box.getByRole('button'), 'keys and screen readers pass it by').toHaveCount(0);
  await kit.update({ hidden: false });
  await button.click();
  expect(await kit.reports()).toHaveLength(1);
});

test('keys press the control under the focus, unless the page records them', async ({ kit }) => {
  await kit.show('PlainButton', { text: 'OK' }, { hears: ['onClick'] });
  await kit.box.getByRole('button').focus();
  await kit.page.keyboard.press('Enter');
  await kit.page.keyboard.press('Space');
  expect(await kit.reports()).toHaveLength(2);

  const record = (event: KeyboardEvent) => event.preventDefault();
  // The function travels as source text, so it can use nothing from the test around it. Its
  // listener on window runs after those on the elements below, so preventDefault has not been
  // called yet while the event is at the control. window.record keeps the reference that
  // removeEventListener needs.
  await kit.page.evaluate(`window.addEventListener('keydown', window.record = ${record})`);
  await kit.page.keyboard.press('Enter');
  expect(await kit.reports()).toHaveLength(2);

  await kit.page.evaluate(`window.removeEventListener('keydown', window.record)`);
  await kit.box.getByRole('button').click();
  await kit.page.keyboard.press('Enter');
  // Two reports from the keys and one from the click make 3; the Enter after the click adds none.
  expect(await kit.reports(), 'a control that was clicked must not take the keys typed after').toHaveLength(
    3,
  );

  await kit.show('RadioButton', { text: 'Once' }, { hears: ['onClick'] });
  await kit.box.getByRole('radio').focus();
  // Disabling comes after focusing, so the key meets a control that received the focus while it
  // still worked.
  await kit.update({ disabled: true });
  await kit.page.keyboard.press('Enter');
  expect(await kit.reports()).toEqual([]);
});

test('icon buttons hide their label in narrow windows, and keep their name', async ({ kit }) => {
  await kit.show('IconButton', { type: '添加', text: '添加' });
  const label = kit.box.getByText('添加');
  await kit.page.setViewportSize({ width: 1520, height: 700 });
  await expect(label).toBeVisible();
  // 1520 is the narrowest width that keeps the label by default. With the limit lowered to 1200,
  // the label returns at 1519 without another resize.
  await kit.page.setViewportSize({ width: 1519, height: 700 });
  await expect(label).toBeHidden();
  await expect(kit.box.getByRole('button', { name: '添加' })).toBeVisible();
  await kit.update({ hideTextBelowWidth: 1200 });
  await expect(label).toBeVisible();
  await kit.show('IconButton', { type: '添加宏' });
  await expect(kit.box.getByRole('button', { name: '新建宏' })).toBeVisible();
});

test('a double click deletes once', async ({ kit }) => {
  await kit.show('IconButton', { type: '删除', closesUp: true }, { hears: ['onClick'] });
  await kit.box.getByRole('button').dblclick();
  expect(await kit.reports()).toHaveLength(1);
});

test('choosing a language stores it and asks the shell for its marker', async ({ kit }) => {
  await kit.page.evaluate(async () => {
    const { appStore, kit, React, mount } = window;
    const languages = [{ languageCode: 'de', displayText: 'Deutsch' }, { displayText: 'As the system' }];
    appStore.languageOptions = languages as never;
    window.reports = [];
    kit.registerLanguageMarker(() => {
      // The call is noted before it throws. The expected order is the marker first, then onSelect
      // with the code already in storage, so a failing marker may not stop the choice.
      window.reports.push(['marker']);
      throw new Error('the folder is read-only');
    });
    const { Menu_语言选择列表 } = await kit.loadLanguageList();
    const onSelect = (code?: string) => window.reports.push([code, localStorage.getItem('currentLanguage')]);
    mount(React.createElement(Menu_语言选择列表, { isOpen: true, onSelect } as never));
  });
  await kit.box.getByText('Deutsch').click();
  expect(await kit.reports()).toEqual([['marker'], ['de', 'de']]);
  await kit.box.getByText('As the system').click();
  // The option without a code hands over undefined and removes the stored entry, for which getItem
  // answers null.
  expect(await kit.lastReport()).toEqual([undefined, null]);
  await kit.page.evaluate(() => {
    // The prototype is patched because assigning setItem on localStorage itself would store an
    // entry of that name. The choice still reaches onSelect, with storage left at null from the
    // step before.
    Storage.prototype.setItem = () => {
      throw new Error('the storage is full');
    };
  });
  await kit.box.getByText('Deutsch').click();
  expect(await kit.lastReport()).toEqual(['de', null]);
});
