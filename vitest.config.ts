import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    include: ['src/**/*.test.{ts,tsx}', 'tests/unit/**/*.test.ts'],
    setupFiles: ['tests/support/page_globals.ts'],
    testTimeout: 60_000,
    hookTimeout: 60_000,
  },
});
