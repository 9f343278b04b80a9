import { sleep } from '../../common';
import { DriverClient, hasGivenWay } from '../../driver_link';
import { appStore, type TrayTexts } from '../../store';
import { startWirelessLoop, untilChangesAreWritten } from '../../sync';
import { isUpgradingFirmware } from '../updates/update_work';
import { desktopShell } from './desktop_shell';
import { mayEnd } from './may_end';

export type WindowAction = 'hide' | 'maximize' | 'unmaximize' | 'exit';

const usualSize = [1595, 830] as const;
/** ms */
const longestFarewell = 1000;
const longestChange = 1500;
/** Of a magnetic keyboard without a cable. */
const longestLayer = 15_000;

let lastToolTip: string | undefined;
let isListening = false;

/** The page's end of the messages with the desktop program. In a browser nothing here does anything. */
export const ShellBridge = {
  /** Names the tray icon and answers the shell. Further calls change nothing. */
  receiveData(): void {
    const shell = desktopShell();
    if (!shell) return;
    const toolTip = `${shell.companyConfig?.displayName || 'Keyboard'} Driver`;
    if (toolTip !== lastToolTip) shell.send('setToolTip', toolTip);
    lastToolTip = toolTip;

    if (isListening) return;
    isListening = true;
    shell.listen('show', () => void startWirelessLoop());
    shell.listen('close', () => void ShellBridge.operateShellWindow('exit'));
    shell.listen('exit', () => {
      if (mayEnd(endProgram)) void endProgram(0);
    });
  },

  setMeunText({ show, hide, exit }: TrayTexts): void {
    desktopShell()?.send('international', [show, hide, exit]);
  },

  async operateShellWindow(action: WindowAction): Promise<void> {
    const shell = desktopShell();
    const state = await shell?.getWindowState();
    if (!shell || !state) return;
    if (action === 'hide') await shell.hideWindow();
    if (action === 'maximize' && !state.isMaximized) await shell.maximizeWindow();
    if (action === 'unmaximize') await unmaximize();
    if (action === 'exit') await close();
  },
};

async function unmaximize(): Promise<void> {
  const shell = desktopShell()!;
  try {
    await shell.unmaximizeWindow();
  } catch {
    await shell.leaveMaximized();
    await sleep(100);
    await shell.resizeAndCentreWindow(...usualSize);
  }
}

async function close(): Promise<void> {
  if (localStorage.getItem('isAutoHide') && !isUpgradingFirmware()) await desktopShell()!.hideWindow();
  else if (mayEnd(endProgram)) await endProgram();
}

/** Every way to end the program leads here, once nothing is lost by it. */
export async function endProgram(patience = longestFarewell): Promise<void> {
  const shell = desktopShell()!;
  const isWritingLayer = appStore.isWriteConfigStarted;
  // That takes longer than the shell waits for the page, and the window shows why.
  if (isWritingLayer) shell.stay();
  await untilChangesAreWritten(isWritingLayer ? longestLayer : longestChange);
  // The program that has the devices now needs the loop. A service that hangs must not keep the window open.
  if (!hasGivenWay()) await Promise.race([DriverClient.changeWirelessLoopStatus('stop'), sleep(patience)]);
  shell.exit();
}

/** For the button that does either: a window that fills the display counts as maximised too. */
export async function toggleMaximized(): Promise<void> {
  const state = await desktopShell()
    ?.getWindowState()
    .catch(() => undefined);
  const isFull =
    state &&
    (state.isMaximized ||
      (Math.abs(state.width - state.workArea.width) <= 2 &&
        Math.abs(state.height - state.workArea.height) <= 2));
  await ShellBridge.operateShellWindow(isFull ? 'unmaximize' : 'maximize').catch(() => {});
}
