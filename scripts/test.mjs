/** Everything that must hold before a change lands: types, lint, room borders, unit tests, browser tests. */
import { spawn, spawnSync } from 'node:child_process';
import { existsSync, mkdirSync, readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { findChromium, giveUp, installPackages, root } from './prepare.mjs';

installPackages();
const chromium = findChromium() ?? installChromium();
const env = { ...process.env, CHROMIUM: chromium };
const reports = join(root, 'test-results');
mkdirSync(reports, { recursive: true });

const bin = (name) => join(root, 'node_modules', '.bin', name);
const unitReport = join(reports, 'unit.json');
const browserReport = join(reports, 'browser.json');
for (const report of [unitReport, browserReport]) rmSync(report, { force: true });

const failed = [];
const checks = await Promise.all([
  run('type check', 'tsc', ['--noEmit']),
  run('lint', 'biome', ['check', '--error-on-warnings', '.']),
  run('room borders', 'depcruise', ['--config', '.dependency-cruiser.cjs', 'src']),
]);
for (const check of checks) report(check);
report(
  await run('unit tests', 'vitest', [
    'run',
    '--reporter=dot',
    '--reporter=json',
    `--outputFile.json=${unitReport}`,
  ]),
);
report(await run('browser tests', 'playwright', ['test']));

const unit = readReport(unitReport);
const browser = readReport(browserReport);
const passedTests =
  (unit?.numPassedTests ?? 0) + (browser?.stats.expected ?? 0) + (browser?.stats.flaky ?? 0);
const failedTests = (unit?.numFailedTests ?? 0) + (browser?.stats.unexpected ?? 0);
if (failed.length > 0) console.log(`\nNot in order: ${failed.join(', ')}`);
console.log(`\n${passedTests} passed, ${failedTests} failed`);
process.exit(failed.length > 0 ? 1 : 0);

function run(title, command, args) {
  const started = Date.now();
  return new Promise((resolve) => {
    const child = spawn(bin(command), args, {
      cwd: root,
      env,
      stdio: ['ignore', 'pipe', 'pipe'],
      shell: process.platform === 'win32',
    });
    const output = [];
    child.stdout.on('data', (piece) => output.push(piece));
    child.stderr.on('data', (piece) => output.push(piece));
    child.on('error', (error) => resolve({ title, ok: false, seconds: 0, output: String(error) }));
    child.on('close', (code) =>
      resolve({
        title,
        ok: code === 0,
        seconds: (Date.now() - started) / 1000,
        output: Buffer.concat(output).toString(),
      }),
    );
  });
}

function report({ title, ok, seconds, output }) {
  console.log(`${ok ? 'ok    ' : 'FAILED'} ${title} (${seconds.toFixed(1)} s)`);
  if (ok) return;
  failed.push(title);
  console.log(output);
}

function readReport(path) {
  return existsSync(path) ? JSON.parse(readFileSync(path, 'utf8')) : undefined;
}

function installChromium() {
  const howTo = 'The browser tests need Chromium: install it with your system, or set CHROMIUM to its path.';
  const canInstall =
    process.platform === 'linux' && process.getuid?.() === 0 && existsSync('/usr/bin/apt-get');
  if (!canInstall) giveUp(howTo);
  console.log('Installing Chromium …');
  for (const args of [['update'], ['install', '-y', '--no-install-recommends', 'chromium']]) {
    const step = spawnSync('apt-get', args, {
      stdio: 'ignore',
      env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
    });
    if (step.status !== 0) giveUp(howTo);
  }
  return findChromium() ?? giveUp(howTo);
}
