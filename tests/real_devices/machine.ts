import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { closeSync, mkdtempSync, openSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { controlOf, type DriverService } from '../support/driver_service';
import { buildImage } from './image';

/** `fetch_kernel.sh` leaves it there. */
const kernel = join(import.meta.dirname, '../../node_modules/.cache/machine_kernel');

export interface Machine extends Pick<DriverService, 'address' | 'control' | 'stop'> {
  /** Runs commands as a user does who may become root; gives what they print. */
  shell(commands: string): Promise<string>;
}

/** Below those that the system hands out to others. */
const anyPort = () => 20_000 + Math.floor(Math.random() * 10_000);

/** ms. It takes seconds, on a busy computer a minute. */
const longestStart = 300_000;

/**
 * Starts a small machine with a kernel and a udev of its own, into which devices can be plugged. Its driver service runs
 * as a user without special rights. Its processor is emulated: that takes longer than the host's own way to run a
 * kernel, but works on every host.
 */
export async function startMachine(port = anyPort(), controlPort = port + 1): Promise<Machine> {
  const image = await openImage();
  const forward = (from: number, to: number) => `hostfwd=tcp:127.0.0.1:${from}-:${to}`;
  const options = `
    -accel tcg,thread=multi -cpu max -smp 2 -m 1024
    -nodefaults -no-reboot -display none -serial stdio -initrd /dev/fd/3
    -netdev user,id=net,restrict=on,${forward(port, 3814)},${forward(controlPort, 80)}
    -device virtio-net-pci,netdev=net`;
  const boot = ['-kernel', join(kernel, 'vmlinuz'), '-append', 'console=ttyS0 panic=-1'];
  // It ends with this process, however that ends.
  const command = ['--pdeathsig', 'KILL', 'qemu-system-x86_64', ...options.trim().split(/\s+/), ...boot];
  const machine = spawn('setpriv', command, { stdio: ['ignore', 'pipe', 'pipe', image] });
  closeSync(image);
  let output = '';
  const ended = once(machine, 'close');
  const ready = new Promise<void>((resolve) => {
    for (const stream of [machine.stdout!, machine.stderr!])
      stream.on('data', (piece) => {
        output += piece;
        if (output.includes('The machine is ready')) resolve();
      });
  });
  const failure = ended.then(() => {
    throw new Error(`The machine has ended:\n${output}`);
  });
  const tooLate = setTimeout(() => {
    output += '\nIt is not ready after five minutes.';
    machine.kill('SIGKILL');
  }, longestStart);
  await Promise.race([ready, failure]).finally(() => clearTimeout(tooLate));
  const address = `http://127.0.0.1:${controlPort}`;
  return {
    address: `http://127.0.0.1:${port}`,
    control: controlOf(address),
    async shell(commands) {
      const response = await fetch(`${address}/shell`, { method: 'POST', body: commands });
      return response.text();
    },
    async stop() {
      // Whatever ended it before has to be known.
      if (!machine.kill('SIGKILL')) await failure;
      await ended;
    },
  };
}

/** The file has no name, so it is gone with the last process that has it open. */
async function openImage(): Promise<number> {
  const pieces = await buildImage(join(kernel, 'modules'));
  const folder = mkdtempSync(join(tmpdir(), 'machine-'));
  const file = openSync(join(folder, 'image'), 'w+');
  rmSync(folder, { recursive: true });
  for (const piece of pieces) writeFileSync(file, piece);
  return file;
}
