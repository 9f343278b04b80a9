import { isDesktopShell, LocalStorageUtil, WebLoaclKey } from '../../common';
import { appStore } from '../../store';

const month = 30 * 24 * 60 * 60 * 1000;

/** In a browser nobody updates the driver service but the user himself: he is told, unless he asked for quiet. */
export async function askForNewerDriverService(): Promise<void> {
  if (isDesktopShell || isPromptSilenced() || !appStore.isUseIotSDK) return;
  const running = appStore.webClientIotVersionFromIotConnector;
  const expected = Number(await appStore.getServerIotVersion());
  if (!running || !expected || !(versionNumber(running) < expected)) return;
  appStore.iotPromptType = '版本低';
  appStore.showDownloadIotPrompt = true;
}

/** Versions are digits, some with a leading "v". */
export const versionNumber = (version: string) => Number(version.replace('v', ''));

export function isPromptSilenced(): boolean {
  const since = LocalStorageUtil.getLocalStorage<number>(WebLoaclKey.DISABLE_DOWNLOAD_IOT_PROMPT_TIME) ?? 0;
  return Date.now() - since <= month;
}

export function silencePrompt(isSilenced: boolean): void {
  const key = WebLoaclKey.DISABLE_DOWNLOAD_IOT_PROMPT_TIME;
  if (isSilenced) LocalStorageUtil.rememberInLocalStorage(key, Date.now());
  else LocalStorageUtil.removeLocalStorage(key);
}
