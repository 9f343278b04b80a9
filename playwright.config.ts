import { existsSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { defineConfig } from '@playwright/test';

/** Chromium without the windows, menus and address lines that nobody sees here: tests take half the time in it. */
const withoutWindows = '/usr/bin/chromium-headless-shell';

/** They begin first, or all cores but one would wait for them at the end. */
const longest = /(window_sizes|desktop|program_update|other_browsers)\.spec/;

export default defineConfig({
  testDir: 'tests/browser',
  globalSetup: './tests/support/serve_page.ts',
  outputDir: 'test-results/browser',
  fullyParallel: true,
  // Tests wait for the keyboard half of their time.
  workers: availableParallelism(),
  // Only what hangs takes that long, also on a slow or busy machine: no test needs a limit of its own.
  timeout: 900_000,
  // What a test expects in vain tells its developer soon. The acceptance run waits longer, since machines may be busy.
  expect: { timeout: Number(process.env['LONGEST_WAIT'] ?? 30_000) },
  reporter: 'line',
  projects: [
    { name: 'longest', testMatch: longest },
    { name: 'others', testIgnore: longest },
  ],
  use: {
    viewport: { width: 1557, height: 830 },
    launchOptions: {
      executablePath: existsSync(withoutWindows)
        ? withoutWindows
        : (process.env['CHROMIUM'] ?? '/usr/bin/chromium'),
      // Users have them, and they take room from the page.
      ignoreDefaultArgs: ['--hide-scrollbars'],
      // Without windows, texts would be up to a pixel wider than users see them.
      args: ['--font-render-hinting=none'],
    },
  },
});
