import { expect, test } from '../support/app_page';

test('an attached keyboard appears with its menu', async ({ app }) => {
  await expect(app.page.getByRole('navigation')).toContainText(/灯光设置|Light/);
  expect(await app.store((store) => store.getCurrentDevice().deviceType.displayName)).toBeTruthy();
});
