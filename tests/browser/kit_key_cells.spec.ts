/*
 * Mounts key cells, tiles, a tooltip helper and the macro grid, and checks that labels, symbols,
 * colours and clicks follow the newest props and the shared store. A cell can hold the same label
 * once for each of its states, so locators are narrowed to what is visible. The flag
 * isHighlightKeyCells links two kinds of cell: clicking a binding slot sets it, and clicking a key
 * cell clears it.
 */
import { expect, test } from '../support/kit_stage';

test('a key cell calls the newest handler, though its look is remembered', async ({ kit }) => {
  await kit.show('CharacterKeyCell', { text: 'A' }, { hears: ['onClick'] });
  await kit.page.evaluate(() => {
    window.appStore.isHighlightKeyCells = true;
    // Only the handler changes here, not the text. A cell that skipped this update because it
    // looks the same would still call the first handler.
    window.update({ onClick: () => window.reports.push(['newest']) });
  });
  await kit.box.getByText('A').locator('visible=true').click();
  expect(await kit.reports()).toEqual([['newest']]);
  expect(await kit.page.evaluate(() => window.appStore.isHighlightKeyCells)).toBe(false);

  await kit.update({ disabled: true });
  await kit.box.getByRole('button').click({ force: true });
  expect(await kit.reports()).toHaveLength(1);
});

test('labels follow the language of the keyboard', async ({ kit }) => {
  for (const widget of ['CharacterKeyCell', 'AdvancedKeyCell']) {
    await kit.page.evaluate(() => (window.appStore.keyboardLanguage = 'english'));
    await kit.show(widget, { keyCode: 'KeyZ' });
    const label = kit.box.getByRole('button');
    await expect(label).toContainText('Z');
    // The language changes while the cell is mounted and its props stay the same, so the label has
    // to follow the store. KeyZ names a position, which carries Z on an English keyboard and Y on
    // a German one.
    await kit.page.evaluate(() => (window.appStore.keyboardLanguage = 'german'));
    await expect(label).toContainText('Y');
  }
});

test('labels stay inside their cells, also in a small window', async ({ kit }) => {
  await kit.page.setViewportSize({ width: 1038, height: 700 });
  const german = 'Keine Taste ausgewählt';
  const cases: [widget: string, props: object, text: string, frame: string][] = [
    ['CharacterKeyCell', { text: 'R-Shift' }, 'R-Shift', 'div[id="default"]'],
    ['CharacterKeyCell', { text: 'Backspace' }, 'Backspace', 'div[id="default"]'],
    ['AdvancedKeyCell', { text: german }, german, 'svg[id="default"]'],
    ['KeyBindingCell', { text: german, comboKeys: ['KeyA'] }, german, 'svg[id="unselected"]'],
  ];
  for (const [widget, props, text, frame] of cases) {
    await kit.show(widget, props);
    const label = await kit.box.getByText(text).locator('visible=true').first().boundingBox();
    const cell = await kit.box.locator(frame).boundingBox();
    // Both comparisons are strict, so a label that just touches the edge of its cell fails as
    // well.
    expect(label!.x, `${text} in ${widget}`).toBeGreaterThan(cell!.x);
    expect(label!.x + label!.width, `${text} in ${widget}`).toBeLessThan(cell!.x + cell!.width);
  }
});

test('a binding slot shows one full title under the pointer, and asks the page for a key', async ({
  kit,
}) => {
  await kit.show(
    'KeyBindingCell',
    { text: 'BackSpace\n+ <b>A</b>\n+ B', comboKeys: ['Backspace', 'KeyA', 'KeyB'] },
    { hears: ['onClick'] },
  );
  const slot = kit.box.getByRole('button');
  await slot.hover();
  await expect(kit.page.getByRole('tooltip')).toHaveText('Back + <b>A</b> + B');
  // A plus may separate two keys or belong to a name. In L-Ctrl+Num+ the first one separates and
  // the last is part of Num+; in L-Strg+++L-Alt the middle one is the key itself.
  for (const [text, title] of [
    ['L-Ctrl+Num+', 'L-Ctrl + Num+'],
    ['Num+\n+ BackSpace', 'Num+ + Back'],
    ['L-Strg+++L-Alt', 'L-Strg + + + L-Alt'],
  ]) {
    // The pointer still rests on the slot, so a tooltip that is already open has to take over the
    // new text.
    await kit.update({ text });
    await expect(kit.page.getByRole('tooltip')).toHaveText(title!);
  }
  await slot.click();
  expect(await kit.page.evaluate(() => window.appStore.isHighlightKeyCells)).toBe(true);
  await kit.page.mouse.move(5, 5);
  await expect(kit.page.getByRole('tooltip')).toHaveCount(0);
});

