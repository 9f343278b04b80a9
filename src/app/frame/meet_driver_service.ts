import { cloudCompany } from '../../catalogue';
import { UserApi } from '../../cloud';
import { currentCompany, isDesktopShell, sleep } from '../../common';
import { DriverClient } from '../../driver_link';
import { appStore } from '../../store';

const pauseBetweenLooks = 3000;

/**
 * Starts the driver service and takes up what it keeps. The launch may restart it, and a service that is not
 * installed yet comes whenever the user is done, so all else waits until it answers.
 */
export async function meetDriverService(): Promise<void> {
  // Until it has worked, what answers may be another user's service.
  while (!(await appStore.handleAutoConnectDevice()).openIotResult) {
    do await sleep(pauseBetweenLooks);
    while (!(await DriverClient.isServiceRunning()));
    appStore.showInstallIotGuide = false;
    appStore.showDownloadIotPrompt = false;
    appStore.iotPromptType = null;
  }
  while (!(await DriverClient.getIotVersion())) await sleep(pauseBetweenLooks);
  await appStore.setWebClientIotVersionFromIotConnector();
  // The cloud may be slow.
  await Promise.all([restoreUser(), appStore.syncIotDbMacrosToLocalStorage()]);
}

/** The user whose session goes on. One of another brand's program is not known to this one. */
async function restoreUser(): Promise<void> {
  const user = await UserApi.resumeSession(cloudCompany);
  if (!user) return;
  const isStranger = isDesktopShell && user.company !== currentCompany;
  appStore.currentUser = isStranger ? undefined : user;
}
