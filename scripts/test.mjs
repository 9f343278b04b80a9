/** Everything that must hold before a change lands: types, lint, room borders, unit tests, browser tests. */
import { spawn } from 'node:child_process';
import { existsSync, mkdirSync, readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { installPackages, requireChromium, requireVirtualDesktop, root } from './prepare.mjs';

installPackages();
const env = { ...process.env, CHROMIUM: requireChromium() };
requireVirtualDesktop();

// Without the way to this folder, whose blanks would tear a command apart on Windows.
const bin = (name) => join('node_modules', '.bin', name);
const unitReport = join('test-results', 'unit.json');
const browserReport = join('test-results', 'browser.json');
process.chdir(root);
mkdirSync('test-results', { recursive: true });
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
