/*
 * Takes a firmware check from the current device to the opened upgrade page, and stops with a
 * message at the first thing that rules an upgrade out. The server is asked for the version first
 * and for the files only when that answer is usable. The result is left on the device as a list of
 * images, from which the page works.
 */
import { isRefusal, UpdateApi, versionParts } from '../../cloud';
import { isDesktopShell } from '../../common';
import { tellError, tellInfo } from '../../page_parts';
import { appStore, newerImages } from '../../store';
import { appVersions } from '../shell/build_settings';
import { tellFailedRequest } from './failed_request';
import { isNewerVersion } from './versions';

/**
 * Looks for newer firmware for the current device, and opens the page that installs it. The user may turn to
 * another device or page meanwhile: then nothing is opened.
 */
export async function checkFirmwareUpdate(isStillWanted: () => boolean): Promise<void> {
  // Kept to be compared after the requests, during which the current device may change.
  const device = appStore.getCurrentDevice();
  const { id, connect } = device.deviceType;
  if (connect !== 'usb') return tellError('升级模式只能在有线模式下进行');
  if (!id) return tellError('获取不到版本');

  const answer = await UpdateApi.getFwVersion(id);
  // Has to stand before the check of errCode, which would report a refusal as a failed request.
  if (isRefusal(answer)) return tellInfo('当前设备固件为最新无需升级');
  if (answer.errCode !== 0 || !answer.data) return tellFailedRequest(answer);
  const { version_str = '', lowest_app_version_str = '' } = answer.data;
  if (isDesktopShell && isNewerVersion(lowest_app_version_str, appVersions.APPVersion))
    return tellError('当前固件版本过低');
  if (versionParts(version_str).length === 0) return tellError('获取不到版本');

  const files = await UpdateApi.downloadAllDevUpgradeFile(answer.data);
  if (!files?.fw) return tellError('获取不到版本');
  if (!isStillWanted() || appStore.getCurrentDevice() !== device) return;
  const upgrade = newerImages(device.deviceType, version_str, files, 0);
  if (upgrade.length === 0) return tellInfo('当前设备固件为最新无需升级');
  // The list is filled before the flag is set, because the page decides by it what it needs as
  // soon as it appears.
  device.设备升级.需要升级的列表 = upgrade;
  appStore.isShowFirmwareUpgradePage = true;
}
