/** Runs in the machine: starts the driver service, and plugs devices into the kernel for it to find. */
import { spawn } from 'node:child_process';
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import { text } from 'node:stream/consumers';
import { Control } from '../../../src/driver_service/simulated/control';
import { answerControl, CONTROL_PATH } from '../../../src/driver_service/simulated/control_channel';
import { KernelBench } from './kernel_bench';

const owner = { uid: 1000, gid: 1000 };

const control = new Control(new KernelBench(), () => {});
const server = createServer((request, response) => {
  if (request.url!.startsWith(CONTROL_PATH)) void answerControl(request, response, control);
  else void runAsRoot(request, response);
});

const options = ['/program/service.js', '--data', '/tmp/data'];
const service = spawn(process.execPath, options, {
  ...owner,
  stdio: ['ignore', 'inherit', 'inherit', 'ipc'],
});
service.once('message', () => server.listen(80, '127.0.0.1', () => console.log('The machine is ready')));
service.once('exit', () => process.exit());

async function runAsRoot(request: IncomingMessage, response: ServerResponse) {
  const commands = `exec 2>&1\nsudo() { "$@"; }\n${await text(request)}`;
  const shell = spawn('sh', ['-c', commands], { stdio: ['ignore', 'pipe', 'inherit'] });
  shell.stdout.pipe(response);
}
