import { LocalStorageUtil, sleep, WebLoaclKey } from '../../common';
import { type DeviceRecord, DriverClient } from '../../driver_link';
import type { AppStore } from '../app_store_shape';
import { leaveStreamedEffect } from '../lights';

export interface DeviceWay {
  /**
   * Whether the user has a choice: some systems reach devices through the driver service alone, and so does a device in
   * its boot loader.
   */
  readonly canSwitchDevicePath: boolean;
  /** The page reaches its devices through the driver service, or the browser's own access, from its next start on. */
  switchDevicePath(isServiceWanted: boolean): Promise<void>;
}

/** ms */
const timeToWriteLight = 1000;

export const createDeviceWay = (store: AppStore): DeviceWay => ({
  get canSwitchDevicePath() {
    return store.getPlatform() !== undefined && !store.isBootDevice;
  },

  async switchDevicePath(isServiceWanted) {
    if (store.isBootDevice && !isServiceWanted) return;
    if (!isServiceWanted) await leaveLightsToDevices(store);
    LocalStorageUtil.setLocalStorage(WebLoaclKey.IOTSwitch, isServiceWanted);
    location.reload();
  },
});

/** The driver service would go on drawing its effects beside the page. */
async function leaveLightsToDevices(store: AppStore): Promise<void> {
  const devices = store.getCurrentDeviceList();
  if (devices.length === 0) return;
  devices.forEach(leaveStreamedEffect);
  await sleep(timeToWriteLight);
  await Promise.allSettled(
    devices.map(({ deviceType }) => DriverClient.stopLight(deviceType as DeviceRecord)),
  );
}
