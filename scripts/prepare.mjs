/** What every command needs first: the installed packages, and Chromium. Uses nothing but Node itself. */
import { spawnSync } from 'node:child_process';
import { existsSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { dirname, join, relative } from 'node:path';
import { fileURLToPath } from 'node:url';

export const root = join(dirname(fileURLToPath(import.meta.url)), '..');
const onWindows = process.platform === 'win32';

/** Ends the command with one sentence for the person in front of it. */
export function giveUp(sentence) {
  console.error(`\n${sentence}`);
  process.exit(1);
}

/** Installs the packages when there are none, or the lock file has changed since, or another system has installed them. */
export function installPackages() {
  const lock = readFileSync(join(root, 'package-lock.json'), 'utf8');
  const stamp = join(root, 'node_modules', '.installed-lock.json');
  const record = join(root, 'node_modules', '.package-lock.json');
  const installed = existsSync(record) ? packagesOf(readFileSync(record, 'utf8')) : {};
  const isStamped = existsSync(stamp) && readFileSync(stamp, 'utf8') === lock;
  // The stamp is copied with the folder, and does not tell the system.
  if (isStamped && !Object.values(installed).some(isForOtherSystem)) return;
  if (!isInstalled(packagesOf(lock), installed)) install();
  writeFileSync(stamp, lock);
}

/** Whoever has called npm himself needs no second time: its own record lists what it has installed. */
function isInstalled(wanted, installed) {
  const isSame = (path) => installed[path]?.integrity === wanted[path]?.integrity;
  const isLeftOut = (path) => wanted[path] && isForOtherSystem(wanted[path]) && !(path in installed);
  return Object.keys({ ...wanted, ...installed }).every((path) => isSame(path) || isLeftOut(path));
}

/** Each system has packages of its own, and only those are installed there. */
function isForOtherSystem({ os, cpu, libc: libcs }) {
  const isOther = (names, own) => names && !names.includes(own);
  return isOther(os, process.platform) || isOther(cpu, process.arch) || (libcs && isOther(libcs, ownLibc()));
}

let libc;
function ownLibc() {
  libc ??= process.report.getReport().header.glibcVersionRuntime ? 'glibc' : 'musl';
  return libc;
}

/** By the folder of each, without the program's own. */
function packagesOf(lock) {
  const { '': _, ...packages } = JSON.parse(lock).packages;
  return packages;
}

function install() {
  console.log('Installing packages …');
  // Where NODE_ENV says "production", npm would leave out what builds the page.
  const options = ['--include=dev', '--ignore-scripts', '--no-audit', '--no-fund', '--loglevel=error'];
  const done = spawnSync('npm', ['ci', ...options], {
    cwd: root,
    stdio: ['ignore', 'inherit', 'inherit'],
    shell: onWindows,
  });
  if (done.status !== 0)
    giveUp('The packages could not be installed: mend what npm names above, then start the command again.');
}

/**
 * The first of these folders, or of those inside, that belongs to another user: after one start with sudo they are
 * root's. Who is root himself may write anywhere.
 */
export function foreignFolder(folders, user = process.getuid?.()) {
  if (!user) return undefined;
  for (const folder of folders.filter((path) => existsSync(path))) {
    const inside = readdirSync(folder, { withFileTypes: true }).filter((entry) => entry.isDirectory());
    const paths = [folder, ...inside.map(({ name }) => join(folder, name))];
    const foreign = paths.find((path) => statSync(path).uid !== user) ?? foreignFolder(paths.slice(1), user);
    if (foreign) return foreign;
  }
  return undefined;
}

/** The path of a Chromium that can run the browser tests. It is installed where that needs no question. */
export function requireChromium() {
  return findChromium() ?? installChromium();
}

/** Where browsers of this kind lie on systems that have them outside the command path. */
const usualPlaces = {
  darwin: [
    '/Applications/Chromium.app/Contents/MacOS/Chromium',
    '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
    '/Applications/Microsoft Edge.app/Contents/MacOS/Microsoft Edge',
  ],
  win32: [
    'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
    'C:\\Program Files (x86)\\Microsoft\\Edge\\Application\\msedge.exe',
  ],
};

function findChromium() {
  if (process.env.CHROMIUM && existsSync(process.env.CHROMIUM)) return process.env.CHROMIUM;
  const lookup = onWindows ? 'where' : 'which';
  for (const name of ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome']) {
    const found = spawnSync(lookup, [name], { encoding: 'utf8' });
    if (found.status === 0) return found.stdout.split(/\r?\n/)[0];
  }
  return usualPlaces[process.platform]?.find((path) => existsSync(path));
}

function installChromium() {
  installWithSystem('chromium');
  return (
    findChromium() ??
    giveUp('The program needs Chromium: install it with your system, or set CHROMIUM to its path.')
  );
}

/** Browser tests take half as long in a Chromium without windows, and find it by themselves. Any other does as well. */
export function preferWindowlessChromium() {
  const name = 'chromium-headless-shell';
  if (process.platform === 'linux' && spawnSync('which', [name]).status !== 0) installWithSystem(name);
}

/** Without them the tests that need one are left out, and say so. */
export function preferOtherBrowsers() {
  const packages = { 'firefox-esr': 'firefox-esr', WebKitWebDriver: 'webkit2gtk-driver' };
  for (const [name, wanted] of Object.entries(packages))
    if (process.platform === 'linux' && spawnSync('which', [name]).status !== 0) installWithSystem(wanted);
}

/** What the tests of the desktop program need on Linux: a display that nobody sees, and a desktop on it. */
export function requireVirtualDesktop() {
  if (process.platform !== 'linux') return;
  const programs = { Xvfb: 'xvfb', openbox: 'openbox', 'dbus-daemon': 'dbus-daemon', lsof: 'lsof' };
  const missing = Object.keys(programs).filter((name) => spawnSync('which', [name]).status !== 0);
  if (missing.length === 0) return;
  if (!installWithSystem(...missing.map((name) => programs[name])))
    giveUp(`The tests of the desktop program need ${missing.join(', ')}: install them with your system.`);
}

/** What the machine of the tests with real devices is made of, by the packages that have it. */
const machineParts = {
  'qemu-system-x86': '/usr/bin/qemu-system-x86_64',
  busybox: '/usr/bin/busybox',
  kmod: '/usr/sbin/modprobe',
  systemd: '/usr/lib/udev/rules.d/73-seat-late.rules',
  udev: '/usr/bin/udevadm',
};

/** Installs them, and fetches a kernel. Gives the reason where there can be no such machine. */
export function whyNoMachine() {
  if (process.platform !== 'linux' || process.arch !== 'x64') return 'they need Linux on an x64 processor';
  const missing = Object.keys(machineParts).filter((name) => !existsSync(machineParts[name]));
  if (missing.length > 0 && !installWithSystem(...missing)) return `they need ${missing.join(', ')}`;
  const script = join(root, 'tests/real_devices/fetch_kernel.sh');
  const { status, stderr } = spawnSync(script, { encoding: 'utf8' });
  const reason = stderr.trim().split('\n').at(-1);
  return status === 0 ? undefined : `no kernel for them can be had (${reason})`;
}

/** Only where that needs no question; tells whether it is done. */
function installWithSystem(...packages) {
  const canInstall =
    process.platform === 'linux' && process.getuid?.() === 0 && existsSync('/usr/bin/apt-get');
  if (!canInstall) return false;
  console.log(`Installing ${packages.join(', ')} …`);
  const steps = [['update'], ['install', '-y', '--no-install-recommends', ...packages]];
  const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' };
  return steps.every((args) => spawnSync('apt-get', args, { stdio: 'ignore', env }).status === 0);
}

/** Without the two strokes npm takes the options for its own, and the program would start without them. */
export function refuseSwallowedOptions(command, options) {
  const swallowed = options.find((name) => process.env[`npm_config_${name.replaceAll('-', '_')}`]);
  const said = `npm ${command === 'start' ? command : `run ${command}`}`;
  if (swallowed) giveUp(`npm keeps --${swallowed} for itself: write "${said} -- --${swallowed} …".`);
}

/** A build could not replace what another user has built. */
export function refuseForeignFolders() {
  const foreign = foreignFolder([join(root, 'dist'), join(root, 'node_modules', '.vite-temp')]);
  if (!foreign) return;
  const name = relative(root, foreign);
  giveUp(
    `The folder ${name} belongs to another user, after a start with sudo perhaps: remove it with "sudo rm -r ${name}".`,
  );
}
