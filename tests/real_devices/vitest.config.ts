import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    name: 'real_devices',
    include: ['tests/real_devices/*.test.ts'],
    setupFiles: ['tests/support/page_globals.ts'],
    env: { LONGEST_WAIT: '180000' },
  },
});
