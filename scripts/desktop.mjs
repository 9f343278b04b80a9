/** Starts the program as a desktop program, in a window of its own. */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { existsSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import {
  giveUp,
  installPackages,
  refuseForeignFolders,
  refuseSwallowedOptions,
  requireChromium,
  root,
} from './prepare.mjs';
import { undoBrokenSwap, undoUpdate } from './program_swap.mjs';
import { cloudPort, isTaken, loadCloudAddresses, startCloud } from './servers.mjs';

const options = process.argv.slice(2);
/** Tells the program that starts again why it does, and nobody after it. */
const undoneUpdate = 'UNDONE_UPDATE';
const hasUndoneUpdate = undoneUpdate in process.env;
delete process.env[undoneUpdate];
refuseSwallowedOptions('desktop', ['hidden', 'data', 'page-port', 'driver-port', 'cloud']);
refuseForeignFolders();
await undoBrokenSwap(root).catch(({ message }) =>
  giveUp(`An update of the program was broken off and could not be undone: ${message}.`),
);
process.once('exit', (code) => {
  if (code === 0 || !undoUpdate(root)) return;
  console.error('The new program cannot start, so the one before starts again.');
  process.env[undoneUpdate] = 'yes';
  startAgain();
});
installPackages();
const chromium = requireChromium();
const cloudOption = options.filter((option) => option === '--cloud');
if (cloudOption.length > 0) {
  loadCloudAddresses();
  // Whoever has started one already uses that one.
  if (!(await isTaken(cloudPort))) await startCloud().isReady;
}
// A build lists the devices of its own brand alone, and the simulated keyboard is of this one.
const company = process.env.COMPANY || 'tessavik';

const { register } = await import('tsx/esm/api');
register();
const { runDesktopProgram } = await import('../src/shell/index.ts');
// Also at login the page has to be built with them.
const buildSettings = Object.entries(process.env).filter(([name]) => name.startsWith('VITE_'));
const startCommand = [
  ...['env', `COMPANY=${company}`, `CHROMIUM=${chromium}`],
  ...buildSettings.map(([name, value]) => `${name}=${value}`),
  ...[process.execPath, join(root, 'scripts/run.mjs'), 'desktop', '--hidden', ...cloudOption],
];
const updates = {
  filesBase: process.env.VITE_UPDATE_FILES_URL ?? '',
  publicKey: process.env.VITE_UPDATE_PUBLIC_KEY ?? '',
};
const surroundings = { root, company, chromium, startCommand, updates, hasUndoneUpdate, buildPage };
const isToStartAgain = await runDesktopProgram(options, surroundings).catch((error) => giveUp(error.message));
if (isToStartAgain) startAgain();
process.exit();

/** A process of its own, which outlives this one. The user is looking, so its window shows itself. */
function startAgain() {
  const command = [
    join(root, 'scripts/run.mjs'),
    'desktop',
    ...options.filter((word) => word !== '--hidden'),
  ];
  spawn(process.execPath, command, { cwd: root, detached: true, stdio: 'inherit' }).unref();
}

/** In a folder of its own: the page of npm start may be in use. Built again only when something has changed. */
async function buildPage() {
  const folder = join(root, 'dist', 'desktop', company);
  const stamp = join(folder, 'built');
  const settings = JSON.stringify(buildSettings.sort());
  const isBuiltWithThem = existsSync(stamp) && readFileSync(stamp, 'utf8') === settings;
  if (isBuiltWithThem && lastChange() < statSync(stamp).mtimeMs) return folder;
  const vite = join(root, 'node_modules/vite/bin/vite.js');
  // Programs of several brands may be started at once, each with a folder of its own.
  const howToBuild = ['--outDir', folder, '--logLevel', 'warn', '--bypass-lock'];
  const build = spawn(process.execPath, [vite, 'build', ...howToBuild], {
    cwd: root,
    stdio: ['ignore', 'inherit', 'inherit'],
    env: { ...process.env, COMPANY: company },
  });
  const [code] = await once(build, 'exit');
  if (code !== 0) throw new Error('The page could not be built: read what is said above.');
  writeFileSync(stamp, settings);
  return folder;
}

/** Folders count as well: they change when a file in them goes. */
function lastChange() {
  const folders = ['src', 'company'].map((name) => join(root, name));
  const inFolders = folders.flatMap((folder) =>
    readdirSync(folder, { recursive: true }).map((name) => join(folder, name)),
  );
  const settings = readdirSync(root).filter((name) => name.startsWith('.env'));
  const files = ['index.html', 'vite.config.ts', 'package-lock.json', ...settings].map((name) =>
    join(root, name),
  );
  return Math.max(...[...folders, ...inFolders, ...files].map((path) => statSync(path).mtimeMs));
}
