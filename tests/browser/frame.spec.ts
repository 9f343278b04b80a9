/*
 * Tests what surrounds the pages for the single devices: the device list, the language, modules
 * that are fetched late, and messages. Failed fetches are made by aborting requests for certain
 * chunks, and success by lifting the route before the second try. The order of devices and the
 * choice of the current one are checked while others are plugged in, unplugged or slow to load.
 */
import { expect, test } from '../support/app_page';

test('every attached device is listed, the newest first, and a click makes it the current one', async ({
  app,
  service,
}) => {
  const { page } = app;
  const card = page.locator('.device-card');
  await expect(card).toContainText('Lumo 85');
  await expect(card.getByText('Simulated device')).toBeVisible();
  const second = await service.control.plug({ id: 2117, pid: 0x502d });
  await expect(card.locator('.device-list > *')).toHaveCount(2);
  // The newest device is first in the list, so this click selects the one just plugged in.
  await card.locator('.device-list > *').first().click();
  await expect(card).toContainText('Lumo 61');

  // A question about it must not be answered for the other one.
  await app.untilReady();
  await page.getByRole('button', { name: 'Factory Reset' }).click();
  await expect(page.getByRole('dialog')).toHaveCount(1);
  // Unplugged while its question is still open. The card must fall back to the first keyboard, and
  // the question must go with the device it was about.
  await service.control.unplug(second);
  await expect(card).toContainText('Lumo 85');
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test.describe('a mouse and then a keyboard', () => {
  test.use({ simulate: { id: 2145 } });

  test('keep their places when the page is loaded again, whichever comes first', async ({
    app,
    service,
    keyboard: mouse,
  }) => {
    const { page } = app;
    const keyboard = await service.control.plug();
    // Holds back the module for the mouse by 300 ms, so that the keyboard can be ready earlier.
    // The mouse was attached first and must still be first in the list and current.
    await page.route(/mouse_\w+-.*\.js/, async (route) => {
      await new Promise((done) => setTimeout(done, 300));
      await route.continue();
    });
    await page.reload();
    const listed = () =>
      app.store((store) => store.getCurrentDeviceList().map(({ deviceType }) => deviceType.devAddr));
    await expect.poll(listed).toEqual([mouse, keyboard]);
    expect(await app.store((store) => store.getCurrentDevice().deviceType.devAddr)).toBe(mouse);
    await service.control.unplug(keyboard);
  });
});

test('the language list changes every text and the next start remembers it', async ({ app }) => {
  const { page } = app;
  const menu = page.getByRole('navigation');
  await page.getByRole('button', { name: 'English' }).click();
  await page.getByRole('option').filter({ hasText: '中文简体' }).click();
  await expect(menu).toContainText('键盘设置');
  await expect(page.locator('html')).toHaveAttribute('lang', 'zh-CN');
  // After the reload the Chinese menu can only come from the remembered choice.
  await page.reload();
  await expect(menu).toContainText('键盘设置');
});

test('a page whose module cannot be fetched says so and comes with the second try', async ({ app }) => {
  const { page } = app;
  const chunks = /\/assets\/editors.*\.js/;
  await page.route(chunks, (route) => route.abort());
  await page.getByRole('button', { name: 'Lighting' }).click();
  const note = page.getByRole('alert');
  await expect(note).toContainText('Loading failed');
  // Leaving for another page must also take the note about the failed one away.
  await page.getByRole('button', { name: 'Keyboard' }).click();
  await expect(note).toHaveCount(0);

  await page.getByRole('button', { name: 'Lighting' }).click();
  // The route is lifted before the button in the note is pressed, so that this second try can
  // succeed without loading the whole page again.
  await page.unroute(chunks);
  await note.getByRole('button').click();
  await expect(note).toHaveCount(0);
});

test('a dialog that cannot be fetched says so, and opens with the next click', async ({ app }) => {
  const { page } = app;
  const chunks = /\/assets\/.*account.*\.js/;
  await page.route(chunks, (route) => route.abort());
  const signIn = page.getByRole('button', { name: 'Login', exact: true });
  await signIn.click();
  await expect(page.getByText('Loading failed')).toBeVisible();
  await page.unroute(chunks);
  // The failed fetch must not be remembered: the same click now fetches the module again and opens
  // the dialog.
  await signIn.click();
  await expect(page.getByRole('dialog')).toBeVisible();
});

test('a message goes only after somebody was there to read it', async ({ app }) => {
  const { page } = app;
  // Asks to edit a work that can't be loaded, which brings up the message. The name is handed over
  // as an argument because the callback runs in the page.
  const fail = (work: string) => app.store((store, work) => store.handleEditLightWork(work), work);
  const message = page.getByRole('alert').filter({ hasText: 'Loading failed' });
  const goesWhileHeIsThere = () =>
    expect
      .poll(async () => {
        // Every round refreshes before it counts. In these rounds the message goes, whereas in the
        // plain wait further down it has to stay.
        await app.refresh();
        return message.count();
      })
      .toBe(0);
  await fail('none');
  await expect(message).toBeVisible();
  await goesWhileHeIsThere();

  // From here on the store takes the user to have been idle for a while, so the next message has
  // nobody to read it.
  await app.store((store) => {
    store.mouseIdleDuration = 60;
  });
  await fail('none');
  await expect(message).toBeVisible();
  // Four seconds without a sign of the user must not remove the message. Only the refreshing
  // rounds after it may.
  await page.waitForTimeout(4000);
  await expect(message).toBeVisible();
  await goesWhileHeIsThere();
});
