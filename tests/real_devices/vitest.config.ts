/*
 * Has Vitest run the tests directly in tests/real_devices, allowing each test or hook 15 minutes.
 */
import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    name: 'real_devices',
    include: ['tests/real_devices/*.test.ts'],
    setupFiles: ['tests/support/page_globals.ts'],
    testTimeout: 900_000,
    hookTimeout: 900_000,
  },
});
