/** Starts the program as a desktop program, in a window of its own. */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { join } from 'node:path';
import { giveUp, installPackages, requireChromium, root } from './prepare.mjs';

installPackages();
const chromium = requireChromium();
// A build lists the devices of its own brand alone, and the simulated keyboard is of this one.
const company = process.env.COMPANY || 'tessavik';

const { register } = await import('tsx/esm/api');
register();
const { runDesktopProgram } = await import('../src/shell/index.ts');
const startCommand = [
  ...['env', `COMPANY=${company}`, `CHROMIUM=${chromium}`],
  ...[process.execPath, join(root, 'scripts/run.mjs'), 'desktop', '--hidden'],
];
const surroundings = { root, company, chromium, startCommand, buildPage };
await runDesktopProgram(process.argv.slice(2), surroundings).catch((error) => giveUp(error.message));
process.exit();

/** In a folder of its own: the page of npm start may be in use. */
async function buildPage() {
  const folder = join(root, 'dist', 'desktop');
  const build = spawn(
    process.execPath,
    [join(root, 'node_modules/vite/bin/vite.js'), 'build', '--outDir', folder, '--logLevel', 'warn'],
    { cwd: root, stdio: ['ignore', 'inherit', 'inherit'], env: { ...process.env, COMPANY: company } },
  );
  const [code] = await once(build, 'exit');
  if (code !== 0) throw new Error('The page could not be built: read what is said above');
  return folder;
}
