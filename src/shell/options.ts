import { join, resolve } from 'node:path';
import { parseArgs } from 'node:util';
import { userDataFolder } from '../driver_service/options';
import { desktopPagePorts } from '../driver_service/page_ports';

export interface ShellOptions {
  /** The folder that the programs of all brands keep their data in. */
  data: string;
  /** Without it, each brand has its own. */
  pagePort?: number;
  driverPort: number;
  isHidden: boolean;
  /** The command has started a small cloud. */
  hasCloud: boolean;
}

const USAGE = `
Options:
  --hidden         starts in the tray
  --data FOLDER    where to keep saved works and settings
  --page-port N    the port to serve the page on, without it one of the brand's own
  --driver-port N  the port of the driver service, 3814 without it
  --cloud          adds a small cloud on this computer
`;

/** For a start from anywhere else, as at login: it has to find the same data. */
export const repeatOptions = ({ data, pagePort, driverPort }: ShellOptions): string[] =>
  [
    ['--data', resolve(data)],
    pagePort ? ['--page-port', `${pagePort}`] : [],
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
      'page-port': { type: 'string' },
      'driver-port': { type: 'string', default: '3814' },
      cloud: { type: 'boolean', default: false },
    },
  });
  // Older programs wrote the one port that all brands had into the entry that starts them at login.
  const isOldEntry = values.hidden && values['page-port'] === `${desktopPagePorts[0]}`;
  const pagePort = isOldEntry ? undefined : values['page-port'];
  return {
    data: values.data,
    ...(pagePort !== undefined && { pagePort: readPort(pagePort) }),
    driverPort: readPort(values['driver-port']),
    isHidden: values.hidden,
    hasCloud: values.cloud,
  };
}

function readPort(text: string): number {
  const port = Number(text);
  if (!Number.isInteger(port) || port < 1 || port > 65535) throw new Error(`${text} is no port`);
  return port;
}
