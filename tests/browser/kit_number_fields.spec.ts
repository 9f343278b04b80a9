/*
 * Drives number fields and a plain text field in a real browser and checks both what they report
 * to their owner and what they show afterwards. A test mounts a widget by name with `kit.show`,
 * types through Playwright, and compares `kit.reports()`, which holds one argument list for each
 * call heard. Reports gather from the mount on, so their order and number matter as much as their
 * values. Where `keeps` is passed, the field is expected to go on showing the reported value;
 * without it the value from the props comes back.
 */
import { expect, type KitStage, test } from '../support/kit_stage';

const field = (kit: KitStage) => kit.box.locator('input');

/**
 * `fill` replaces the whole text in one go, and leaving the field is what commits it.
 */
async function typeAndLeave(kit: KitStage, text: string) {
  await field(kit).fill(text);
  await field(kit).blur();
}

test.describe('stepper', () => {
  test('reads, limits and snaps what was typed', async ({ kit }) => {
    const dpi = { range: { min: 50, max: 52000 }, step: 100 };
    // The limit is applied before the step: 30 is raised to 50 and then snapped to 100. Steps
    // count from zero and not from the minimum, so 149 becomes 100 and not 150. Without a range a
    // typed 0 turns into 1, while -3 passes. Full-width digits count as digits.
    const cases: [props: object, typed: string, reported: number][] = [
      [{ range: { min: 1, max: 65535 } }, 'abc', 1],
      [{ range: { min: 1, max: 65535 } }, '0', 1],
      [{ range: { min: 0, max: 65535 } }, '0', 0],
      [{}, '0', 1],
      [{}, '-3', -3],
      [dpi, '149', 100],
      [dpi, '30', 100],
      [dpi, '１２００', 1200],
    ];
    for (const [props, typed, reported] of cases) {
      // 700 differs from all the expected results, so a report is due in each case.
      await kit.show('IntegerStepper', { value: 700, ...props }, { keeps: 'value' });
      await typeAndLeave(kit, typed);
      expect(await kit.reports(), `${typed} with ${JSON.stringify(props)}`).toEqual([[reported]]);
      await expect(field(kit)).toHaveValue(String(reported));
    }
  });

  test('moves by its step from the text that stands in the field', async ({ kit }) => {
    const dpi = { range: { min: 50, max: 52000 }, step: 100 };
    // The typed text is not snapped before the step is added: 150 gives 250. Only the limit cuts
    // the sum, as 51950 + 100 ends at 52000.
    const cases: [props: object, typed: string, arrow: '▲' | '▼', reported: number][] = [
      [{}, '5', '▲', 6],
      [{ range: { min: 0, max: 9 } }, '1', '▼', 0],
      [{ range: { min: 0, max: 9 } }, '0', '▲', 1],
      [dpi, '150', '▲', 250],
      [dpi, '51950', '▲', 52000],
    ];
    for (const [props, typed, arrow, reported] of cases) {
      await kit.show('IntegerStepper', { value: 5, ...props }, { keeps: 'value' });
      await field(kit).fill(typed);
      // Counted after typing, so the click alone must add exactly one report. Committing the text
      // and then stepping as two reports would fail here.
      const before = (await kit.reports()).length;
      await kit.box.getByText(arrow).click();
      expect((await kit.reports()).slice(before), `${arrow} at ${typed}`).toEqual([[reported]]);
    }
    // Goes on from the last case above, which left 52000 in a field with a step of 100.
    await field(kit).press('ArrowDown');
    expect(await kit.lastReport()).toEqual([51900]);
  });

  test('takes up a new value before the user types the next one', async ({ kit }) => {
    await kit.show('IntegerStepper', { value: 5 });
    // The new value and the typing happen in one script, with no round trip between them. If the
    // field took up 900 late, it would overwrite the 7.
    await field(kit).evaluate((input: HTMLInputElement) => {
      window.update({ value: 900 });
      input.value = '7';
      input.dispatchEvent(new Event('input', { bubbles: true }));
    });
    // An event sent by script does not focus the field, and without focus there is nothing to
    // blur.
    await field(kit).focus();
    await field(kit).blur();
    expect(await kit.reports()).toEqual([[7]]);
  });

  test('keeps its value in the range, and says so once for each', async ({ kit }) => {
    await kit.show('IntegerStepper', { value: 60000, range: { min: 50, max: 52000 } });
    // The range is a new object with equal numbers each time, and the value is still 60000;
    // neither may cause a second report.
    await kit.update({ range: { min: 50, max: 52000 } });
    await kit.update({ range: { min: 50, max: 52000 } });
    expect(await kit.reports()).toEqual([[52000]]);
  });
});

