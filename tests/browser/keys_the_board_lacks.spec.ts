/*
 * Simulates a keyboard whose layout is stored as unknown, tries to remap a key that it lacks, and
 * checks that the failed write leaves the picture of that key as it was.
 */
import { KeyLayout } from '../../src/keys';
import { expect, test } from '../support/app_page';
import { KeyPage } from '../support/key_page';

test.use({ locale: 'zh-CN', simulate: { id: 2116 } });

test('a key that only the picture has is not remapped, and does not look so', async ({
  app,
  keyboard,
  service,
}) => {
  const page = new KeyPage(app);
  // Nobody has described the layout, so the board of 85 keys is shown with 104.
  await app.store((store, layout) => store.setKeyLayout(layout as KeyLayout), KeyLayout.Unknown);
  await page.open('Fn层设置');
  await page.open('键盘设置');

  await page.key('Numpad5').click();
  await page.press('A').click();
  await page.press('确认').click();
  await expect(app.page.getByText('写入失败')).toBeVisible();
  await page.isWritten();
  await page.looks('Numpad5', 'default');

  // The same remap works for KeyQ, so the refusal above belongs to the key and not to the page.
  await page.remap('KeyQ', 'A');
  await page.looks('KeyQ', 'changed');
  const { cells } = await service.control.key('KeyQ', keyboard);
  expect(cells[0]).toEqual([0, 4, 0, 0]);
});
