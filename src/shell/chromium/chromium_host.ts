import { spawn } from 'node:child_process';
import { join } from 'node:path';
import type { DesktopHost } from '../host';
import { connectToX } from '../linux/x_desktop';
import { windowScale } from '../window_size';
import { openChromiumWindow } from './chromium_window';
import { prepareProfile } from './profile';
import { WINDOW_CLASS } from './window_arguments';

/** The page is laid out for this height. */
const laidOutHeight = 884;

export interface HostOptions {
  /** the path of the installed Chromium */
  executable: string;
  dataFolder: string;
  extraArguments: string[];
}

export async function chromiumHost({
  executable,
  dataFolder,
  extraArguments,
}: HostOptions): Promise<DesktopHost> {
  const x = process.platform === 'linux' ? await connectToX() : undefined;
  if (process.platform === 'linux' && !x)
    throw new Error('There is no desktop to open a window on: start the program from one.');
  const profile = join(dataFolder, 'window');
  return {
    async openWindow(events) {
      prepareProfile(profile, (windowScale(x?.height ?? 1080) * 830) / laidOutHeight);
      const takeWindow = x && (() => x.takeWindow(WINDOW_CLASS));
      return openChromiumWindow({ executable, profile, takeWindow, extraArguments }, events);
    },
    async createTray() {
      return undefined;
    },
    loginItem: { isOpenAtLogin: () => false, setOpenAtLogin() {} },
    openInBrowser(address) {
      const opener = { darwin: ['open'], win32: ['explorer.exe'] }[process.platform as string] ?? [
        'xdg-open',
      ];
      spawn(opener[0]!, [address], { stdio: 'ignore', detached: true })
        .on('error', () => console.error(`No browser could be opened for ${address}`))
        .unref();
    },
  };
}
