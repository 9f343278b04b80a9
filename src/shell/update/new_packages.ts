import { spawn } from 'node:child_process';
import { existsSync } from 'node:fs';
import { copyFile, readFile, writeFile } from 'node:fs/promises';
import { delimiter, dirname, join } from 'node:path';

const folder = 'node_modules';
/** Tells the program's start which packages are installed. */
const stamp = '.installed-lock.json';

/**
 * Fetches the packages that a new program needs beside those of the old one, which so stays whole where there is no
 * way to them. Gives the path of what is to be replaced; nothing when the old ones will do.
 */
export async function fetchPackages(root: string, newParts: string): Promise<string | undefined> {
  const lock = await readFile(join(newParts, 'package-lock.json'), 'utf8').catch(() => undefined);
  if (lock === undefined || lock === (await installedLock(root))) return undefined;
  if (!existsSync(join(newParts, 'package.json')))
    await copyFile(join(root, 'package.json'), join(newParts, 'package.json'));
  await installInto(newParts);
  await writeFile(join(newParts, folder, stamp), lock, { flush: true });
  return folder;
}

const installedLock = (root: string) => readFile(join(root, folder, stamp), 'utf8').catch(() => undefined);

/** As at the program's start. */
const installOptions = [
  '--include=dev',
  '--ignore-scripts',
  '--no-audit',
  '--no-fund',
  '--loglevel=error',
  // The user is looking on: where there is no network, more tries would cost him another minute.
  '--fetch-retries=1',
];

function installInto(cwd: string): Promise<void> {
  // A program that was started at login may not find npm, which lies beside Node.
  const PATH = [dirname(process.execPath), process.env['PATH']].join(delimiter);
  const npm = spawn('npm', ['ci', ...installOptions], {
    cwd,
    env: { ...process.env, PATH },
    stdio: ['ignore', 'inherit', 'inherit'],
    shell: process.platform === 'win32',
    windowsHide: true,
  });
  return new Promise((resolve, reject) => {
    npm.once('error', reject);
    npm.once('exit', (code) =>
      code === 0 ? resolve() : reject(new Error('The packages of the new program could not be installed')),
    );
  });
}
