import { deviceSupportErrors } from '../../driver_link';
import { appStore } from '../../store';

/** Discovery tells which devices this build cannot serve; the prompts of frame and welcome page follow. */
export function followSupportErrors(): void {
  deviceSupportErrors.subscribe(({ errMsg }) => {
    appStore.isConnectingWirelessDevicesInWebHidMode = false;
    if (errMsg === '存在不支持的设备') {
      appStore.isDeviceSupportedInNewDriver = false;
      appStore.showJumpToOldDriverModal = true;
    } else if (errMsg === '存在无线设备') {
      if (!appStore.isAutoConnecting) appStore.isConnectingWirelessDevicesInWebHidMode = true;
    } else {
      appStore.isDeviceSupportedInNewDriver = true;
      appStore.showJumpToOldDriverModal = false;
    }
  });
}
