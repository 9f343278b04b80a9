/** What `npm start` and `npm run dev` share: the local driver service beside a page that is served and opened. */
import { spawn } from 'node:child_process';
import { parseArgs } from 'node:util';
import { giveUp, installPackages, refuseForeignFolders, refuseSwallowedOptions, root } from './prepare.mjs';
import { cloudPort, isTaken, loadCloudAddresses, startCloud, startServer } from './servers.mjs';

const pagePort = 3815;
const address = `http://127.0.0.1:${pagePort}`;
const running = new Set();
let isStopping = false;

/**
 * `--cloud` tries the program with a small cloud on this computer; all other options are the service's. `servePage` is
 * given Vite, the settings that both ways have in common, and where to serve the page.
 */
export async function runProgram(command, options, servePage) {
  refuseSwallowedOptions(command, ['port', 'data', 'origin', 'simulate', 'control', 'cloud']);
  refuseForeignFolders();
  const hasCloud = options.includes('--cloud');
  const serviceOptions = options.filter((option) => option !== '--cloud');
  const { port: driverPort = '3814' } = parseArgs({
    args: serviceOptions,
    options: { port: { type: 'string' } },
    strict: false,
  }).values;
  for (const port of hasCloud ? [driverPort, pagePort, cloudPort] : [driverPort, pagePort])
    if (await isTaken(port))
      giveUp(`Port ${port} is taken, perhaps by this very program: end whatever uses it, then start again.`);
  installPackages();

  for (const signal of ['SIGINT', 'SIGTERM']) process.once(signal, stop);
  running.add(startServer('The driver service', 'src/driver_service/main.ts', serviceOptions));
  if (hasCloud) running.add(startCloud());
  for (const server of running) server.child.once('exit', () => goOnWithout(server));
  if (hasCloud) loadCloudAddresses();
  // Elsewhere a browser's own access to devices may come first; here a driver service is sure to run.
  const define = {
    'import.meta.env.HAS_DRIVER_SERVICE': 'true',
    'import.meta.env.DRIVER_PORT': JSON.stringify(driverPort),
  };
  const areReady = Promise.all([...running].map(({ isReady }) => isReady));
  await servePage(
    await import('vite'),
    { root, logLevel: 'warn', define },
    { port: pagePort, strictPort: true },
  );
  await areReady;
  console.log(`\nOpen ${address} in a browser. Ctrl-C ends the program.`);
  openBrowser();
}

function goOnWithout(server) {
  if (!isStopping) giveUp(`${server.name} has ended: read what it says above, then start again.`);
  running.delete(server);
  if (running.size === 0) process.exit(0);
}

function stop() {
  isStopping = true;
  for (const { child } of running) {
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
