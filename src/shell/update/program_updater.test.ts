/*
 * Updates a small made-up program in a temporary folder from a real local server, and compares the
 * files before and after. Tests put signed packages into `files`, which the server hands out, and
 * then call upgradeSoftware on an updater that knows the matching public key. The driver service
 * is only a flag, which the updater's callback switches. Failures are expected to answer false, to
 * leave the folder as it was and to log one error.
 */
import { execFileSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { deflateRawSync } from 'node:zlib';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { createSigningKey, packProgram, signatureOf } from '../../cloud_server/program_packages';
import { startServer } from '../../cloud_server/server';
import { updateCalls } from '../../cloud_server/update_calls';
import { ProgramUpdater } from './program_updater';

const key = createSigningKey();
/**
 * The server gets this very object, so tests can add, spoil or delete a download while it runs. It
 * has to be emptied between tests, not replaced.
 */
const files: Record<string, Uint8Array> = {};
let folder: string;
let server: Awaited<ReturnType<typeof startServer>>;
/**
 * False once an update has stopped the service, and true again only if the work done meanwhile
 * throws.
 */
const driver = { isRunning: true, restarts: 0 };

const installed = {
  'APPVersion.json': JSON.stringify({ APPVersion: '1.0.0', IOTVersion: '218', IOTMacVersion: '218' }),
  'company/company_a/CONFIG.json': 'old',
  'company/company_b/CONFIG.json': 'old',
  'package.json': 'old',
  'scripts/run.mjs': 'old',
  'notes/mine.txt': 'old',
  'node_modules/part/package.json': 'old',
  iot_driver: 'old driver',
};
/**
 * Three entries are spellings of `scripts/run.mjs`, which the first test expects to stay old
 * however it is written. `./notes/yours.txt` has to arrive as `notes/yours.txt`, and company_b is
 * left out so that its removal shows.
 */
const release = {
  'APPVersion.json': JSON.stringify({ APPVersion: '1.1.0', IOTVersion: '230', IOTMacVersion: '230' }),
  'company/company_a/CONFIG.json': 'new',
  'package.json': 'new',
  'scripts/run.mjs': 'new',
  './scripts/run.mjs': 'new',
  'Scripts/run.mjs': 'new',
  './notes/yours.txt': 'new',
};

beforeEach(async () => {
  folder = mkdtempSync(join(tmpdir(), 'program-'));
  for (const [path, text] of Object.entries(installed)) {
    mkdirSync(dirname(join(folder, path)), { recursive: true });
    writeFileSync(join(folder, path), text);
  }
  Object.assign(driver, { isRunning: true, restarts: 0 });
  for (const name of Object.keys(files)) delete files[name];
  server = await startServer([updateCalls({ firmware: {}, files })]);
  // Keeps expected errors out of the output and lets the failure tests count them.
  vi.spyOn(console, 'error').mockReturnValue();
});
afterEach(async () => {
  vi.restoreAllMocks();
  await server.stop();
  rmSync(folder, { recursive: true });
});

/**
 * Signs the bytes as they are now. Changing them later leaves a signature that no longer fits,
 * while offering spoiled bytes again gives them a valid one, so that a later check has to refuse
 * them.
 */
function offer(name: string, bytes: Uint8Array): void {
  files[name] = bytes;
  files[`${name}.sig`] = signatureOf(bytes, key.privateKey);
}

/**
 * Call it inside a test, since the folder and the port are new each time.
 */
const updater = (publicKey = key.publicKey) =>
  new ProgramUpdater(
    { root: folder, company: 'a', filesBase: `http://127.0.0.1:${server.port}/download`, publicKey },
    async (work) => {
      driver.isRunning = false;
      try {
        work();
      } catch (fault) {
        driver.isRunning = true;
        throw fault;
      }
    },
  );

/** All files of the program with what they hold. */
function program(): Record<string, string> {
  const found = readdirSync(folder, { recursive: true, withFileTypes: true }).filter((file) => file.isFile());
  const paths = found.map(({ parentPath, name }) => join(parentPath, name));
  // Cuts off the folder and the separator after it, so keys read like those of `installed`.
  return Object.fromEntries(paths.map((path) => [path.slice(folder.length + 1), readFileSync(path, 'utf8')]));
}
const versions = () => JSON.parse(program()['APPVersion.json']!);
const keptParts = () => Object.keys(program()).filter((path) => path.startsWith('.update/old/'));

/** A package that the new program needs, on a server of its own, and the lists that name it. */
function withPackage(): Record<string, string> {
  const place = mkdtempSync(join(tmpdir(), 'package-'));
  mkdirSync(join(place, 'package'));
  writeFileSync(join(place, 'package/package.json'), JSON.stringify({ name: 'part', version: '1.0.0' }));
  // npm expects the files of a package in one top folder of the archive, here `package`.
  files['part.tgz'] = execFileSync('tar', ['-czf', '-', '-C', place, 'package']);
  rmSync(place, { recursive: true });
  // Both lists are made from this one object, because `npm ci` refuses a lock that does not agree
  // with package.json.
  const list = { name: 'program', version: '1.1.0', dependencies: { part: '1.0.0' } };
  // The address leads npm to the test's own server, so no public registry has to know the package.
  const part = { version: '1.0.0', resolved: `http://127.0.0.1:${server.port}/download/part.tgz` };
  const lock = { ...list, lockfileVersion: 3, packages: { '': list, 'node_modules/part': part } };
  return { 'package.json': JSON.stringify(list), 'package-lock.json': JSON.stringify(lock) };
}

test('a new program takes the place of the old one, and keeps the number of the driver service in place', async () => {
  offer('program.zip', await packProgram(release));
  const heard: number[] = [];
  expect(
    await updater().upgradeSoftware('win', 'program.zip', undefined, (fraction) => heard.push(fraction)),
  ).toBe(true);
  expect(keptParts()).toContain('.update/old/package.json');
  // This is a new updater, so it has to find the kept parts in the folder; the exact comparison
  // below shows that they are gone.
  await updater().keepProgram();
  const { 'APPVersion.json': _, ...others } = program();
  expect(others).toEqual({
    'company/company_a/CONFIG.json': 'new',
    'package.json': 'new',
    'scripts/run.mjs': 'old',
    'notes/mine.txt': 'old',
    'notes/yours.txt': 'new',
    'node_modules/part/package.json': 'old',
    iot_driver: 'old driver',
  });
  // No driver service came along, so the number for `win` stays 218, although the release says
  // 230. The number for the other system is taken from the release.
  expect(versions()).toEqual({ APPVersion: '1.1.0', IOTVersion: '218', IOTMacVersion: '230' });
  // Sorting a copy by value shows that the progress never falls; equal neighbours are allowed.
  expect(heard).toEqual([...heard].sort((a, b) => a - b));
  expect([heard[0], heard.at(-1)]).toEqual([0, 1]);
});

test('the packages that a new program needs come with it', async () => {
  const lists = withPackage();
  offer('program.zip', await packProgram({ ...release, ...lists }));
  expect(await updater().upgradeSoftware('win', 'program.zip', undefined, () => {})).toBe(true);
  expect(program()).toMatchObject({
    'node_modules/part/package.json': expect.stringContaining('1.0.0'),
    'node_modules/.installed-lock.json': lists['package-lock.json'],
    '.update/old/node_modules/part/package.json': 'old',
  });
});

// `v231.4` is stored as 231. Bytes that begin with `MZ`, the mark of a Windows executable, leave
// the old file and its number 218, yet the upgrade still answers true.
test.each([
  { system: 'win', serverVersion: '231', bytes: 'new driver', file: 'new driver', number: '231' },
  { system: 'mac', serverVersion: 'v231.4', bytes: 'new driver', file: 'new driver', number: '231' },
  { system: 'win', serverVersion: '231', bytes: 'MZ for Windows', file: 'old driver', number: '218' },
] as const)(
  'a driver service ($bytes, $serverVersion, $system) comes with its number',
  async ({ system, serverVersion, bytes, file, number }) => {
    offer('program.zip', await packProgram(release));
    // The driver service travels as raw deflate data, and the signature is for the compressed
    // bytes.
    offer('driver', deflateRawSync(bytes));
    const request = { path: 'driver', serverVersion };
    expect(await updater().upgradeSoftware(system, 'program.zip', request, () => {})).toBe(true);
    expect(program()['iot_driver']).toBe(file);
    expect(versions()[system === 'mac' ? 'IOTMacVersion' : 'IOTVersion']).toBe(number);
  },
);

describe('the old program stays as it was, with its driver service,', () => {
  const withDriver = { path: 'driver', serverVersion: '231' };
  /** The library refuses to write such a name, so it is changed afterwards. */
  function renamed(bytes: Uint8Array, from: string, to: string): Uint8Array {
    // Latin-1 turns each byte into one character and back, so the binary parts survive. Both names
    // must have the same length, as `aa/outside` and `../outside` have, or the offsets within the
    // zip would no longer fit.
    return Buffer.from(Buffer.from(bytes).toString('latin1').replaceAll(from, to), 'latin1');
  }
  // Each row has a name, a step that spoils one thing, and perhaps another key or a request for
  // the driver service. The flipped bit leaves the old signature in place, whereas the cut package
  // is signed anew and has to fail as a zip.
  test.each<[string, () => unknown, { publicKey?: string; driver?: typeof withDriver }?]>([
    ['without a key', () => {}, { publicKey: '' }],
    ['with another key', () => {}, { publicKey: createSigningKey().publicKey }],
    ['without a signature', () => delete files['program.zip.sig']],
    ['after a flipped bit', () => (files['program.zip']![50]! ^= 1)],
    ['without a package', () => delete files['program.zip']],
    ['with a package that is none', () => offer('program.zip', Buffer.from('hello'))],
    ['with a cut package', () => offer('program.zip', files['program.zip']!.subarray(0, 300))],
    ['without versions', async () => offer('program.zip', await packProgram({ 'package.json': 'new' }))],
    [
      'with an entry outside its folder',
      async () => {
        const bytes = await packProgram({ ...release, 'aa/outside': 'new' });
        offer('program.zip', renamed(bytes, 'aa/outside', '../outside'));
      },
    ],
    [
      'with an older program that is named a newer one',
      async () => {
        // 0.9.9 is below the installed 1.0.0. The package is properly signed, so only its version
        // speaks against it.
        const older = { ...release, 'APPVersion.json': JSON.stringify({ APPVersion: '0.9.9' }) };
        offer('program.zip', await packProgram(older));
      },
    ],
    [
      'without the packages of the new one',
      async () => {
        offer('program.zip', await packProgram({ ...release, ...withPackage() }));
        // The program's own package stays whole and signed; only the install of what it needs can
        // fail.
        delete files['part.tgz'];
      },
    ],
    ['without the driver service', () => delete files['driver'], { driver: withDriver }],
    ['with an unsigned driver service', () => delete files['driver.sig'], { driver: withDriver }],
    ['with a broken driver service', () => offer('driver', Buffer.from('hello')), { driver: withDriver }],
    [
      'when a file stands where a folder has to be',
      async () => offer('program.zip', await packProgram({ ...release, 'notes/mine.txt/more': 'new' })),
    ],
    ['in a checkout', () => writeFileSync(join(folder, '.git'), '')],
  ])('%s', async (_, spoil, { publicKey, driver: request } = {}) => {
    // Everything is valid at first, so the one spoiled thing is what makes the update fail.
    offer('program.zip', await packProgram(release));
    offer('driver', deflateRawSync('new driver'));
    await spoil();
    // Taken after the spoiling, because the checkout case itself adds a file to the folder.
    const before = program();
    expect(await updater(publicKey).upgradeSoftware('win', 'program.zip', request, () => {})).toBe(false);
    expect(program()).toEqual(before);
    // This is the shared flag; the row's own `driver` is renamed to `request` so as not to hide
    // it. It holds whether the service was never stopped or was started again after a fault.
    expect(driver.isRunning).toBe(true);
    expect(console.error).toHaveBeenCalledOnce();
  });
});

test('there is one update at a time', async () => {
  offer('program.zip', await packProgram(release));
  const one = updater();
  // Both calls start on the same updater before either is awaited, so the second meets the first
  // still at work and answers false.
  const updates = [1, 2].map(() => one.upgradeSoftware('win', 'program.zip', undefined, () => {}));
  expect(await Promise.all(updates)).toEqual([true, false]);
});
