import { isDesktopShell, LocalStorageUtil, PlatformProbe, WebLoaclKey } from '../common';

declare global {
  interface ImportMetaEnv {
    /** The page is served together with a driver service that runs. */
    readonly HAS_DRIVER_SERVICE?: boolean;
  }
}

let choice: Promise<boolean> | undefined;

/**
 * Whether the page reaches devices through the driver service, or through the browser's own HID access. That holds
 * until it is loaded again, also when the user chooses the other way in another tab.
 */
export function getIsUseIOTSDK(): Promise<boolean> {
  choice ??= isServiceWanted();
  return choice;
}

export async function isServiceWanted(): Promise<boolean> {
  if (isDesktopShell) return true;
  const platform = PlatformProbe.getPlatform();
  if (!platform) return true;
  if (platform !== 'mac' && (await PlatformProbe.isBelowWin10())) return true;
  const wanted = LocalStorageUtil.getLocalStorage<boolean>(WebLoaclKey.IOTSwitch);
  return Boolean(wanted ?? import.meta.env?.HAS_DRIVER_SERVICE);
}
