/*
 * Tests that an edit refused by the keyboard is kept in IndexedDB and finished by the next page,
 * although localStorage has been emptied. KeyQ ends as the B that was picked, and the stored copy
 * is gone afterwards.
 */
import { AppPage, expect, test } from '../support/app_page';
import { KeyPage } from '../support/key_page';

test.use({ locale: 'zh-CN' });

/** What the database has of devices. */
const kept = (app: AppPage) =>
  app.page.evaluate(async () => {
    const answer = <Value>(request: IDBRequest<Value>) =>
      new Promise<Value>((resolve) => {
        request.onsuccess = () => resolve(request.result);
      });
    const table = (await answer(indexedDB.open('unfinished')))
      .transaction('unfinished')
      .objectStore('unfinished');
    const copy = await answer<{ entries: object } | undefined>(table.get('unfinished'));
    return Object.keys(copy?.entries ?? {}).length;
  });

test('an edit that waits is finished after a log-out that has lost the local storage', async ({
  app,
  keyboard,
  service,
}) => {
  const { control } = service;
  const keys = new KeyPage(app);
  await keys.isDrawn();
  await control.fail({ how: 'refused', times: 10_000 }, keyboard);
  await keys.key('KeyQ').click();
  await keys.press('B').click();
  await keys.press('确认').click();
  await expect.poll(() => kept(app)).toBe(1);
  const context = app.page.context();
  await app.page.close();
  // The keyboard takes writes again only when the first page is closed, so the edit can be
  // finished by the second page alone.
  await control.heal(keyboard);

  const next = new AppPage(await context.newPage());
  // Runs before the page's own scripts, so the app never sees the old storage.
  await next.page.addInitScript(() => localStorage.clear());
  await next.page.goto('/');
  const held = async () => (await control.key('KeyQ', keyboard)).cells[0];
  await expect.poll(held).toEqual([0, 5, 0, 0]);
  await expect.poll(() => kept(next)).toBe(0);
});
