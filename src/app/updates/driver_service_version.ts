import { isDesktopShell, LocalStorageUtil, WebLoaclKey } from '../../common';
import { DriverClient, toastRequests } from '../../driver_link';
import { appStore } from '../../store';
import { refusals } from '../frame/busy';

const month = 30 * 24 * 60 * 60 * 1000;

/** In a browser nobody updates the driver service but the user himself: he is told, unless he asked for quiet. */
export async function askForNewerDriverService(): Promise<void> {
  if (isDesktopShell || !appStore.isUseIotSDK || !appStore.webClientIotVersionFromIotConnector) return;
  const standing = await compareVersions();
  if (standing === 'too old' && !isPromptSilenced()) offerDownload();
  if (standing === 'new enough' && appStore.iotPromptType === '版本低') withdrawOffer();
}

export function isPromptSilenced(): boolean {
  const since = LocalStorageUtil.getLocalStorage<number>(WebLoaclKey.DISABLE_DOWNLOAD_IOT_PROMPT_TIME) ?? 0;
  return Date.now() - since <= month;
}

export function silencePrompt(isSilenced: boolean): void {
  const key = WebLoaclKey.DISABLE_DOWNLOAD_IOT_PROMPT_TIME;
  if (isSilenced) LocalStorageUtil.rememberInLocalStorage(key, Date.now());
  else LocalStorageUtil.removeLocalStorage(key);
}

/** For the search page: where no driver service answers, it leads through the installation. */
export async function checkIotUpdate(): Promise<void> {
  // The one that the page met at its start may have ended since.
  const running = await DriverClient.getIotVersion();
  appStore.webClientIotVersionFromIotConnector = running?.version ?? '';
  const refusal = refusals[appStore.changeIotMethod];
  if (refusal) {
    toastRequests.next({ type: 'info', message: refusal });
  } else if (!running) {
    appStore.iotPromptType = '无iot';
    appStore.showInstallIotGuide = true;
  } else if (await compareIotVersions()) {
    toastRequests.next({ type: 'info', message: '未检测到IOT或IOT版本过低' });
  }
}

/** Says how the running driver service stands beside the one that the page needs. True when that is newer. */
export async function compareIotVersions(): Promise<boolean> {
  const standing = await compareVersions();
  if (standing === 'unknown') toastRequests.next({ type: 'error', message: '获取不到版本' });
  if (standing === 'new enough') toastRequests.next({ type: 'info', message: '当前IOT版本为最新无需升级' });
  if (standing === 'too old') offerDownload();
  return standing === 'too old';
}

/** Nothing where one of the two is no number. */
async function compareVersions(): Promise<'unknown' | 'too old' | 'new enough' | undefined> {
  const expected = await appStore.getServerIotVersion();
  if (!expected) return 'unknown';
  const difference = versionNumber(appStore.webClientIotVersionFromIotConnector) - versionNumber(expected);
  if (Number.isNaN(difference)) return undefined;
  return difference < 0 ? 'too old' : 'new enough';
}

/** Versions are digits, some with a leading "v". */
const versionNumber = (version: string) => Number(version.replace('v', ''));

function offerDownload(): void {
  appStore.iotPromptType = '版本低';
  appStore.showDownloadIotPrompt = true;
}

/** The user has taken it. */
function withdrawOffer(): void {
  appStore.iotPromptType = null;
  appStore.showDownloadIotPrompt = false;
}
