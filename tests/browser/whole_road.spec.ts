import { expect, test } from '../support/app_page';
import { MagneticPage } from '../support/magnetic_page';

test.use({ locale: 'zh-CN', viewport: { width: 1280, height: 720 } });

/** The road of a new user, on the smallest screen: every step ends in what the keyboard holds. */
test('a key is remapped, its travel set and the light changed', async ({ app, keyboard, service }) => {
  const page = new MagneticPage(app);
  const before = await service.control.state(keyboard);
  await page.isDrawn();

  await page.remap('KeyQ', 'A');
  await page.looks('KeyQ', 'changed');

  await page.openTab('磁轴设置');
  await page.select('KeyQ');
  await page.type('按下行程', '1.25');
  await page.isWritten();

  await app.page.getByRole('button', { name: '灯光设置', exact: true }).click();
  await app.page.getByRole('button', { name: '常亮', exact: true }).click();
  const effect = async () => (await service.control.state(keyboard)).mainLight[0];
  await expect.poll(effect).toBe(1);

  const key = await service.control.key('KeyQ', keyboard);
  expect(key.cells[0]).toEqual([0, 4, 0, 0]);
  expect(key.magnetic).toMatchObject({ travel: 125 });

  // Nothing else has moved.
  const after = await service.control.state(keyboard);
  const changedPlaces = after.magnetic.flatMap((mode, place) =>
    JSON.stringify(mode) === JSON.stringify(before.magnetic[place]) ? [] : [place],
  );
  expect(changedPlaces).toHaveLength(1);
  expect(after.sideLight).toEqual(before.sideLight);
});
