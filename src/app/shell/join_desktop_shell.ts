/*
 * Hands the desktop program's operations to the driver link and to the cloud module through their
 * register functions. A start of the driver shows its failure as a toast, passes the error on, and
 * in either case sets up the shell bridge.
 */
import { registerHttpTransport, registerProgramUpdater } from '../../cloud';
import {
  callOwnServiceAlone,
  registerCredentialStore,
  registerDriverStarter,
  tellsOfFullDisk,
  toastRequests,
} from '../../driver_link';
import { askThroughShell } from './ask_through_shell';
import { type DesktopShell, desktopShell } from './desktop_shell';
import { followDragRegion } from './drag_region';
import { ShellBridge } from './shell_bridge';

/** Lets the page use what only a desktop program can do. In a browser nothing happens. */
export function joinDesktopShell(): void {
  const shell = desktopShell();
  if (!shell) return;
  // Handed over without its object, as are the secret operations below, so none of them may rely
  // on `this`.
  callOwnServiceAlone(shell.isOwnDriver);
  registerDriverStarter(() => startDriver(shell));
  registerCredentialStore({
    has: shell.hasSecret,
    get: shell.getSecret,
    set: shell.setSecret,
    delete: shell.deleteSecret,
  });
  registerHttpTransport((request) => askThroughShell(shell, request));
  registerProgramUpdater((system, programPath, driver, onProgress) => {
    // Listens before the upgrade begins, so that its first progress is heard.
    shell.listen('upgradeProgress', onProgress);
    return shell.upgradeSoftware(system, programPath, driver);
  });
  followDragRegion(shell);
}

async function startDriver(shell: DesktopShell): Promise<boolean> {
  try {
    return await shell.installAndLaunchDriver();
  } catch (error) {
    toastRequests.next({ type: 'error', message: sentenceFor((error as Error).message) });
    throw error;
  } finally {
    // Runs after failure too; repeated starts do no harm, since `receiveData` listens only once.
    ShellBridge.receiveData();
  }
}

function sentenceFor(fault: string): string {
  if (fault === 'keeps ending') return '未检测到iot请重启驱动';
  if (fault === 'port taken') return '端口被其他程序占用';
  return tellsOfFullDisk(fault) ? '磁盘已满请清理后重试' : fault;
}
