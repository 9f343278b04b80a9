/*
 * Checks how text is drawn: its size, colour, line breaks, fonts and reading direction.
 * Expectations are read from the browser itself, through computed styles, measured ranges and the
 * list of loaded fonts, and not from props. The language lives in the shared `appStore`, so a test
 * that depends on it sets it before looking. Some widgets hold the same text more than once, which
 * is why several lookups keep to the visible copy.
 */
import { expect, test } from '../support/kit_stage';

test('a label takes size and colour from its style, its language and the pointer', async ({ kit }) => {
  // English text is capped at 16 pixels whether the size is a number or a string, smaller sizes
  // stay, and Chinese keeps its 20.
  const sizes: [language: string, style: object, size: string][] = [
    ['cn', {}, '16px'],
    ['cn', { fontSize: 20 }, '20px'],
    ['en', { fontSize: 20 }, '16px'],
    ['en', { fontSize: '20px' }, '16px'],
    ['en', { fontSize: 12 }, '12px'],
    ['en', { fontSize: '2em' }, '16px'],
  ];
  for (const [language, style, size] of sizes) {
    await kit.page.evaluate((code) => (window.appStore.languageCode = code as 'cn'), language);
    await kit.show('TextLabel', { type: '正文内容', text: 'abc', style });
    await expect(kit.box.getByText('abc')).toHaveCSS('font-size', size);
  }
  const colours = { style: { color: 'red' }, hoverStyle: { color: 'green' } };
  await kit.show('TextLabel', { type: '正文内容', text: 'abc', ...colours });
  await expect(kit.box.getByText('abc')).toHaveCSS('color', 'rgb(255, 0, 0)');
  await kit.box.getByText('abc').hover();
  await expect(kit.box.getByText('abc')).toHaveCSS('color', 'rgb(0, 128, 0)');
});

test('a name shrinks until it fits, and another name starts from its own size again', async ({ kit }) => {
  const sizes = await kit.page.evaluate(() => {
    const { React, kit, mount } = window;
    const name = (text: string) =>
      React.createElement(
        'div',
        { style: { width: 200, background: '#333' } },
        React.createElement(kit.FontFitWrapper, {
          children: React.createElement(kit.TextLabel, { type: '设备型号', text }),
        }),
      );
    const stage = mount(name('Short name'));
    // Runs directly after the render, in the same script, so the fitted size must already stand
    // and not follow a frame later.
    const seen = () => {
      const title = stage.box.querySelector<HTMLElement>('[id="#title"]')!;
      // The wrapper is 200 pixels wide; a larger scroll width would mean that the name runs over.
      return [Number.parseFloat(title.style.fontSize), title.scrollWidth <= 200] as const;
    };
    return ['Short name', 'A keyboard with quite a long name', 'Short name'].map((text) => {
      stage.render(name(text));
      return seen();
    });
  });
  expect(sizes.map(([, fits]) => fits)).toEqual([true, true, true]);
  // The short name comes back last to show that fitting starts from 24 again and not from the size
  // the long name was shrunk to.
  const [own, shrunk, again] = sizes.map(([size]) => size);
  expect(own).toBe(24);
  expect(shrunk).toBeLessThan(18);
  expect(again).toBe(24);
});

test('main tabs take their size from the window', async ({ kit }) => {
  // 767 and 768 lie on the two sides of a limit, so one pixel of width changes the size.
  for (const [width, size] of [
    [767, '14px'],
    [768, '16px'],
    [1280, '18px'],
    [1920, '22px'],
  ] as const) {
    await kit.page.setViewportSize({ width, height: 700 });
    await kit.show('MainTab', { text: '磁轴设置', isCurrent: true, offsetY: -2 });
    // Only the visible copy of the label is measured.
    await expect(kit.box.getByText('磁轴设置').locator('visible=true')).toHaveCSS('font-size', size);
  }
  await expect(kit.box.getByRole('tab')).toHaveCSS('box-shadow', /0px -2px 4px/);
  // Or a hasty drag would mark the labels of a whole row.
  await expect(kit.box.getByRole('tab')).toHaveCSS('user-select', 'none');
  await kit.update({ isCurrent: false });
  await expect(kit.box.getByRole('tab')).toHaveCSS('box-shadow', 'none');
});

