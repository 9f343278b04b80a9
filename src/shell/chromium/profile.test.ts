/*
 * Checks that a browser under `/snap` gets its profile inside that snap's own folder in the home
 * directory, and another one in the data folder.
 */
import { homedir } from 'node:os';
import { expect, test } from 'vitest';
import { profileFolder } from './profile';

test.each([
  { executable: '/usr/bin/chromium', folder: '/data/window' },
  { executable: '/snap/bin/chromium', folder: `${homedir()}/snap/chromium/common/data/window` },
  { executable: '/snap/chromium/current/chrome', folder: `${homedir()}/snap/chromium/common/data/window` },
])('$executable can write to $folder', ({ executable, folder }) => {
  expect(profileFolder(executable, '/data')).toBe(folder);
});
