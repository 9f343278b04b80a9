/*
 * Opens the pages of the program in windows of many sizes and has findLayoutFaults measure each of
 * them inside the browser. lookAtEveryPage walks through menu, tabs and side tabs, and calls look
 * at each stop, which goes through the windows. Faults are gathered softly, so one run reports
 * them all with place and size. The warning for small windows is hidden by a style, as it would
 * cover what is to be measured.
 */
import type { Locator } from '@playwright/test';
import type { LanguageCode } from '../../src/JSON';
import { type AppPage, expect, test } from '../support/app_page';
import type { CloudServer } from '../support/cloud_server';
import { findLayoutFaults } from '../support/layout_faults';
import { MagneticPage } from '../support/magnetic_page';

/**
 * Width and height of the window. The first is small enough to bring up the warning that the
 * obstacles style hides.
 */
const sizes = [
  [1024, 640],
  [1280, 720],
  [1366, 768],
  [1440, 900],
  [1536, 864],
  [1557, 830],
  [1920, 1080],
  [2560, 1440],
] as const;

/** Who has a small window goes on all the same. */
const obstacles = '.size-guard { display: none !important }';

type Size = readonly [width: number, height: number];

/** Looks at what is open in these windows. A page may still be sliding in, so a fault has to last. */
async function look(app: AppPage, place: string, windows: readonly Size[] = sizes): Promise<void> {
  for (const [width, height] of windows) {
    await app.page.setViewportSize({ width, height });
    await app.refresh();
    // Soft, so that a fault fails the test but the walk goes on to the next window. The poll ends
    // at the first empty list, which lets a passing fault go by.
    await expect
      .configure({ soft: true })
      .poll(() => app.page.evaluate(findLayoutFaults), `${place} in ${width} x ${height}`)
      .toEqual([]);
  }
}

/**
 * Waits until the control says that it is open. Counting tabs before that could count those of the
 * page just left.
 */
const open = async (control: Locator, state: 'aria-pressed' | 'aria-selected') => {
  await control.click();
  await expect(control).toHaveAttribute(state, 'true');
};

/** Some lists open for users alone. */
async function signIn(app: AppPage, cloud: CloudServer): Promise<void> {
  const [email, password] = ['sizes@example.com', 'any password'];
  // The account must exist before the form is sent, since the test signs in and doesn't register.
  cloud.accounts.add({ name: 'sizes', gender: '', email, password });
  await app.store((store) => {
    store.isShowLogInOrRegisterPopUp = true;
  });
  const fields = app.page.locator('.account-form input');
  await fields.first().fill(email);
  await fields.last().fill(password);
  await app.page.locator('.account-form [type=submit]').click();
  await expect(app.page.locator('.user-name')).toHaveText('sizes');
}

/** Opens every page of the menu with all its tabs, and looks at each. */
async function lookAtEveryPage(app: AppPage, language: LanguageCode, windows?: readonly Size[]) {
  const { page } = app;
  await page.addStyleTag({ content: obstacles });
  await app.store((store, code) => {
    store.languageCode = code!;
  }, language);
  // Takes the label of the 更多 button from the texts of the language itself: for 'de' the module
  // and its export are both strings_json_de. Once a button has that name, the page is drawn in the
  // new language.
  const texts = await import(`../../src/JSON/strings_json_${language}.ts`);
  await expect(page.getByRole('button', { name: texts[`strings_json_${language}`].更多 })).toBeVisible();
  const entries = page.getByRole('navigation').getByRole('button');
  // Side tabs have the same role, so they are taken out here and walked through by the inner loop
  // instead.
  const tabs = page.locator('main [role="tab"]:not(.side-tabs-column *)');
  const sideTabs = page.locator('.side-tabs-column [role="tab"]');
  for (const entry of await entries.all()) {
    await open(entry, 'aria-pressed');
    const name = await entry.getAttribute('aria-label');
    // The first round runs even where there are no tabs, so that a plain page is looked at once,
    // as "1.1". The count is asked for anew each round, because opening a tab can change what is
    // there. With three side tabs under the first of two tabs and none under the second, the stops
    // are 1.1, 1.2, 1.3 and 2.1.
    for (let tab = 0; tab === 0 || tab < (await tabs.count()); tab += 1) {
      if (await tabs.count()) await open(tabs.nth(tab), 'aria-selected');
      for (let side = 0; side === 0 || side < (await sideTabs.count()); side += 1) {
        if (await sideTabs.count()) await open(sideTabs.nth(side), 'aria-selected');
        // Left out by the caller, windows is undefined here, and look falls back on all sizes.
        await look(app, `${name} ${tab + 1}.${side + 1}`, windows);
      }
    }
  }
}

// Two devices in two languages make four tests, each with its own sign-in and its own walk through
// all sizes.
for (const [device, simulate] of [
  ['keyboard', {}],
  ['mouse', { id: 9997 }],
] as const)
  test.describe(`of a ${device}`, () => {
    test.use({ simulate });

    for (const language of ['en', 'cn'] satisfies LanguageCode[])
      test(`every control is in reach in every window, and no scroll bar is idle: ${language}`, async ({
        app,
        cloud,
      }) => {
        await signIn(app, cloud);
        await lookAtEveryPage(app, language);
      });
  });

test('the longest languages have room in the smallest window that needs no warning', async ({
  app,
  cloud,
}) => {
  await signIn(app, cloud);
  await app.page.setViewportSize({ width: 1280, height: 720 });
  // One sign-in serves all three languages, as the page isn't reloaded between them.
  for (const language of ['de', 'es', 'ar'] satisfies LanguageCode[])
    await lookAtEveryPage(app, language, [[1280, 720]]);
});

test.describe('in the desktop program on a small laptop', () => {
  // It lays its page out for this height, and draws it smaller.
  test.use({ deviceScaleFactor: 0.65 });

  test('every page has room', async ({ app }) => {
    await app.store((store) => {
      store.companyConfig = { newSingleDriver: true };
    });
    // At a scale of 0.65 this window covers about 1104 × 575 pixels of the screen: 1698 × 0.65 and
    // 884 × 0.65.
    await lookAtEveryPage(app, 'de', [[1698, 884]]);
  });
});

test.describe('with all that rapid trigger offers', () => {
  test.use({ locale: 'zh-CN' });

  test('the travels are in reach in every window', async ({ app }) => {
    const page = new MagneticPage(app);
    await page.openTab('磁轴设置');
    await page.openSideTab('行程设置');
    await page.select('KeyQ');
    await page.toggle('全程连续快速触发').click();
    // The first switch has to be written before the next one is used.
    await page.isWritten();
    await page.toggle('单独设置按键再次按下触发').click();
    // lookAtEveryPage isn't used here, so the warning has to be hidden by the test itself.
    await app.page.addStyleTag({ content: obstacles });
    await look(app, 'rapid trigger');
  });
});
