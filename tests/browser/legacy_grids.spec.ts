/*
 * Tests selecting and painting keys on the keyboard grids of the legacy gallery. The address
 * chooses the selection method, so `open` loads the page afresh for each one and nothing stays
 * selected in between. `gridOf` finds a grid with its keys and its `output` element, whose text
 * shows what the grid has told its owner; most checks read that text.
 */
import type { Locator, Page } from '@playwright/test';
import { expect, test } from '../support/app_page';

const open = (page: Page, method: string) =>
  page.goto(`${process.env['PAGE_ADDRESS']}/legacy_gallery.html?layout=67&method=${method}`);

function gridOf(page: Page, name: string) {
  const grid = page.locator(`[data-grid="${name}"]`);
  // Exact, or "S" would also match longer labels that contain the letter.
  const key = (label: string) => grid.getByText(label, { exact: true });
  return { grid, key, told: grid.locator('output') };
}

/** Crosses the keys before the page refreshes. */
async function stroke(page: Page, labels: string[], key: (label: string) => Locator) {
  // The elements are looked up beforehand, so the whole stroke can run in one script.
  const keys = await Promise.all(labels.map((label) => key(label).elementHandle()));
  await key(labels[0]!).dispatchEvent('mousedown');
  await page.evaluate((crossed) => {
    for (const key of crossed.slice(1))
      for (let element = key as Element | null; element; element = element.parentElement)
        element.dispatchEvent(new MouseEvent('mouseenter'));
  }, keys);
  await page.dispatchEvent('body', 'mouseup');
}

test('keys are selected one by one, in a stroke, all at once or not at all', async ({ page }) => {
  await open(page, '单选');
  const { grid, key, told } = gridOf(page, '键盘布局');
  await key('D').click();
  // Selecting F replaces D, and a second click on F empties the selection.
  await key('F').click();
  await expect(told).toHaveText('KeyF');
  // The keyboard keeps this key to itself.
  await key('E').click();
  await expect(told).toHaveText('KeyF');
  await key('F').click();
  await expect(told).toHaveText('');
  await key('R').hover();
  await expect(grid.getByText('音量加')).toBeVisible();

  await open(page, '拖选');
  await stroke(page, ['S', 'D', 'F', 'G'], key);
  await expect(told).toHaveText('KeyS KeyD KeyF KeyG');
  // A stroke that begins on a selected key deselects what it crosses. H is only hovered after the
  // button is up, so it must stay out.
  await stroke(page, ['D', 'F'], key);
  await key('H').hover();
  await expect(told).toHaveText('KeyS KeyG');

  await open(page, '全选');
  await expect(told).toHaveText(/^Escape .* ArrowRight$/);
  // Everything starts selected, so a click takes Esc out and the list begins with Digit1.
  await key('Esc').click();
  await expect(told).toHaveText(/^Digit1 .* ArrowRight$/);

  await open(page, '禁选');
  await key('R').click();
  await expect(told).toHaveText('');
  await expect(grid.getByText('音量加')).toBeHidden();
});

test('a stroke paints keys, and the picker takes a colour from one', async ({ page }) => {
  await open(page, '单选');
  const { key, told } = gridOf(page, '灯效键盘布局');
  await stroke(page, ['S', 'D', 'F'], key);
  // The stroke is framed by one start and one finish, however many keys it crosses. Clicking S
  // afterwards is a stroke of its own and takes its paint away.
  await expect(told).toHaveText('start finish KeyA KeyS KeyD KeyF');
  await key('S').click();
  await expect(told).toHaveText('start finish start finish KeyA KeyD KeyF');

  const penAfter = async (label: string) => {
    // Switched on anew before each pick. A gives its colour to the pen; Q is not among the painted
    // keys and leaves the pen as it was. Neither click paints or adds a start and finish.
    await page.evaluate('appStore.state_lightCustomizationPage.penColorPickerOn = true');
    await key(label).click();
    return page.evaluate('legacyStore.state_灯效编辑.penColor');
  };
  expect(await penAfter('A')).toBe(0xffd000);
  expect(await penAfter('Q')).toBe(0xffd000);
  await expect(told).toHaveText('start finish start finish KeyA KeyD KeyF');
});
