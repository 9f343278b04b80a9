import { LocalStorageUtil, WebLoaclKey } from '../../common';
import { appStore } from '../../store';

/** Devices are reached through the driver service or the browser's own access: the page decides at its start. */
export function switchDevicePath(isServiceWanted: boolean): void {
  if (appStore.isBootDevice) return;
  LocalStorageUtil.setLocalStorage(WebLoaclKey.IOTSwitch, isServiceWanted);
  location.reload();
}
