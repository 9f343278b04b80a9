/** Starts the program: runs the local driver service, builds the page, serves it and opens it. */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { createConnection } from 'node:net';
import { join } from 'node:path';
import { giveUp, installPackages, refuseForeignFolders, refuseSwallowedOptions, root } from './prepare.mjs';

const driverPort = 3814;
const pagePort = 3815;
const cloudPort = 3816;
const address = `http://127.0.0.1:${pagePort}`;
/** The servers that this process has started. */
const running = new Set();
let isStopping = false;

refuseSwallowedOptions('start', ['data', 'origin', 'simulate', 'control', 'cloud']);
refuseForeignFolders();
/** `npm start -- --cloud` tries the program with a small cloud on this computer; all other options are the service's. */
const hasCloud = process.argv.includes('--cloud');
const serviceOptions = process.argv.slice(2).filter((option) => option !== '--cloud');
for (const port of hasCloud ? [driverPort, pagePort, cloudPort] : [driverPort, pagePort])
  if (await isTaken(port))
    giveUp(`Port ${port} is taken, perhaps by this very program: end whatever uses it, then start again.`);
installPackages();

for (const signal of ['SIGINT', 'SIGTERM']) process.once(signal, stop);
const service = startServer('The driver service', 'src/driver_service/main.ts', serviceOptions);
const cloud = hasCloud && startServer('The cloud server', 'src/cloud_server/main.ts', []);
// The page is built with the addresses of that cloud.
if (hasCloud) process.loadEnvFile(join(root, '.env.test'));
const { build, preview } = await import('vite');
// Elsewhere a browser's own access to devices may come first; here a driver service is sure to run.
await build({ root, logLevel: 'warn', define: { 'import.meta.env.HAS_DRIVER_SERVICE': 'true' } });
await service.isReady;
if (cloud) await cloud.isReady;
await preview({ root, logLevel: 'warn', preview: { port: pagePort, strictPort: true } });
console.log(`\nOpen ${address} in a browser. Ctrl-C ends the program.`);
openBrowser();

function isTaken(port) {
  return new Promise((resolve) => {
    const socket = createConnection({ host: '127.0.0.1', port });
    socket.once('connect', () => resolve(true) || socket.destroy());
    socket.once('error', () => resolve(false));
  });
}

/** It ends with this process, however that ends: it notices when the channel between them closes. */
function startServer(name, program, options) {
  const child = spawn(process.execPath, ['--import', 'tsx', join(root, program), ...options], {
    cwd: root,
    stdio: ['ignore', 'inherit', 'inherit', 'ipc'],
  });
  running.add(child);
  child.once('exit', () => {
    if (!isStopping) giveUp(`${name} has ended: read what it says above, then start again.`);
    running.delete(child);
    if (running.size === 0) process.exit(0);
  });
  const tooLate = () => giveUp(`${name} does not answer: read what it says above, then start again.`);
  const timer = setTimeout(tooLate, 30_000);
  return { isReady: once(child, 'message').then(() => clearTimeout(timer)) };
}

function stop() {
  isStopping = true;
  for (const child of running) {
    if (child.connected) child.disconnect();
    setTimeout(() => child.kill('SIGKILL'), 3000);
  }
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
