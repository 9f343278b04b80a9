/*
 * Binds advanced keys of all four kinds through the page and compares each with what the simulated
 * keyboard then holds. AdvancedKeysPage adds the steps of the editors to MagneticPage: open an
 * editor, choose a key, confirm. The single test builds on itself: the bindings made first are
 * read back after the keyboard was unplugged, and one is removed at the end.
 */
import { expect, test } from '../support/app_page';
import { MagneticPage } from '../support/magnetic_page';

test.use({ locale: 'zh-CN' });

/**
 * Usage ids of the USB HID keyboard page, as they appear in the cells read from the keyboard.
 */
const usage = { A: 4, B: 5, C: 6, D: 7 };

/** The advanced keys as a user drives them, in Chinese. */
class AdvancedKeysPage extends MagneticPage {
  async openEditor(name: '动态键程' | '按住/单击' | '切换开关' | 'SnapKey'): Promise<void> {
    await this.tab(name).click();
    await expect(this.tab(name)).toHaveAttribute('aria-selected', 'true');
  }
  /** The editor loads what the key does at the page's next refresh. */
  async edit(key: string, label: string): Promise<void> {
    await this.select(key);
    await expect(this.app.page.locator('.advanced-key-content')).toContainText(label);
  }
  async confirm(): Promise<void> {
    await this.press('确认').click();
    // Waiting here lets a caller read the keyboard straight after confirm.
    await this.isWritten();
  }
  /**
   * Keys and bindings are both sorted, so the order in which they were made does not matter: D and
   * A give SnapKey KeyA+KeyD.
   */
  bindings = () =>
    this.app.store((store) =>
      store.高级键_当前绑定项
        .map(({ type, originalKeys }) => `${type} ${originalKeys.sort().join('+')}`)
        .sort(),
    );
}

test('advanced keys are what the keyboard holds, until they are taken back', async ({
  app,
  keyboard,
  service,
}) => {
  const page = new AdvancedKeysPage(app);
  const { keyboard: typed, mouse } = app.page;
  const holds = (key: string) => service.control.key(key, keyboard);
  await page.isDrawn();
  await page.tab('高级键').click();
  await expect(page.tab('动态键程')).toBeVisible();

  await page.edit('KeyQ', 'Q');
  // This A goes to the first slot. The X typed into the dialog below must not replace it, which
  // the cells show later.
  await typed.press('a');
  // What is pressed in a dialog is not for the editor behind it.
  await app.page.getByText('0.70mm').first().click();
  await typed.press('x');
  await page.dialog().getByRole('button', { name: '取消' }).last().click();

  // Without a point at which they are sent, the key would be dead.
  await page.press('确认').click();
  await expect(app.page.getByText('请先点击按键旁的“+”，设置触发时机')).toBeVisible();
  expect(await page.bindings()).toEqual([]);

  const points = app.page.locator('.dks-points').first();
  await points.getByRole('button', { name: '1', exact: true }).click();
  const grip = (await points.locator('.dks-grip').boundingBox())!;
  const strip = (await points.boundingBox())!;
  await mouse.move(grip.x + 5, grip.y + 5);
  await mouse.down();
  // Dragging the grip by a quarter of the strip stretches the first point's action towards the
  // next point.
  await mouse.move(grip.x + strip.width / 4, grip.y + 5, { steps: 4 });
  await mouse.up();
  await points.getByRole('button', { name: '4', exact: true }).click();
  // Tab moves on to the second slot, which takes the B.
  await typed.press('Tab');
  await typed.press('b');
  await app.page.locator('.dks-points').nth(1).getByRole('button', { name: '4', exact: true }).click();
  await page.confirm();
  const dks = await holds('KeyQ');
  expect(dks.cells.slice(0, 2)).toEqual([
    [0, usage.A, 0, 0],
    [0, usage.B, 0, 0],
  ]);
  // Point 4 adds 1 << 6 = 64 to both slots. The stretched action at point 1 adds 2 to the first,
  // so they hold 66 and 64.
  expect(dks.magnetic).toMatchObject({ triggers: [2 + (1 << 6), 1 << 6, 0, 0] });

  await page.openEditor('按住/单击');
  await page.edit('KeyW', 'W');
  await typed.press('c');
  await typed.press('Tab');
  await typed.press('d');
  const time = app.page.getByRole('slider');
  await time.click({ delay: 90 });
  // Where the click lands depends on the slider's width, so the value is read and the arrow key is
  // checked as a step of 10 from it.
  const chosen = Number(await time.getAttribute('aria-valuenow'));
  await typed.press('ArrowRight');
  await expect(time).toHaveAttribute('aria-valuenow', String(chosen + 10));
  await page.confirm();
  expect((await holds('KeyW')).cells.slice(0, 2)).toEqual([
    [0, usage.C, 0, 0],
    [0, usage.D, 0, 0],
  ]);

  await page.openEditor('切换开关');
  await page.edit('KeyE', 'E');
  await page.press('A').click();
  await page.confirm();
  expect((await holds('KeyE')).cells[0]).toEqual([0, usage.A, 0, 0]);

  await page.openEditor('SnapKey');
  await typed.press('d');
  await typed.press('Tab');
  await typed.press('a');
  await page.confirm();

  const all = ['DKS KeyQ', 'MT KeyW', 'SnapKey KeyA+KeyD', 'TGL KeyE'].sort();
  expect(await page.bindings()).toEqual(all);
  const modes = await Promise.all(['KeyQ', 'KeyW', 'KeyE', 'KeyA', 'KeyD'].map(holds));
  // Five keys give four modes, because the two keys of the SnapKey pair share theirs.
  expect(new Set(modes.map(({ magnetic }) => magnetic.mode)).size).toBe(4);

  await service.control.unplug(keyboard);
  await expect(page.picture).toHaveCount(0);
  await service.control.plugAgain(keyboard);
  await app.untilReady();
  // The bindings come back some time after the keyboard does, hence the polling.
  await expect.poll(page.bindings).toEqual(all);

  await page.isDrawn();
  await page.tab('高级键').click();
  await page.select('KeyQ');
  await page.aside('恢复按键').click();
  await page.isWritten();
  // The restored key holds its own usage again, 20 for Q, in the third place and not in the second
  // as the bound actions do.
  expect((await holds('KeyQ')).cells[0]).toEqual([0, 0, 20, 0]);
  expect(await page.bindings()).toHaveLength(3);
});
