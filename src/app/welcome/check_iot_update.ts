import { toastRequests } from '../../driver_link';
import { appStore } from '../../store';
import { versionNumber } from '../frame/driver_service_version';

/** For the search page: where no driver service answers, it leads through the installation. */
export async function checkIotUpdate(): Promise<void> {
  // Right after the start the page has not asked yet.
  if (!appStore.webClientIotVersionFromIotConnector) await appStore.setWebClientIotVersionFromIotConnector();
  if (!appStore.webClientIotVersionFromIotConnector) {
    appStore.iotPromptType = '无iot';
    appStore.showInstallIotGuide = true;
  } else if (await compareIotVersions()) {
    toastRequests.next({ type: 'info', message: '未检测到IOT或IOT版本过低' });
  }
}

/** Says how the running driver service stands beside the one that the page needs. True when that is newer. */
export async function compareIotVersions(): Promise<boolean> {
  const running = versionNumber(appStore.webClientIotVersionFromIotConnector);
  const expected = await appStore.getServerIotVersion();
  const isTooOld = !!expected && running < versionNumber(expected);
  if (!expected) toastRequests.next({ type: 'error', message: '获取不到版本' });
  else if (running >= versionNumber(expected))
    toastRequests.next({ type: 'info', message: '当前IOT版本为最新无需升级' });
  if (isTooOld) {
    appStore.iotPromptType = '版本低';
    appStore.showDownloadIotPrompt = true;
  }
  return isTooOld;
}
