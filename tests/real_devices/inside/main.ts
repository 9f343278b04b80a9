/** Runs in the machine: starts the driver service, and plugs devices into the kernel for it to find. */
import { spawn } from 'node:child_process';
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import { connect, createServer as createRelay } from 'node:net';
import { pipeline } from 'node:stream';
import { text } from 'node:stream/consumers';
import { Control } from '../../../src/driver_service/simulated/control';
import { answerControl, CONTROL_PATH } from '../../../src/driver_service/simulated/control_channel';
import { KernelBench } from './kernel_bench';

const owner = { uid: 1000, gid: 1000 };
/** Of this machine, as the other one reaches it. */
const address = '10.0.2.15';
const servicePort = 3814;

const control = new Control(new KernelBench(), () => {});
const server = createServer((request, response) => {
  if (request.url!.startsWith(CONTROL_PATH)) void answerControl(request, response, control);
  else void runAsRoot(request, response);
});

// The driver service listens to its own computer alone, and the page is served on the other one.
const relay = createRelay((caller) => pipeline(caller, connect(servicePort, '127.0.0.1'), caller, () => {}));

const pagePort = 3815;
// It stands for that page: the service lets in none that nobody serves.
createRelay().listen(pagePort, '127.0.0.1');

const options = ['/program/service.js', '--data', '/tmp/data', '--origin', `http://127.0.0.1:${pagePort}`];
const service = spawn(process.execPath, options, {
  ...owner,
  stdio: ['ignore', 'inherit', 'inherit', 'ipc'],
});
service.once('message', () => {
  relay.listen(servicePort, address);
  server.listen(80, address, () => console.log('The machine is ready'));
});
service.once('exit', () => process.exit());

async function runAsRoot(request: IncomingMessage, response: ServerResponse) {
  const commands = `exec 2>&1\nsudo() { "$@"; }\n${await text(request)}`;
  const shell = spawn('sh', ['-c', commands], { stdio: ['ignore', 'pipe', 'inherit'] });
  shell.stdout.pipe(response);
}
