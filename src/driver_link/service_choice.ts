import { isDesktopShell, LocalStorageUtil, PlatformProbe, WebLoaclKey } from '../common';

declare global {
  interface ImportMetaEnv {
    /** The page is served together with a driver service that runs. */
    readonly HAS_DRIVER_SERVICE?: boolean;
  }
}

/** Whether the page reaches devices through the driver service, or through the browser's own HID access. */
export async function getIsUseIOTSDK(): Promise<boolean> {
  if (isDesktopShell) return true;
  const platform = PlatformProbe.getPlatform();
  if (!platform) return true;
  if (platform !== 'mac' && (await PlatformProbe.isBelowWin10())) return true;
  const choice = LocalStorageUtil.getLocalStorage<boolean>(WebLoaclKey.IOTSwitch);
  return Boolean(choice ?? import.meta.env?.HAS_DRIVER_SERVICE);
}
