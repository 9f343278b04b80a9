/*
 * Runs the start scripts and the driver service as real child processes and judges them mostly by
 * how they exit. The main part is whether a start can do without npm: `startsWith` builds a small
 * program folder with chosen packages, makes npm impossible to find, and sees whether the
 * preparation still succeeds. The rest covers a misplaced option, matching versions and a service
 * that loses its starter.
 */
import { spawn, spawnSync } from 'node:child_process';
import { once } from 'node:events';
import { cp, mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { expect, test } from 'vitest';
import versions from '../../APPVersion.json' with { type: 'json' };
import { version } from '../../src/driver_service/version';

test('an option that npm took for itself is missed aloud', () => {
  // Without the `--`, npm keeps an option for itself and hands it on only as a variable like this
  // one. The script has to notice that, stop, and show the right way to write it.
  const env = { ...process.env, npm_config_data: 'true' };
  const { status, stderr } = spawnSync(process.execPath, ['scripts/run.mjs', 'start'], {
    env,
    encoding: 'utf8',
  });
  expect(status).toBe(1);
  expect(stderr).toContain('npm start -- --data');
});

/**
 * The lock asks for `a` and `b` everywhere, and for the optional packages only where system,
 * processor and library fit. Taking the values from `process` makes the same entry fit on whatever
 * machine runs the test.
 */
const wanted = {
  a: { integrity: '1' },
  b: { integrity: '2' },
  'for-this-system': { integrity: '3', optional: true, os: [process.platform], cpu: [process.arch] },
  'for-another-system': { integrity: '4', optional: true, os: ['another'] },
  'for-another-processor': { integrity: '5', optional: true, os: [process.platform], cpu: ['another'] },
  'for-another-library': { integrity: '6', optional: true, os: [process.platform], libc: ['another'] },
};
const { a, b, 'for-this-system': own, 'for-another-system': foreign } = wanted;

/** Whether a start does without npm, which cannot be found. */
async function startsWith(installed?: object, { isStamped = false } = {}): Promise<boolean> {
  const root = await mkdtemp(join(tmpdir(), 'program-'));
  const list = (packages: object) => JSON.stringify({ packages });
  // The entry with the empty name is the program itself, as npm writes it in a lock. It is never
  // among the installed packages and must not count as missing.
  const lock = list({ '': { name: 'program' }, ...wanted });
  await mkdir(join(root, 'node_modules'));
  await cp('scripts/prepare.mjs', join(root, 'scripts/prepare.mjs'));
  await writeFile(join(root, 'package-lock.json'), lock);
  // The stamp is an exact copy of the lock, left in the packages folder.
  if (isStamped) await writeFile(join(root, 'node_modules/.installed-lock.json'), lock);
  // This is where npm itself lists what it has installed.
  if (installed) await writeFile(join(root, 'node_modules/.package-lock.json'), list(installed));
  const script = `import('${pathToFileURL(join(root, 'scripts/prepare.mjs'))}').then((it) => it.installPackages())`;
  // With an empty `PATH`, a start that needs npm fails. Status 0 therefore means that the packages
  // were found sufficient and left alone.
  const { status } = spawnSync(process.execPath, ['-e', script], { env: { PATH: '' } });
  await rm(root, { recursive: true });
  return status === 0;
}

test.each([
  ['all that this system needs', { a, b, 'for-this-system': own }, true],
  ['what another system needs', { a, b, 'for-another-system': foreign }, false],
  ['too little', { a, 'for-this-system': own }, false],
  ['another version', { ...wanted, b: { integrity: '7' } }, false],
  ['a package that nobody named', { ...wanted, c: { integrity: '8' } }, false],
  ['nothing', undefined, false],
])('the start leaves packages alone where npm has installed %s', async (_, installed, isLeftAlone) => {
  expect(await startsWith(installed)).toBe(isLeftAlone);
});

test('a folder that was copied after a start on another system gets the packages of this one', async () => {
  const installed = { a, b, 'for-another-system': foreign };
  // The stamp matches the lock in both calls, so it cannot decide alone: what is really installed
  // has to fit this system.
  expect(await startsWith(installed, { isStamped: true })).toBe(false);
  expect(await startsWith({ a, b, 'for-this-system': own }, { isStamped: true })).toBe(true);
});

test('the driver service is the version that the desktop program asks for', () => {
  // Both fields have to change together with `baseVersion`.
  const { IOTVersion, IOTMacVersion } = versions;
  expect([IOTVersion, IOTMacVersion]).toEqual([version.baseVersion, version.baseVersion]);
});

test('a driver service whose starter broke off early ends as well', async () => {
  const data = await mkdtemp(join(tmpdir(), 'driver-data-'));
  const service = spawn(
    process.execPath,
    ['--import', 'tsx', 'src/driver_service/main.ts', '--port', '0', '--data', data, '--simulate', 'none'],
    { stdio: ['ignore', 'ignore', 'ignore', 'ipc'] },
  );
  // Listening starts before the channel is closed, so the exit cannot be missed.
  const ended = once(service, 'exit');
  service.disconnect();
  // Code 0 and no signal mean that the service ended by itself and was not killed.
  expect(await ended).toEqual([0, null]);
  await rm(data, { recursive: true });
});
