/** Starts the program: runs the local driver service, builds the page, serves it and opens it. */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { createConnection } from 'node:net';
import { join } from 'node:path';
import { giveUp, installPackages, refuseForeignFolders, refuseSwallowedOptions, root } from './prepare.mjs';

const driverPort = 3814;
const pagePort = 3815;
const address = `http://127.0.0.1:${pagePort}`;

refuseSwallowedOptions('start', ['data', 'origin', 'simulate', 'control']);
refuseForeignFolders();
for (const port of [driverPort, pagePort])
  if (await isTaken(port))
    giveUp(`Port ${port} is taken, perhaps by this very program: end whatever uses it, then start again.`);
installPackages();

const service = startService();
const { build, preview } = await import('vite');
// Elsewhere a browser's own access to devices may come first; here a driver service is sure to run.
await build({ root, logLevel: 'warn', define: { 'import.meta.env.HAS_DRIVER_SERVICE': 'true' } });
await service.isReady;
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

/** The service ends with this process, however that ends: it notices when the channel between them closes. */
function startService() {
  const child = spawn(
    process.execPath,
    ['--import', 'tsx', join(root, 'src/driver_service/main.ts'), ...process.argv.slice(2)],
    { cwd: root, stdio: ['ignore', 'inherit', 'inherit', 'ipc'] },
  );
  let isStopping = false;
  child.once('exit', () => {
    if (isStopping) process.exit(0);
    giveUp('The driver service has ended: read what it says above, then start again.');
  });
  for (const signal of ['SIGINT', 'SIGTERM'])
    process.once(signal, () => {
      isStopping = true;
      if (child.connected) child.disconnect();
      setTimeout(() => child.kill('SIGKILL'), 3000);
    });

  const tooLate = () =>
    giveUp('The driver service does not answer: read what it says above, then start again.');
  const timer = setTimeout(tooLate, 30_000);
  return { isReady: once(child, 'message').then(() => clearTimeout(timer)) };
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
