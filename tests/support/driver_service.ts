import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import type { Control } from '../../src/driver_service/simulated/control';
import type { SimulatedDeviceOptions } from '../../src/driver_service/simulated/device_options';
import type { KeyboardState, KeyState } from '../../src/driver_service/simulated/keyboard/keyboard_state';
import type { OwnKeyChange } from '../../src/driver_service/simulated/keyboard/own_keys';
import type { OwnButtonChange } from '../../src/driver_service/simulated/mouse/own_buttons';

export type { SimulatedDeviceOptions } from '../../src/driver_service/simulated/device_options';
export type { Fault } from '../../src/driver_service/simulated/faults';
export type { KeyboardState, KeyState } from '../../src/driver_service/simulated/keyboard/keyboard_state';
export type { ReceivedReport } from '../../src/driver_service/simulated/unit';

export interface DriverServiceOptions {
  /** The simulated devices; one default keyboard without it, none with an empty list. */
  simulate?: SimulatedDeviceOptions[];
  /** Addresses of further pages that may use the devices, such as the one of a test's own server. */
  origins?: string[];
  /** A data folder to go on with; a temporary one without it. */
  data?: string;
  /** A free port without it. */
  port?: number;
  /** No file of the service grows beyond so many blocks, as if the disk were full. */
  fullAfterBlocks?: number;
}

type Operations = {
  [Name in keyof Control]: (
    ...args: Parameters<Control[Name]>
  ) => Promise<Awaited<ReturnType<Control[Name]>>>;
};

/** The operations of the service's control channel. A device is a keyboard unless its state's type is named. */
export interface DriverControl extends Omit<Operations, 'state' | 'key' | 'ownKeys'> {
  state<State = KeyboardState>(path?: string): Promise<State>;
  key<State = KeyState>(key: string, path?: string): Promise<State>;
  ownKeys(change: OwnKeyChange | OwnButtonChange, path?: string): Promise<void>;
}

export interface DriverService {
  /** Such as http://127.0.0.1:40123 */
  address: string;
  port: number;
  data: string;
  control: DriverControl;
  /** Ends it and starts it again with what it has stored. Devices that were plugged in are gone. */
  restart(): Promise<void>;
  /** Ends the service as Ctrl-C does, and removes a temporary folder also when it has ended before. */
  stop(): Promise<void>;
  /** Ends it at once, whatever it is doing. */
  kill(): Promise<void>;
}

const root = fileURLToPath(new URL('../..', import.meta.url));

/** Starts a driver service of its own for a test, with simulated devices that the test controls. */
export async function startDriverService(options: DriverServiceOptions = {}): Promise<DriverService> {
  const ownFolder = options.data ? undefined : await mkdtemp(join(tmpdir(), 'driver-data-'));
  const data = options.data ?? ownFolder!;
  const devices = options.simulate?.map(describe) ?? ['default'];
  const limit = options.fullAfterBlocks;
  let child: ChildProcess;
  function start(atPort: number): Promise<number> {
    const [program, ...args] = [
      ...(limit ? ['sh', '-c', `ulimit -f ${limit}; exec "$@"`, 'sh'] : []),
      ...[process.execPath, '--import', 'tsx', 'src/driver_service/main.ts', '--control'],
      ...['--port', String(atPort), '--data', data],
      ...(options.origins ?? []).flatMap((origin) => ['--origin', origin]),
      ...(devices.length > 0 ? devices : ['none']).flatMap((device) => ['--simulate', device]),
    ];
    // The service notices by the last channel when a test run dies, and ends as well.
    child = spawn(program!, args, { cwd: root, stdio: ['ignore', 'pipe', 'pipe', 'ipc'] });
    return portOf(child);
  }
  const port = await start(options.port ?? 0);
  const address = `http://127.0.0.1:${port}`;

  async function end(signal: 'SIGTERM' | 'SIGKILL') {
    if (child.exitCode === null && child.signalCode === null) {
      const ended = once(child, 'exit');
      child.kill(signal);
      await ended;
    }
    if (ownFolder && signal === 'SIGTERM') await rm(ownFolder, { recursive: true, force: true });
  }
  return {
    address,
    port,
    data,
    control: controlOf(address),
    async restart() {
      await end('SIGKILL');
      await start(port);
    },
    stop: () => end('SIGTERM'),
    kill: () => end('SIGKILL'),
  };
}

function describe(device: SimulatedDeviceOptions): string {
  const parts = Object.entries(device).map(([name, value]) => `${name}=${value}`);
  return parts.join(',') || 'default';
}

/** Waits for the line with which the service says that it listens. */
function portOf(child: ChildProcess): Promise<number> {
  return new Promise((resolve, reject) => {
    let output = '';
    const read = (piece: Buffer) => {
      output += piece;
      const port = /listens on 127\.0\.0\.1:(\d+)/.exec(output);
      if (port) resolve(Number(port[1]));
    };
    child.stdout!.on('data', read);
    child.stderr!.on('data', read);
    child.once('exit', () => reject(new Error(`The driver service did not start:\n${output}`)));
  });
}

export function controlOf(address: string): DriverControl {
  const call = async (name: string, args: unknown[]) => {
    const request = { method: 'POST', body: JSON.stringify(args) };
    const response = await fetch(`${address}/control/${name}`, request);
    const answer = await response.json();
    if (!response.ok) throw new Error(String(answer));
    return answer ?? undefined;
  };
  return new Proxy({} as DriverControl, {
    // Without the exception the whole object would pass for a promise.
    get: (_, name) => (name === 'then' ? undefined : (...args: unknown[]) => call(String(name), args)),
  });
}
