/*
 * Connects the program to an installed Chromium and to what the desktop offers around it. On Linux
 * the X connection comes first and supplies the screen's height, the pointer and the way to take
 * over the new window. `openWindow` has to finish before `createTray`, since the tray's picture is
 * drawn in that window. Tray and login item exist on Linux only.
 */
import { spawn } from 'node:child_process';
import type { DesktopHost } from '../host';
import { autostartFile, type StartCommand } from '../linux/login_item';
import { trayOnBus } from '../linux/tray_on_bus';
import { connectToX } from '../linux/x_desktop';
import { windowScale } from '../window_size';
import { ChromiumWindow } from './chromium_window';
import { prepareProfile, profileFolder } from './profile';

/** The page is laid out for this height. */
const laidOutHeight = 884;
const trayIconSize = 18;
const isLinux = process.platform === 'linux';

export interface HostOptions {
  /** the path of the installed Chromium */
  executable: string;
  dataFolder: string;
  /** The system knows the program by it. */
  systemName: string;
  extraArguments: string[];
  /** what starts the program at login */
  startCommand: StartCommand;
}

export async function chromiumHost({
  executable,
  dataFolder,
  systemName,
  extraArguments,
  startCommand,
}: HostOptions): Promise<DesktopHost> {
  const x = isLinux ? await connectToX() : undefined;
  if (isLinux && !x) throw new Error('There is no desktop to open a window on: start the program from one.');
  const profile = profileFolder(executable, dataFolder);
  let window: ChromiumWindow | undefined;
  return {
    async openWindow(icon, events) {
      // Has to come before the browser starts, which reads its preferences then. At a window scale
      // of 1 the first zoom is 830 / 884, about 0.94.
      prepareProfile(profile, (windowScale(x?.height ?? 1080) * 830) / laidOutHeight);
      const takeWindow = x && (() => x.takeWindow(systemName));
      const options = { executable, profile, systemName, takeWindow, pointer: x?.pointer, extraArguments };
      window = await ChromiumWindow.open(options, events).catch(() => {
        throw new Error(`No window could be opened: see whether ${executable} runs by itself.`);
      });
      // A brand may come without its picture.
      await window.setIcon(icon).catch(() => {});
      return window;
    },
    async createTray(icon, click) {
      // Drawing works only until the page is loaded. A picture that fails leaves the program
      // without a tray, not without a start.
      const picture = isLinux
        ? await window!.drawPicture(icon, trayIconSize).catch(() => undefined)
        : undefined;
      const tray = picture && (await trayOnBus(systemName, picture, click));
      if (!tray?.isInPlace())
        console.error('There is no tray for an icon: a hidden window is minimised instead.');
      return tray;
    },
    loginItem: isLinux ? autostartFile(systemName, startCommand) : undefined,
    openInBrowser(address) {
      const opener = { darwin: ['open'], win32: ['explorer.exe'] }[process.platform as string] ?? [
        'xdg-open',
      ];
      // Detached and without a reference, the opener neither holds this process open nor ends with
      // it. Unheard, its error event would be thrown.
      spawn(opener[0]!, [address], { stdio: 'ignore', detached: true })
        .on('error', () => console.error(`No browser could be opened for ${address}`))
        .unref();
    },
  };
}
