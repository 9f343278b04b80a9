/*
 * Replaces the running desktop program with a newer one and relaunches it. updateApp asks for the
 * offered version, compares it, lets the user keep unsaved work, fetches a driver service only if
 * that is newer too, and then installs. It takes no lock itself, so callers go through
 * updateAlone. While install runs, its progress stands in updateWork and a key in sessionStorage
 * marks the update as under way.
 */
import { type AppVersionInfo, isRefusal, UpdateApi } from '../../cloud';
import { currentCompany, PlatformProbe, sleep } from '../../common';
import { tellError, tellInfo, tellSuccess, tellWarning } from '../../page_parts';
import { appVersions } from '../shell/build_settings';
import { type DriverPackage, desktopShell } from '../shell/desktop_shell';
import { mayEnd } from '../shell/may_end';
import { tellFailedRequest } from './failed_request';
import { updateAlone, updateWork } from './update_work';
import { digitsOf, isNewerVersion } from './versions';

/** ms. The user reads why the window goes. */
const timeToRead = 3000;

/** Hides the warnings of a lost driver service, which an update ends on purpose. */
const underWay = 'appUpPath';

/** Looks for a newer program, puts it in the place of this one and starts it. That ends the page with all its work. */
export async function updateApp(mayLoseWork = false): Promise<void> {
  const shell = desktopShell();
  const system = PlatformProbe.getPlatform() === 'mac' ? 'mac' : 'win';
  // Without a shell there is no folder to look at, so a Mac is turned away in that case as well.
  if (system === 'mac' && !shell?.programFolder.includes('/Applications/'))
    return tellError('驱动未拖到Applications目录下无法进行更新');

  const answer = await UpdateApi.getAppVersion(currentCompany);
  // Has to come before the check of errCode: a refusal can carry a code other than 0 and would
  // otherwise be told as a failed request.
  if (isRefusal(answer)) return tellInfo('驱动已经是最新版本无需更新');
  if (answer.errCode !== 0 || !answer.data) return tellFailedRequest(answer);
  const { version_str = '', lowest_version_str = '' }: Partial<AppVersionInfo> = answer.data;
  // A lowest version of 1.0.6 stops an installed 1.0.5. If the field is missing, the empty text is
  // never newer and blocks nothing; a missing version_str ends at the next check but one as up to
  // date.
  if (isNewerVersion(lowest_version_str, appVersions.APPVersion))
    return tellWarning('当前驱动过低无法进行更新');
  if (!isNewerVersion(version_str, appVersions.APPVersion)) return tellInfo('当前驱动版本为最新无需升级');
  // When mayEnd says no, this run is over. Its callback starts a whole new one, which asks the
  // server again but skips this question.
  if (!mayLoseWork && !mayEnd(() => void updateAlone(() => updateApp(true)))) return;

  const driver = await newerDriver(system);
  if (!(await install(system, answer.data.file_path, driver))) return tellError('升级失败无法获取升级数据');
  tellSuccess('驱动升级成功将自动重启');
  await sleep(timeToRead);
  shell?.relaunch();
}

/** Without an answer the program comes alone. */
async function newerDriver(system: 'win' | 'mac'): Promise<DriverPackage | undefined> {
  const { errCode, data } = await UpdateApi.getIotVersion(system);
  if (errCode !== 0 || !data) return undefined;
  const installed = system === 'mac' ? appVersions.IOTMacVersion : appVersions.IOTVersion;
  const { iot_driver_version_str: serverVersion = '', file_path: path } = data;
  return Number(digitsOf(serverVersion)) > Number(installed) ? { path, serverVersion } : undefined;
}

async function install(system: 'win' | 'mac', path: string, driver?: DriverPackage): Promise<boolean> {
  // 0 and undefined differ: 0 already brings up the progress layer, undefined takes it away.
  updateWork.programProgress = 0;
  sessionStorage.setItem(underWay, path);
  const isInstalled = await UpdateApi.upgradeSoftware(system, path, driver, (fraction) => {
    updateWork.programProgress = fraction;
  });
  // After a success the key stays, so that the warnings remain hidden during the wait before the
  // relaunch.
  if (!isInstalled) sessionStorage.removeItem(underWay);
  updateWork.programProgress = undefined;
  return isInstalled;
}
