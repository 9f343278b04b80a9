/*
 * Checks installDriver on real files in a temporary folder that is renewed for each test. The
 * first test passes the platform itself, so the expected names have no .exe wherever it runs.
 */
import { mkdir, mkdtemp, readdir, readFile, rm, stat, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { installDriver } from './install_driver';

let folder: string;
beforeEach(async () => {
  folder = await mkdtemp(join(tmpdir(), 'install-'));
});
afterEach(() => rm(folder, { recursive: true }));

test('the shipped service is copied once for each version, and older copies go', async () => {
  const folders = { program: join(folder, 'program'), data: join(folder, 'data') };
  await mkdir(folders.program);
  // A folder stays even with iot_driver in its name, because removeFile deletes plain files alone.
  await mkdir(join(folders.data, 'iot_driver_pictures'), { recursive: true });
  await writeFile(join(folders.program, 'iot_driver'), 'new', { mode: 0o755 });
  // The last one is left over from a copy that was broken off.
  for (const name of ['iot_driver_v217', 'iot_driver.log', 'clickLanguage', 'iot_driver_v218.part'])
    await writeFile(join(folders.data, name), 'old');

  const installed = await installDriver(folders, '218', 'linux');
  expect(installed).toBe(join(folders.data, 'iot_driver_v218'));
  expect((await readdir(folders.data)).sort()).toEqual([
    'clickLanguage',
    'iot_driver_pictures',
    'iot_driver_v218',
  ]);
  expect((await stat(installed!)).mode & 0o111).toBe(0o111);

  // The version is still 218, so the existing copy counts as installed and the changed program is
  // not copied over it.
  await writeFile(join(folders.program, 'iot_driver'), 'newer');
  await installDriver(folders, '218', 'linux');
  expect(await readFile(installed!, 'utf8')).toBe('new');
});

// The missing program is noticed before anything else, so the data folder need not exist.
test('a program that comes without a service has nothing to copy', async () => {
  expect(await installDriver({ program: folder, data: join(folder, 'data') }, '218')).toBeUndefined();
});
