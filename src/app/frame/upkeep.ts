import { getKeyLabelMap } from '../../keys';
import {
  appStore,
  deviceRequests,
  pageFlags,
  post切换设备,
  tellEndedConfigurations,
  tellEndedRequests,
  type WJ,
} from '../../store';
import { askForNewerDriverService } from '../updates/driver_service_version';
import { isCurrentDeviceInitialising } from './busy';
import { frameState } from './frame_state';
import { meetDriverService } from './meet_driver_service';
import { followPageLanguage } from './page_language';
import type { Rule } from './rules';

const device = () => appStore.getCurrentDevice();
const record = () => device().deviceType;
const allDevices = () => Object.values(appStore.deviceDic);
const requests = Object.values(deviceRequests);

/** Keeps the store in step with the current device. */
export const upkeep: Rule[] = [
  {
    watch: () => [record().id],
    run() {
      const { other } = record();
      appStore.shouldRerenderKeyboard = true;
      if (other?.isUniversal) frameState.isConsoleOffered = true;
      // The picture of a model that names no language has English caps.
      const language = other?.keyboardLanguageType ?? 'english';
      appStore.keyboardLanguage = language;
      appStore.keyCodeToDisplayText = getKeyLabelMap(language, false);
      appStore.keyCodeToDisplayText_wrap = getKeyLabelMap(language, true);
    },
  },
  {
    // A device that waits for new firmware must not keep the user from one that works.
    watch: () => [newestHealthyDevice()],
    run() {
      const healthy = newestHealthyDevice();
      const isUpgrading = device().设备升级.升级事件 !== 'none_调用结束';
      if (healthy && record().isBoot && !isUpgrading) switchTo(healthy);
    },
  },
  {
    watch: () => [record().isBoot],
    run() {
      if (record().isBoot) appStore.isShowDeviceRecoveryPage = true;
    },
  },
  {
    watch: () => [record().id],
    run() {
      appStore.currentHomePageIndex = 0;
      appStore.current键盘设置页SubpageIndex = 0;
    },
  },
  {
    watch: () => [appStore.isUseIotSDK],
    run() {
      if (appStore.isUseIotSDK) void meetDriverService();
    },
  },
  {
    // Macros that were saved while no device was there still have to reach the service.
    watch: () => [appStore.isUseIotSDK && record().id],
    run() {
      if (appStore.isUseIotSDK && record().id) void appStore.syncIotDbMacrosToLocalStorage();
    },
  },
  {
    watch: () => [appStore.webClientIotVersionFromIotConnector],
    run() {
      void askForNewerDriverService();
    },
  },
  {
    watch: () => [appStore.isDeviceConnected],
    run() {
      appStore.isShowWelcomePage = !appStore.isDeviceConnected;
    },
  },
  {
    watch: () => [record()],
    run() {
      const { type } = record();
      if (!type) return;
      pageFlags.isMousePage = type !== 'keyboard';
      pageFlags.isDanglePage = type === 'dongle';
    },
  },
  {
    watch: () => [device().isSleep, record().devAddr],
    run: () => (device().isSleep ? waitForAwakeDevice() : takeUpDevice()),
  },
  {
    // A key that was picked on one keyboard must not be remapped on another.
    watch: () => [record().devAddr, appStore.currentHomePageIndex],
    run() {
      appStore.reset_键盘状态_UI层();
      appStore.isHighlightKeyCells = false;
    },
  },
  {
    // What is open belongs to the device that was there.
    watch: () => [record().devAddr],
    run() {
      appStore.showSaveToMyWorkDialog = false;
      appStore.MsShowSaveToMyWorkDialog = false;
      appStore.isShowReadDeviceConfigPrompt = false;
      appStore.isShowRTStabSettingsDialogWindow = false;
    },
  },
  {
    watch: () => [isCurrentDeviceInitialising()],
    run() {
      appStore.isInitializingDevice = isCurrentDeviceInitialising();
    },
  },
  {
    watch: () =>
      allDevices().flatMap((wj) => [wj, wj.isOnline, ...requests.map(({ stateIn }) => stateIn(wj))]),
    run() {
      tellEndedRequests(allDevices());
    },
  },
  {
    watch: () => allDevices().flatMap((wj) => [wj, wj.isOnline, wj.waitingKeyEdits]),
    run() {
      tellEndedConfigurations();
    },
  },
  followPageLanguage,
];

/** The user himself may go to a device in boot mode, and comes back with this one. */
export const newestHealthyDevice = () =>
  allDevices().findLast(({ isOnline, deviceType }) => isOnline && !deviceType.isBoot);

export function switchTo(device: WJ): void {
  const [key] = Object.entries(appStore.deviceDic).find(([, other]) => other === device) ?? [];
  if (key) void appStore.handleSwitchDevice(key);
}

/** While the current device sleeps, one that is awake takes its place. */
function waitForAwakeDevice() {
  const search = setInterval(() => {
    const awake = device().isSleep && appStore.getAwakeDevice();
    if (awake) switchTo(awake);
  }, 500);
  return () => clearInterval(search);
}

function takeUpDevice() {
  if (!pageFlags.isDanglePage && record().id) post切换设备(device());
  return undefined;
}
