import { homedir } from 'node:os';
import { isAbsolute, join } from 'node:path';
import { parseArgs } from 'node:util';
import type { Connection, SimulatedDeviceOptions } from './simulated/device_options';

export interface ServiceOptions {
  port: number;
  /** An open socket that the starting program hands over, to listen at in place of the port. */
  socket?: number;
  /** The folder that the service keeps its data in. */
  data: string;
  /** The pages that may use the devices beside the usual ones. */
  origins: string[];
  /** The simulated devices to offer; without it one is offered until a real device was seen. */
  simulate?: SimulatedDeviceOptions[];
  /** Whether the simulated devices can be controlled from outside. */
  control: boolean;
  /** It outlives the program that started it for as long as a page that has used it is served. */
  isShared: boolean;
}

export const USAGE = `
Options:
  --port N          the port to listen on, 3814 without it
  --data FOLDER     where to keep saved works and settings
  --origin ADDRESS  lets a page of another address use the devices; may be repeated
  --simulate DEVICE offers a simulated device; may be repeated. DEVICE is "none", "default" or a
                    list such as id=2116,connect=24g,version=0x400 of:
                      id                                    the model
                      version, radioVersion, battery, vid, pid   numbers
                      connect                               usb, bt or 24g
                      peer                                  a second model behind the same receiver
                      receiver                              the receiver's model, if it has one
                      boot                                  true: in its boot loader
  --control         lets programs on this computer control the simulated devices
  --shared          goes on for other programs when the one that started it ends
`;

export function readOptions(args: string[]): ServiceOptions {
  const { values } = parseArgs({
    args,
    options: {
      port: { type: 'string', default: '3814' },
      socket: { type: 'string' },
      data: { type: 'string', default: join(userDataFolder(), 'device-configurator', 'driver-data') },
      origin: { type: 'string', multiple: true, default: [] },
      simulate: { type: 'string', multiple: true },
      control: { type: 'boolean', default: false },
      shared: { type: 'boolean', default: false },
    },
  });
  const port = Number(values.port);
  if (!Number.isInteger(port) || port < 0 || port > 65535) throw new Error(`${values.port} is no port`);
  return {
    port,
    socket: values.socket === undefined ? undefined : Number(values.socket),
    data: values.data,
    origins: values.origin,
    simulate: values.simulate?.filter((device) => device !== 'none').map(readDevice),
    control: values.control,
    isShared: values.shared,
  };
}

export function userDataFolder(): string {
  if (process.platform === 'win32') return process.env['APPDATA'] ?? join(homedir(), 'AppData', 'Roaming');
  if (process.platform === 'darwin') return join(homedir(), 'Library', 'Application Support');
  const named = process.env['XDG_DATA_HOME'] ?? '';
  // An empty name, or one that depends on the current folder, counts as none.
  return isAbsolute(named) ? named : join(homedir(), '.local', 'share');
}

const numbers = ['id', 'peer', 'receiver', 'vid', 'pid', 'version', 'radioVersion', 'battery'];
const connections: Connection[] = ['usb', 'bt', '24g'];

function readDevice(description: string): SimulatedDeviceOptions {
  if (description === 'default') return {};
  return Object.fromEntries(
    description.split(',').map((part) => {
      const [name, text] = part.split('=') as [string, string | undefined];
      const number = Number(text);
      if (numbers.includes(name) && text && Number.isInteger(number)) return [name, number];
      if (name === 'connect' && connections.includes(text as Connection)) return [name, text];
      if (name === 'boot') return [name, text !== 'false'];
      throw new Error(`A simulated device has no "${part}"`);
    }),
  );
}
