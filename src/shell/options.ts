import { join, resolve } from 'node:path';
import { parseArgs } from 'node:util';
import { userDataFolder } from '../driver_service/options';

export interface ShellOptions {
  /** The folder that the program keeps its data in. */
  data: string;
  pagePort: number;
  driverPort: number;
  isHidden: boolean;
}

const USAGE = `
Options:
  --hidden         starts in the tray
  --data FOLDER    where to keep saved works and settings
  --page-port N    the port to serve the page on, 3817 without it
  --driver-port N  the port of the driver service, 3814 without it
  --cloud          adds a small cloud on this computer
`;

/** For a start from anywhere else, as at login: it has to find the same data. */
export const repeatOptions = ({ data, pagePort, driverPort }: ShellOptions): string[] =>
  [
    ['--data', resolve(data)],
    ['--page-port', `${pagePort}`],
    ['--driver-port', `${driverPort}`],
  ].flat();

export function readOptions(args: string[]): ShellOptions {
  try {
    return parseOptions(args);
  } catch (error) {
    throw new Error(`${(error as Error).message}.\n${USAGE}`);
  }
}

function parseOptions(args: string[]): ShellOptions {
  const { values } = parseArgs({
    args,
    options: {
      hidden: { type: 'boolean', default: false },
      data: { type: 'string', default: join(userDataFolder(), 'device-configurator') },
      'page-port': { type: 'string', default: '3817' },
      'driver-port': { type: 'string', default: '3814' },
      // The command has started it by then.
      cloud: { type: 'boolean' },
    },
  });
  return {
    data: values.data,
    pagePort: readPort(values['page-port']),
    driverPort: readPort(values['driver-port']),
    isHidden: values.hidden,
  };
}

function readPort(text: string): number {
  const port = Number(text);
  if (!Number.isInteger(port) || port < 1 || port > 65535) throw new Error(`${text} is no port`);
  return port;
}
