/** Starts the program: builds the page, runs the local driver service, serves the page and opens it. */
import { spawn } from 'node:child_process';
import { createConnection } from 'node:net';
import { join } from 'node:path';
import { giveUp, installPackages, requireNode, root } from './prepare.mjs';

const driverPort = 3814;
const pagePort = 3815;
const address = `http://127.0.0.1:${pagePort}`;

requireNode();
if (await answers(driverPort))
  giveUp(
    `Port ${driverPort} is taken: end the program that uses it (an older driver service, perhaps), then start again.`,
  );
if (await answers(pagePort))
  giveUp(`Port ${pagePort} is taken: end the program that uses it, then start again.`);
installPackages();

const { build, preview } = await import('vite');
await build({ root, logLevel: 'warn' });

const service = spawn(
  process.execPath,
  ['--import', 'tsx', join(root, 'src/driver_service/main.ts'), ...process.argv.slice(2)],
  { cwd: root, stdio: ['ignore', 'inherit', 'inherit'] },
);
let stopping = false;
service.on('exit', () => {
  if (!stopping) giveUp('The driver service has ended: read its last line above, then start again.');
});
await waitForService();

const page = await preview({ root, logLevel: 'warn', preview: { port: pagePort, strictPort: true } });
console.log(`\nOpen ${address} in a browser. Ctrl-C ends the program.`);
openBrowser();

for (const signal of ['SIGINT', 'SIGTERM']) process.once(signal, stop);

async function stop() {
  stopping = true;
  service.kill('SIGTERM');
  await Promise.race([page.close(), new Promise((done) => setTimeout(done, 1000))]);
  process.exit(0);
}

function answers(port) {
  return new Promise((resolve) => {
    const socket = createConnection({ host: '127.0.0.1', port });
    socket.once('connect', () => resolve(true) || socket.destroy());
    socket.once('error', () => resolve(false));
  });
}

async function waitForService() {
  for (let attempt = 0; attempt < 100; attempt += 1) {
    if (await answers(driverPort)) return;
    await new Promise((done) => setTimeout(done, 100));
  }
  giveUp('The driver service does not answer: read its last line above, then start again.');
}

function openBrowser() {
  const opener = { darwin: ['open'], win32: ['cmd', '/c', 'start', ''] }[process.platform] ?? ['xdg-open'];
  const hasDisplay = process.platform !== 'linux' || process.env.DISPLAY || process.env.WAYLAND_DISPLAY;
  if (!hasDisplay) return;
  const [command, ...args] = opener;
  spawn(command, [...args, address], { stdio: 'ignore', detached: true })
    .on('error', () => {})
    .unref();
}
