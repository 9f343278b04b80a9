/** Everything that must hold before a change lands: types, lint, room borders, unit tests, real devices, browser tests. */
import { spawn } from 'node:child_process';
import { join } from 'node:path';
import {
  installPackages,
  preferOtherBrowsers,
  preferWindowlessChromium,
  requireChromium,
  requireVirtualDesktop,
  root,
  whyNoMachine,
} from './prepare.mjs';
import { forgetReport, readReport } from './test_report.mjs';

installPackages();
const env = { ...process.env, CHROMIUM: requireChromium(), LONGEST_WAIT: '180000' };
requireVirtualDesktop();
preferWindowlessChromium();
preferOtherBrowsers();
const withoutMachine = whyNoMachine();
process.chdir(root);
const kinds = ['unit', 'real_devices', 'browser'];
for (const kind of kinds) forgetReport(kind);

// One failure in a hundred runs must not keep good work from landing: a failed test runs once more.
const unitTests = ['run', '--retry=1', '--reporter=./scripts/unit_reporter.mjs'];
const browserTests = ['test', '--retries=1', '--reporter=./scripts/browser_reporter.mjs'];

const failed = [];
await Promise.all([
  !withoutMachine &&
    run('real devices', 'vitest', [...unitTests, '--config=tests/real_devices/vitest.config.ts']),
  run('type check', 'tsc', ['--noEmit']),
  run('lint', 'biome', ['check', '--error-on-warnings', '.']),
  run('room borders', 'depcruise', ['--config', '.dependency-cruiser.cjs', 'src']),
  run('unit tests', 'vitest', unitTests),
]);
// Beside them the machine of the real devices would hardly get a turn.
await run('browser tests', 'playwright', browserTests);

const reports = kinds.map(readReport);
for (const test of reports.flatMap(({ leftOut = [] }) => leftOut)) console.log(`Left out: ${test}`);
if (withoutMachine) console.log(`Left out: tests/real_devices: ${withoutMachine}`);
const unsteady = reports.flatMap((report) => report.unsteady);
if (unsteady.length > 0) console.log('\nUnsteady, each with a fault to find in the test or in the program:');
for (const { name, reason } of unsteady) console.log(`  ${name}\n    ${reason}`);
if (failed.length > 0) console.log(`\nNot in order: ${failed.join(', ')}`);
const sum = (figure) => reports.reduce((total, report) => total + report[figure], 0);
console.log(`\n${sum('passed')} passed, ${sum('failed')} failed`);
process.exit(failed.length > 0 ? 1 : 0);

/** Says how it went when it is over, and what was said meanwhile only where something is wrong. */
function run(title, command, args) {
  const started = Date.now();
  return new Promise((resolve) => {
    // Without the way to this folder, whose blanks would tear a command apart on Windows.
    const child = spawn(join('node_modules', '.bin', command), args, {
      env,
      stdio: ['ignore', 'pipe', 'pipe'],
      shell: process.platform === 'win32',
    });
    const output = [];
    child.stdout.on('data', (piece) => output.push(piece));
    child.stderr.on('data', (piece) => output.push(piece));
    child.on('error', (error) => end(false, String(error)));
    child.on('close', (code) => end(code === 0, Buffer.concat(output).toString()));

    function end(ok, said) {
      const seconds = ((Date.now() - started) / 1000).toFixed(1);
      console.log(`${ok ? 'ok    ' : 'FAILED'} ${title} (${seconds} s)`);
      if (!ok) {
        failed.push(title);
        console.log(said);
      }
      resolve();
    }
  });
}
