/*
 * Checks how the page starts: with a keyboard attached, under another host name, inside a foreign
 * frame, and with parts of it blocked. The failures are staged in the browser through aborted
 * requests or a throwing property, and the page must still show a message or its menu.
 */
import { expect, test } from '../support/app_page';

test('an attached keyboard appears with its menu', async ({ app }) => {
  await expect(app.page.getByRole('navigation')).toContainText('Lighting');
  expect(await app.store((store) => store.getCurrentDevice().deviceType.displayName)).toBe('Lumo 85');
});

test('whoever opens the page by the other name of this computer is sent on', async ({ page, baseURL }) => {
  await page.goto(`${baseURL!.replace('127.0.0.1', 'localhost')}/?a=1`);
  // Only the host changes; path and query must survive the redirect.
  expect(page.url()).toBe(`${baseURL}/?a=1`);
});

test('no website can show the page in a frame, and have its visitors click there', async ({
  page,
  baseURL,
  otherAddress,
}) => {
  await page.goto(`${otherAddress}/licences/packages.md`);
  // setContent keeps the foreign address of the page, so the frame has a parent of another origin.
  await page.setContent(`<iframe src="${baseURL}"></iframe>`);
  // Chromium puts its own error page where a frame was refused. The second frame may not exist at
  // first, hence the poll.
  await expect.poll(() => page.frames()[1]?.url()).toBe('chrome-error://chromewebdata/');
});

test.describe('whatever is missing, the window is never empty', () => {
  test('without the program itself', async ({ page }) => {
    // All but the script that asks for the others: into which of them the program is cut changes.
    await page.route(/assets\/(?!index-)[^/]*\.js$/, (route) => route.abort());
    await page.goto('/');
    await expect(page.getByRole('alert')).toContainText('could not be loaded');
  });

  test('without storage, which the browser forbids', async ({ page }) => {
    // Init scripts run before those of the page, so its first access to the storage already fails.
    await page.addInitScript(() =>
      Object.defineProperty(window, 'localStorage', {
        get() {
          throw new DOMException('Access is denied for this document.', 'SecurityError');
        },
      }),
    );
    await page.goto('/');
    await expect(page.getByRole('alert')).toContainText('Allow cookies and site data');
  });

  test('without texts, pictures and the search page', async ({ page, keyboard }) => {
    await page.route(/strings_json|menu_art|menu_button|status_icons|welcome_page|_logo/, (route) =>
      route.abort(),
    );
    await page.goto('/');
    await expect(page.getByRole('button', { name: '灯光设置' })).toBeVisible();
    // Playwright sets up a fixture only when a test names it, and without it no keyboard would be
    // attached.
    expect(keyboard).toBeTruthy();
  });
});