test('a side tab breaks its label where the language asks for it, and never covers its short name', async ({
  kit,
}) => {
  // Switches the language and the short name, then reads the label's lines with their heights from
  // the drawing.
  const lines = (language: string, abbreviation?: string) =>
    kit.page.evaluate(
      ({ language, abbreviation }) => {
        window.appStore.languageCode = language as 'cn';
        window.update({ abbreviation });
        const spans = document.querySelectorAll('#stage svg#default [id="#text_cn"] tspan');
        return [...spans].map((span) => [span.textContent, Number(span.getAttribute('y'))]);
      },
      { language, abbreviation },
    );
  await kit.show('SecondLevelTab', { text: 'Dynamische\nTasten' });
  const baseline = 20.848;
  expect(await lines('en')).toEqual([['Dynamische\nTasten', baseline]]);
  // In German the line break is obeyed and the second line goes 15 lower. With a short name, the
  // last line keeps the baseline and the earlier one moves 15 up, which leaves the space below
  // free. The lines are then drawn from the bottom up, hence the reversed order.
  expect(await lines('de')).toEqual([
    ['Dynamische', baseline],
    ['Tasten', baseline + 15],
  ]);
  expect(await lines('de', 'DKS')).toEqual([
    ['Tasten', baseline],
    ['Dynamische', baseline - 15],
  ]);
  const width = await kit.box.locator('svg').first().getAttribute('width');
  expect(Number(width)).toBeGreaterThan(50);
});

test('the letters of Asia come with the first one that is shown, and the arrows of the keys are there for all', async ({
  kit,
}) => {
  // `document.fonts.load` answers with the faces whose declared range covers the text, so the
  // length tells how many faces claim a letter.
  const facesFor = (letter: string) =>
    kit.page.evaluate((text) => document.fonts.load('16px "Source Han Sans SC"', text), letter);
  for (const symbol of 'A←↑→↓：（）') expect((await facesFor(symbol)).length, symbol).toBeGreaterThan(0);
  // One face claims them all and has none of them.
  for (const letter of '拖키') await expect.poll(() => facesFor(letter)).toHaveLength(2);
  // Runs after the Asian faces have arrived, and shows that they do not claim accented Latin
  // letters as well.
  for (const accented of 'ńếğ') expect(await facesFor(accented), accented).toHaveLength(1);
});

test('an Arabic text with Latin words reads from the right, and stays on the left of its place', async ({
  kit,
}) => {
  const text = 'اضغط مفتاح Ctrl أو المفتاح Shift.';
  /** Some words and the full stop as they stand from left to right, and how far from the edge they begin. */
  const look = () =>
    kit.page.evaluate((text) => {
      // More than one stage can stand in the page under the same id; the last is the newest.
      const stage = document.querySelector('#stage:last-of-type')!;
      const walker = document.createTreeWalker(stage, NodeFilter.SHOW_TEXT);
      while (walker.nextNode()) {
        const node = walker.currentNode;
        // Hidden copies of the text are passed over, since they have no place to measure.
        if (node.textContent !== text || !node.parentElement!.checkVisibility()) continue;
        const range = document.createRange();
        const leftOf = (part: string) => {
          range.setStart(node, text.indexOf(part));
          range.setEnd(node, text.indexOf(part) + part.length);
          return range.getBoundingClientRect().left;
        };
        // Sorts the parts by where they are drawn. The full stop ends the sentence, so when the
        // text reads from the right it stands furthest left.
        const order = ['اضغط', 'Ctrl', 'Shift', '.'].sort((a, b) => leftOf(a) - leftOf(b));
        return { order, gap: leftOf('.') - stage.getBoundingClientRect().left };
      }
      return undefined;
    }, text);
  const fromTheRight = ['.', 'Shift', 'Ctrl', 'اضغط'];
  // Wrapped, cut off, plain and drawn as a tab: the direction must hold in each of these ways of
  // showing text.
  for (const [widget, props] of [
    ['TextLabel', { type: '正文内容', text, wrap: true }],
    ['TextLabel', { type: '正文内容', text, width: 90, textOverflow: 'ellipsis' }],
    ['PlainText', { text }],
    ['SecondLevelTab', { text }],
  ] as const) {
    await kit.show(widget, props);
    expect((await look())?.order, `${widget} ${JSON.stringify(props)}`).toEqual(fromTheRight);
  }

  // A bare paragraph, without a widget, shows that the direction comes from the page itself. It is
  // 600 wide, so a gap under 20 proves that the line sits at the left, although it reads from the
  // right.
  await kit.page.evaluate((text) => {
    const paragraph = window.React.createElement('p', { style: { width: 600 } }, text);
    window.mount(paragraph);
  }, text);
  const paragraph = await look();
  expect(paragraph?.order).toEqual(fromTheRight);
  expect(paragraph?.gap).toBeLessThan(20);
});