test.describe('number input', () => {
  test('takes digits only and commits within its limits', async ({ kit }) => {
    await kit.show('IntegerInput', { value: 30 }, { keeps: 'value' });
    await expect(field(kit)).toHaveAttribute('placeholder', '0-1080');
    await field(kit).fill('12');
    await field(kit).pressSequentially('a');
    await expect(field(kit)).toHaveValue('12');
    // A value that arrives while text is being typed must not replace that text.
    await kit.update({ value: 45 });
    await expect(field(kit)).toHaveValue('12');
    await field(kit).press('Enter');
    await typeAndLeave(kit, '2000');
    await typeAndLeave(kit, '');
    await typeAndLeave(kit, '۳۰');
    // In order: 12 from Enter, 2000 cut to 1080, an empty field read as 0, and Persian digits read
    // as 30.
    expect(await kit.reports()).toEqual([[12], [1080], [0], [30]]);
    await typeAndLeave(kit, '');
    await expect(field(kit)).toHaveValue('0');
  });
});

for (const widget of ['IntegerStepper', 'IntegerInput'])
  test(`${widget} says nothing when nothing was typed, and one thing on Enter`, async ({ kit }) => {
    // 1650 lies off the step of 100 on purpose: a field that snapped on every blur would report a
    // change nobody made.
    await kit.show(widget, { value: 1650, max: 5000, range: { min: 50, max: 5000 }, step: 100 });
    await field(kit).focus();
    await field(kit).blur();
    await field(kit).press('Enter');
    expect(await kit.reports()).toEqual([]);
    await field(kit).fill('700');
    // Enter also leaves the field, and the blur that follows must not report 700 again.
    await field(kit).press('Enter');
    await expect(field(kit)).not.toBeFocused();
    expect(await kit.reports()).toEqual([[700]]);
    await field(kit).fill('900');
    await field(kit).press('Escape');
    await expect(field(kit)).not.toBeFocused();
    await expect(field(kit)).toHaveValue('1650');
    expect(await kit.reports(), 'Escape takes it back').toEqual([[700]]);
  });

test('a text field puts back what is refused, and leaves a word alone while it is composed', async ({
  kit,
  page,
}) => {
  const caret = () => field(kit).evaluate((input: HTMLInputElement) => input.selectionStart);
  await kit.show('TextField', { value: '1234', autoFocus: true }, { hears: ['onChange', 'onBlur'] });
  // The caret stands behind "12" when x arrives. The owner does not take the new text, so the old
  // one returns, and the caret must stay at 2 instead of jumping to the end.
  for (const key of ['Home', 'ArrowRight', 'ArrowRight', 'x']) await page.keyboard.press(key);
  expect(await kit.reports()).toEqual([['12x34']]);
  await expect(field(kit)).toHaveValue('1234');
  expect(await caret()).toBe(2);
  await page.evaluate(() => window.stage.unmount());
  expect(await kit.reports(), 'it was not left, but taken away').toHaveLength(1);

  // Composition cannot be produced with ordinary key presses, so it goes through the DevTools
  // protocol, which ties this part to Chromium.
  const inputMethod = await page.context().newCDPSession(page);
  const compose = (text: string) =>
    inputMethod.send('Input.imeSetComposition', { text, selectionStart: 2, selectionEnd: 2 });
  await kit.show('TextField', { value: '', autoFocus: true }, { keeps: 'value' });
  await compose('ni');
  await kit.update({ value: '' });
  await expect(field(kit)).toHaveValue('ni');
  expect(await kit.reports()).toEqual([]);
  await inputMethod.send('Input.insertText', { text: '你' });
  await expect(field(kit)).toHaveValue('你');
  // The second word is still being composed when the field loses focus; it must be committed with
  // the rest.
  await compose('ha');
  await field(kit).blur();
  expect(await kit.lastReport()).toEqual(['你ha']);
});
