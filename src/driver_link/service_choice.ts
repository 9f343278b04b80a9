import { isDesktopShell, LocalStorageUtil, PlatformProbe, WebLoaclKey } from '../common';

/** Whether the page reaches devices through the driver service, or through the browser's own HID access. */
export async function getIsUseIOTSDK(): Promise<boolean> {
  if (isDesktopShell) return true;
  const platform = PlatformProbe.getPlatform();
  if (!platform) return true;
  if (platform !== 'mac' && (await PlatformProbe.isBelowWin10())) return true;
  return Boolean(LocalStorageUtil.getLocalStorage(WebLoaclKey.IOTSwitch));
}
