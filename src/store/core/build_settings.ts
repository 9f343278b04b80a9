import { isCustomDriverBuild } from '../../catalogue';
import type { AppStore } from '../app_store_shape';

export interface BuildSettings {
  /** The company's `CONFIG.json`; start-up puts it here in the desktop build. */
  companyConfig: { newSingleDriver?: boolean; [key: string]: unknown };
  /** The build company has a driver of its own. */
  isCustomDriver: boolean;
  isLocal: boolean;
  driverDisplayName: string;

  debug: boolean;
  debugPage: number;
  skipWelcomePage: boolean;
  isUsingFirmwareUpgradeTestDeviceId: boolean;
  firmwareUpgradeTestDeviceId: number;

  readonly isShowSharingPage: boolean;
  readonly isShowUserCenterPage: boolean;
  readonly isShowLoginAndRegisterButtons: boolean;
  showMorePage: boolean;
}

export const createBuildSettings = (store: AppStore): BuildSettings => ({
  companyConfig: { newSingleDriver: false },
  isCustomDriver: isCustomDriverBuild,
  isLocal: globalThis.location?.hostname === 'localhost',
  driverDisplayName: 'Zentoro',

  debug: false,
  debugPage: 8,
  skipWelcomePage: false,
  isUsingFirmwareUpgradeTestDeviceId: false,
  firmwareUpgradeTestDeviceId: 2426,

  // Sharing, user centre and sign-in need the driver service's database.
  get isShowSharingPage() {
    return store.isUseIotSDK;
  },
  get isShowUserCenterPage() {
    return store.isUseIotSDK;
  },
  get isShowLoginAndRegisterButtons() {
    return store.isUseIotSDK;
  },
  showMorePage: true,
});
