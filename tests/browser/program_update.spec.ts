/*
 * Runs a copy of the desktop program on a virtual display against a local update server, and
 * follows it through updates that are refused, installed and undone. The server answers from the
 * objects release and releases, which the test changes between steps to offer another version or
 * signature. The steps build on each other: 9.1.0 has to be installed before the broken versions
 * can fall back to it. The second test starts a copy that is prepared by hand and takes its
 * display away.
 */
import { cp, mkdir, mkdtemp, readFile, rm, symlink, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from '@playwright/test';
import { createSigningKey, packProgram, signatureOf } from '../../src/cloud_server/program_packages';
import { startServer } from '../../src/cloud_server/server';
import { type Releases, updateCalls } from '../../src/cloud_server/update_calls';
import { DesktopProgram } from '../support/desktop_program';
import { Tray } from '../support/tray';
import { openVirtualDesktop } from '../support/virtual_desktop';

test.skip(process.platform !== 'linux', 'only Linux has displays that nobody sees');

const parts = ['src', 'scripts', 'company', 'index.html', 'vite.config.ts', 'tsconfig.json'];
const lists = ['APPVersion.json', 'package.json', 'package-lock.json'];

/**
 * Updates overwrite the program's own files, so each test works on a copy in a temporary folder.
 * The names are relative, so the tests must run from the root of the project. Node's modules are
 * only linked, by an absolute path that holds from anywhere; removing the copy removes the link
 * and not the modules.
 */
async function copyProgram(): Promise<string> {
  const root = await mkdtemp(join(tmpdir(), 'program-copy-'));
  for (const name of [...parts, ...lists]) await cp(name, join(root, name), { recursive: true });
  await symlink(join(process.cwd(), 'node_modules'), join(root, 'node_modules'));
  return root;
}

test('the program refuses a foreign package, installs its maker’s, and comes back from one that cannot start', async () => {
  const root = await copyProgram();
  const versions = JSON.parse(await readFile('APPVersion.json', 'utf8'));
  const pack = (APPVersion: string, files: Record<string, string>) =>
    packProgram({ 'APPVersion.json': JSON.stringify({ ...versions, APPVersion }), ...files });
  // The class on the body marks the new page, so that it can be found again in what the program
  // builds from it.
  const newPage = (await readFile('index.html', 'utf8')).replace('<body>', '<body class="new">');
  const file = await pack('9.1.0', { 'notes.txt': 'new', 'index.html': newPage });
  const release = { version_str: '9.1.0', lowest_version_str: '1.0.0', file_path: 'program.zip' };
  const key = createSigningKey();
  const releases: Releases = {
    firmware: {},
    programs: { tessavik: release },
    files: { 'program.zip': file, 'program.zip.sig': signatureOf(file, createSigningKey().privateKey) },
  };
  const server = await startServer([updateCalls(releases)]);
  const desktop = await openVirtualDesktop();
  const program = await DesktopProgram.create(desktop, {
    root,
    env: {
      VITE_UPDATE_API_URL: `http://127.0.0.1:${server.port}/api/v2`,
      VITE_UPDATE_FILES_URL: `http://127.0.0.1:${server.port}/download`,
      VITE_UPDATE_PUBLIC_KEY: key.publicKey,
    },
  });
  // Returns a function, so that expect.poll can ask again and again. The text is put between
  // single quotes in the script and so must not contain one itself.
  const shows = (text: string) => () => program.run(`document.body?.innerText.includes('${text}')`);
  // Finds and clicks the button in one go inside the page, so nothing can change in between. While
  // the button is missing or disabled, or a progress bar shows, the script returns false and the
  // poll tries again. It stops at the first true, so there is one click.
  const press = (text: string) =>
    expect
      .poll(() =>
        program.run(`(() => {
          const buttons = [...document.querySelectorAll('button, [role=button]')];
          const button = buttons.find(({ innerText }) => innerText.trim() === '${text}');
          if (!button || button.ariaDisabled === 'true' || document.querySelector('[role=progressbar]')) return false;
          button.click();
          return true;
        })()`),
      )
      .toBe(true);
  const undone = 'The new version does not start. The previous one is back.';
  // Waits until the old page no longer answers before it looks for the new one. Otherwise observe
  // could attach to the program that is just about to end.
  const startsAnew = async () => {
    await expect.poll(() => program.run('1').catch(() => 'gone')).toBe('gone');
    await program.observe();
  };
  const install = async () => {
    await press('Check for Updates');
    await expect.poll(shows('This app has been updated and will now restart')).toBe(true);
  };
  const update = async () => {
    await install();
    await startsAnew();
  };
  const isOfVersion9_1 = async () => {
    await press('More');
    await expect.poll(shows('V9.1.0_IOTV')).toBe(true);
  };
  // Signed with the right key, so the package is accepted and fails only when it runs. The file at
  // the given path holds nothing but the word new.
  const offerBroken = async (version: string, path: string) => {
    const broken = await pack(version, { [path]: 'new' });
    Object.assign(release, { version_str: version });
    releases.files = { 'program.zip': broken, 'program.zip.sig': signatureOf(broken, key.privateKey) };
  };
  try {
    const old = program.start();
    await program.observe();
    await press('More');
    await expect.poll(shows(`V${versions.APPVersion}_IOTV`)).toBe(true);
    // The first signature was made with another key. The program has to report a failure, keep its
    // version file and leave its driver running.
    await press('Check for Updates');
    await expect.poll(shows('The update could not be downloaded. Please try again later.')).toBe(true);
    expect(JSON.parse(await readFile(join(root, 'APPVersion.json'), 'utf8'))).toEqual(versions);
    expect(await program.processes()).toContain('iot_driver');

    // The package is the same as before; only the signature changes, so it alone decides between
    // refusal and installation.
    releases.files['program.zip.sig'] = signatureOf(file, key.privateKey);
    await install();
    await old.ended;
    // Whoever ends the new one before it has shown anything finds it at the next start.
    const tray = await Tray.open(desktop.env['DBUS_SESSION_BUS_ADDRESS']!);
    // Choosing fails until the new program has put its icon in the tray. The poll ends when the
    // choice goes through and returns nothing.
    await expect.poll(() => tray.choose('exit').catch(() => 'no icon')).toBeUndefined();
    expect(await readFile(join(root, 'dist/desktop/tessavik/index.html'), 'utf8')).toContain('class="new"');
    await expect.poll(() => program.processes()).toEqual([]);
    tray.close();
    program.start();
    await program.observe();
    await isOfVersion9_1();
    expect(await readFile(join(root, 'notes.txt'), 'utf8')).toBe('new');
    // Being ended early must not count as a failed start: 9.1.0 stays and no message tells of a
    // return.
    expect(await shows(undone)()).toBe(false);

    await offerBroken('9.2.0', 'src/shell/index.ts');
    await update();
    await isOfVersion9_1();
    await expect.poll(shows(undone)).toBe(true);

    // Its window comes, but not its page. It may be closed before the program itself gives up.
    await offerBroken('9.3.0', 'index.html');
    // Without keys the program has to give up by itself; with Alt and F4 the window is closed
    // first. Both rounds install the same 9.3.0, which is on offer again because the program went
    // back to 9.1.0.
    for (const keys of [[], ['Alt', 'F4']] as const) {
      await update();
      await expect.poll(shows('new')).toBe(true);
      await desktop.press(...keys);
      await startsAnew();
      await isOfVersion9_1();
      await expect.poll(shows(undone)).toBe(true);
    }
    // The answer may be lost with the browser.
    await program.run('desktopShell.exit(); 0').catch(() => {});
    await expect.poll(() => program.processes()).toEqual([]);
  } finally {
    // The program ends first, since it still uses the display, the server and the copied files.
    await program.end();
    await desktop.close();
    await server.stop();
    await rm(root, { recursive: true });
  }
});

test('a log-out tells nothing of a new program', async () => {
  const root = await copyProgram();
  await mkdir(join(root, '.update'));
  // Together with the page below, which is only a word, this makes the start look like the trial
  // of a new program whose page does not come up.
  await writeFile(join(root, '.update/trial.json'), '[]');
  await writeFile(join(root, 'index.html'), 'new');
  const desktop = await openVirtualDesktop();
  const program = await DesktopProgram.create(desktop, { root, env: {} });
  try {
    const { ended, output } = program.start();
    await program.observe();
    // Closing the display stands for the log-out. The program has to end by itself, without
    // blaming the new version in its output.
    await desktop.close();
    await ended;
    expect(output()).not.toContain('The new program cannot start');
  } finally {
    await program.end();
    await rm(root, { recursive: true });
  }
});
