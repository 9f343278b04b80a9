import { defineConfig } from '@playwright/test';

export default defineConfig({
  testDir: 'tests/browser',
  globalSetup: './tests/support/serve_page.ts',
  outputDir: 'test-results/browser',
  fullyParallel: true,
  // Tests wait for the keyboard half of their time.
  workers: '100%',
  timeout: 120_000,
  expect: { timeout: 15_000 },
  reporter: 'line',
  use: {
    viewport: { width: 1557, height: 830 },
    launchOptions: {
      executablePath: process.env['CHROMIUM'] ?? '/usr/bin/chromium',
      // Users have them, and they take room from the page.
      ignoreDefaultArgs: ['--hide-scrollbars'],
    },
  },
});
