import { toastRequests } from '../../driver_link';
import { appStore } from '../../store';
import { versionNumber } from '../frame/driver_service_version';

/** Compares the running driver service with the one that the page needs, and says what to do. */
export async function checkIotUpdate(): Promise<void> {
  // Right after the start the page has not asked yet.
  if (!appStore.webClientIotVersionFromIotConnector) await appStore.setWebClientIotVersionFromIotConnector();
  const running = appStore.webClientIotVersionFromIotConnector;
  const expected = await appStore.getServerIotVersion();
  if (!running) {
    appStore.iotPromptType = '无iot';
    appStore.showInstallIotGuide = true;
  } else if (!expected) {
    toastRequests.next({ type: 'error', message: '获取不到版本' });
  } else if (versionNumber(running) >= versionNumber(expected)) {
    toastRequests.next({ type: 'info', message: '当前IOT版本为最新无需升级' });
  } else if (versionNumber(running) < versionNumber(expected)) {
    toastRequests.next({ type: 'info', message: '未检测到IOT或IOT版本过低' });
    appStore.iotPromptType = '版本低';
    appStore.showDownloadIotPrompt = true;
  }
}
