/*
 * Checks that the default data folder follows XDG_DATA_HOME only when that holds an absolute path.
 */
import { homedir } from 'node:os';
import { join } from 'node:path';
import { afterEach, expect, test, vi } from 'vitest';
import { readOptions } from './options';

afterEach(() => vi.unstubAllEnvs());

// On Windows and macOS userDataFolder returns before it reads the variable, so these rows would
// fail there.
test.skipIf(process.platform !== 'linux').each([
  { named: '/srv/data', folder: '/srv/data' },
  { named: '', folder: join(homedir(), '.local/share') },
  { named: 'data', folder: join(homedir(), '.local/share') },
])('with XDG_DATA_HOME "$named" the data lie below $folder', ({ named, folder }) => {
  vi.stubEnv('XDG_DATA_HOME', named);
  expect(readOptions([]).data).toBe(join(folder, 'device-configurator/driver-data'));
});
