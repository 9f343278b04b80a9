/*
 * Remaps, disables and restores keys on simulated keyboards of three sizes, then checks both what
 * the device holds and how the keys look on the page. The long test fills two profiles and the Fn
 * layer step by step, then unplugs the keyboard and reloads the page, so that the looks at the end
 * have to come from the device. Its steps share one keyboard, so the checks at the end depend on
 * each edit before them. The last test covers two keys that are bound as a pair.
 */
import { expect, test } from '../support/app_page';
import { KeyPage } from '../support/key_page';

test.use({ locale: 'zh-CN' });
// A keyboard that is read for the first time takes a quarter of a minute, and is read three times here.

/** The actions of a key in the profile in use, and on the Fn layer for Windows. */
const actionsOf = (key: { cells: number[][]; fnCells: { win: number[][] } }) => ({
  action: key.cells[0],
  fnAction: key.fnCells.win[0],
});

for (const [keys, id] of [
  [61, 2117],
  [85, 2116],
  [104, 2118],
] as const) {
  test.describe(`a keyboard with ${keys} keys`, () => {
    test.use({ simulate: { id } });

    test('keeps what its keys were told to do', async ({ app, keyboard, service }) => {
      const page = new KeyPage(app);
      const holds = async (key: string) => actionsOf(await service.control.key(key, keyboard));
      await page.isDrawn();
      // Fresh from the factory there is nothing to show, and nothing to write.
      await expect(page.picture.locator('[data-look]:not([data-look="default"])')).toHaveCount(0);
      // Looks at the first byte of every report so far. Those below 128 count as writes, and
      // opening the page must not have caused one.
      const commands = (await service.control.reports(keyboard)).map(({ bytes }) => bytes[0]!);
      expect(commands.filter((command) => command < 128)).toEqual([]);

      // Two letters on one key fill two cells: A is 4 and B is 5.
      await page.remap('KeyQ', 'A', 'B');
      expect(await holds('KeyQ')).toMatchObject({ action: [0, 4, 5, 0] });

      await page.openPanel('禁用按键');
      await page.key('KeyE').click();
      await page.press('禁用按键').click();
      await page.isWritten();
      expect(await holds('KeyE')).toMatchObject({ action: [0, 0, 0, 0] });
      const { action } = await holds('Fn');
      await page.key('Fn').click();
      await page.press('禁用按键').click();
      await app.page.getByRole('dialog').getByText('取消').click();
      // The dialog was cancelled, so Fn has to keep the action read just before. Disabled, it
      // would read [0, 0, 0, 0] like the key E above.
      expect(await holds('Fn')).toMatchObject({ action });
      await page.key('Fn').click();

      await page.openPanel('组合键');
      await page.remap('KeyR', 'C');
      expect(await holds('KeyR')).toMatchObject({ action: [0, 6, 0, 0] });
      await page.key('KeyR').click();
      await page.aside('恢复按键').click();
      await page.isWritten();
      // A key's own letter stands in the third cell and a chosen one in the second. R restored is
      // therefore [0, 0, 21, 0], which differs from R remapped to the letter R.
      expect(await holds('KeyR')).toMatchObject({ action: [0, 0, 21, 0] });

      await page.open('Fn层设置');
      await page.remap('KeyT', 'D');
      // Compares both actions in full: the Fn layer gets D, which is 7, while the key itself keeps
      // its T, which is 23.
      expect(await holds('KeyT')).toEqual({ action: [0, 0, 23, 0], fnAction: [0, 7, 0, 0] });

      await page.open('键盘设置');
      await page.chooseProfile('板载 2');
      await page.remap('KeyY', 'F');
      expect(await holds('KeyY')).toMatchObject({ action: [0, 9, 0, 0] });

      await service.control.unplug(keyboard);
      // The picture has to vanish first, so that the keyboard is really gone before it returns.
      await expect(page.picture).toHaveCount(0);
      await service.control.plugAgain(keyboard);
      await app.untilReady();
      await app.page.reload();
      await app.untilReady();

      // The second profile is still in use after the return, so Y looks changed and Q does not. In
      // the first profile it is the other way round.
      await page.looks('KeyY', 'changed');
      await page.looks('KeyQ', 'default');
      await page.chooseProfile('板载 1');
      await page.looks('KeyY', 'default');
      await page.looks('KeyQ', 'changed');
      await page.tells('KeyQ', 'A + B');
      await page.looks('KeyE', 'disabled');
      await page.looks('KeyR', 'default');
      await page.open('Fn层设置');
      await page.looks('KeyT', 'changed');
      await page.tells('KeyT', 'Fn + T');
    });
  });
}

test('disabling one key of a pair lets the other go', async ({ app, keyboard, service }) => {
  const page = new KeyPage(app);
  const modeOf = async (key: string) => (await service.control.key(key, keyboard)).magnetic.mode;
  // Taken before the pair is made, as the mode that both keys have to return to.
  const plainMode = await modeOf('KeyD');
  await page.isDrawn();
  await app.store((store) => {
    // Sets up the pair directly in the store and sends it to the device, since only the undoing is
    // tried on the page.
    Object.assign(store.state_高级键_SnapKey, { 按键1: 'KeyA', 按键2: 'KeyD' });
    store.同步到设备_高级键_SnapKey();
  });
  await page.isWritten();
  expect(await modeOf('KeyD')).not.toBe(plainMode);
  await page.looks('KeyD', 'changed');

  await page.openPanel('禁用按键');
  await page.key('KeyA').click();
  await page.press('禁用按键').click();
  await page.isWritten();
  // Disabling A has to dissolve the whole pair. If D kept its mode, it would still be tied to a
  // key that no longer does anything.
  expect([await modeOf('KeyA'), await modeOf('KeyD')]).toEqual([plainMode, plainMode]);
  expect(actionsOf(await service.control.key('KeyA', keyboard)).action).toEqual([0, 0, 0, 0]);
  await page.looks('KeyD', 'default');
});
