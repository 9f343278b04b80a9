import { BrowserHidDiscovery, DriverClient, DriverLauncher } from '../../driver_link';
import type { AppStore } from '../app_store_shape';
import { neighbours } from '../neighbours';
import { tellHidFailure } from './hid_failures';

declare global {
  interface ImportMetaEnv {
    readonly VITE_OLD_DRIVER_URL?: string;
    readonly VITE_DOWNLOAD_BASE_URL?: string;
    readonly VITE_RUNTIME_X86_URL?: string;
    readonly VITE_RUNTIME_X64_URL?: string;
  }
}

export interface DriverServiceLink {
  /** The driver service is the way to the devices; otherwise it is the browser's HID access. */
  isUseIotSDK: boolean;
  isAutoConnecting: boolean;
  /** How the service's streams stand: a `LinkStatus`, and nothing before the first. */
  changeIotMethod: string;
  iotPromptType: '版本低' | '无iot' | null;
  showDownloadIotPrompt: boolean;
  showInstallIotGuide: boolean;
  showJumpToOldDriverModal: boolean;
  isDeviceSupportedInNewDriver: boolean;
  isConnectingWirelessDevicesInBrowserHidMode: boolean;
  /** Another name of the same field. */
  isConnectingWirelessDevicesInWebHidMode: boolean;

  handleAutoConnectDevice(): Promise<{ openIotResult: boolean; errMsg: string; openIotErrMsg: string }>;
  /** Shows the browser's device chooser. */
  handleRequestDevice(): Promise<void>;

  /** An empty address opens nothing. */
  readonly oldDriverUrl: string;
  readonly iotDownloadUrl: string | undefined;
  readonly vcredistx86DownloadUrl: string;
  readonly vcredistx64DownloadUrl: string;

  /** The version that the running service tells. */
  webClientIotVersionFromIotConnector: string;
  readonly webClientIotVersionDisplayString: string;
  setWebClientIotVersionFromIotConnector(): Promise<void>;
  /** The version that the web build needs. */
  getServerIotVersion(): Promise<string | undefined>;
  /** The version that comes with the desktop program, under its two names. */
  readonly desktopClientIotVersion: string;
  readonly shellClientIotVersion: string;
}

/** Addresses of this build; an empty one is not offered. */
const downloads = {
  oldDriver: import.meta.env?.VITE_OLD_DRIVER_URL ?? '',
  driverService: import.meta.env?.VITE_DOWNLOAD_BASE_URL ?? '',
  runtimeX86: import.meta.env?.VITE_RUNTIME_X86_URL ?? '',
  runtimeX64: import.meta.env?.VITE_RUNTIME_X64_URL ?? '',
};

export function createDriverServiceLink(store: AppStore): DriverServiceLink {
  BrowserHidDiscovery.onFailure = tellHidFailure;

  /** On Linux the service has the number of the one for Windows. */
  const webServiceVersion = () =>
    store.getPlatform() === 'mac' ? neighbours.versions.WebIOTMacVersion : neighbours.versions.WebIOTVersion;

  return {
    isUseIotSDK: false,
    isAutoConnecting: false,
    changeIotMethod: '',
    iotPromptType: null,
    showDownloadIotPrompt: false,
    showInstallIotGuide: false,
    showJumpToOldDriverModal: false,
    isDeviceSupportedInNewDriver: true,
    isConnectingWirelessDevicesInBrowserHidMode: false,
    get isConnectingWirelessDevicesInWebHidMode() {
      return store.isConnectingWirelessDevicesInBrowserHidMode;
    },
    set isConnectingWirelessDevicesInWebHidMode(isConnecting) {
      store.isConnectingWirelessDevicesInBrowserHidMode = isConnecting;
    },

    async handleAutoConnectDevice() {
      store.isAutoConnecting = true;
      const answer = { openIotResult: false, errMsg: 'autoConnectDevice failed', openIotErrMsg: '' };
      try {
        const launch: { result: boolean; errMsg?: string } = await DriverLauncher.autoConnect((status) => {
          store.changeIotMethod = status;
          if (status !== 'success') return;
          store.showInstallIotGuide = false;
          // The service that is back may be a newer one.
          void store.setWebClientIotVersionFromIotConnector();
        });
        if (!launch.result) {
          store.iotPromptType = '无iot';
          store.showInstallIotGuide = true;
        } else if (launch.errMsg === '版本低') {
          store.iotPromptType = '版本低';
          store.showDownloadIotPrompt = true;
        } else if (!launch.errMsg) {
          answer.openIotResult = true;
        }
      } catch (error) {
        tellHidFailure(error);
        answer.errMsg = error instanceof Error ? error.message : String(error);
      }
      return answer;
    },
    async handleRequestDevice() {
      store.isAutoConnecting = false;
      await BrowserHidDiscovery.requestDevice().catch(tellHidFailure);
    },

    oldDriverUrl: downloads.oldDriver,
    get iotDownloadUrl() {
      const platform = store.getPlatform();
      if (!platform || !downloads.driverService) return undefined;
      const file = `iot_v${webServiceVersion()}.${platform === 'mac' ? 'dmg' : 'exe'}`;
      return `${downloads.driverService}/iot_driver/${platform}/${file}?${Date.now()}`;
    },
    vcredistx86DownloadUrl: downloads.runtimeX86,
    vcredistx64DownloadUrl: downloads.runtimeX64,

    webClientIotVersionFromIotConnector: '',
    get webClientIotVersionDisplayString() {
      return `v${store.webClientIotVersionFromIotConnector}`;
    },
    async setWebClientIotVersionFromIotConnector() {
      const answer = await DriverClient.getIotVersion();
      if (answer) store.webClientIotVersionFromIotConnector = answer.version;
    },
    getServerIotVersion: async () => webServiceVersion(),
    get desktopClientIotVersion() {
      const { APPVersion, IOTVersion, IOTMacVersion } = neighbours.versions;
      return (store.getPlatform() === 'mac' ? IOTMacVersion : IOTVersion) || APPVersion;
    },
    get shellClientIotVersion() {
      return store.desktopClientIotVersion;
    },
  };
}