test('an overflowing text gives its tooltip back when it goes', async ({ kit }) => {
  const tips = kit.page.locator('.tip');
  await kit.page.evaluate(() => {
    const block = document.createElement('div');
    block.id = 'block';
    block.innerHTML =
      '<p style="width:40px;overflow:hidden;white-space:nowrap"><span>far too long</span></p>';
    document.body.append(block);
    const release = window.kit.fitTextWithTooltip(block.firstElementChild!, 'tip');
    Object.assign(window, { release });
  });
  await kit.page.locator('#block').hover();
  await expect(tips).toHaveText('far too long');
  // The pointer has not moved away, so it is the release alone that removes the open tooltip.
  await kit.page.evaluate(() => (window as unknown as { release: () => void }).release());
  await expect(tips).toHaveCount(0);
});

test('a special-key tile follows its type and its condition', async ({ kit }) => {
  await kit.show('SpecialKeyIconCell', { type: '静音', page: 'keyboard' }, { hears: ['onClick'] });
  // A locator is looked up anew at each use, so this one finds the symbol of the current type
  // after every update.
  const shownSymbol = kit.box.locator('svg svg:visible');
  await expect(shownSymbol).toHaveId('静音');
  await kit.box.getByRole('button').hover();
  await expect(kit.box.getByText('静音').locator('visible=true')).toBeVisible();
  await kit.update({ type: '搜索', disabled: true });
  await expect(shownSymbol).toHaveId('搜索');
  await kit.box.getByRole('button').click({ force: true });
  expect(await kit.reports()).toEqual([]);
  await kit.update({ type: 'unknown', disabled: false });
  // An unknown type leaves the tile without a symbol; the one shown before may not stay.
  await expect(shownSymbol).toHaveCount(0);
});

test('a switch type takes the colour of the type it shows now', async ({ kit }) => {
  await kit.show('SwitchTypeCell', { type: '高特', displayText: '高特', number: '1' });
  // The id begins with a hash sign, which a plain id selector would need escaped, so it is matched
  // as an attribute.
  const colour = () => kit.box.locator('[id="#fill"]:visible rect').getAttribute('fill');
  expect(await colour()).toBe('#ffea29');
  await kit.update({ type: 'without a colour' });
  // A type without a colour of its own falls back to black and does not keep the yellow of the
  // type before.
  expect(await colour()).toBe('#000000');
});

test('the macro grid follows new events to its end while it is told to', async ({ kit }) => {
  const scrolled = (autoScroll: boolean) =>
    kit.page.evaluate((follow) => {
      const { React, kit, mount } = window;
      const events = (count: number) =>
        Array.from({ length: count }, (_, key) => React.createElement('div', { key, style: { height: 50 } }));
      const stage = mount(null);
      stage.box.style.height = '200px';
      const grid = (count: number) =>
        React.createElement(kit.MacroGrid, { autoScroll: follow, children: events(count) });
      stage.render(grid(6));
      stage.render(grid(60));
      return stage.box.firstElementChild!.scrollTop;
    }, autoScroll);
  expect(await scrolled(false)).toBe(0);
  // In one column, six blocks of 50px in a box of 200px could scroll by about 100px, and sixty by
  // about 2800px. A value above 300 therefore shows that the grid followed the second render and
  // not just the first.
  expect(await scrolled(true)).toBeGreaterThan(300);
});
