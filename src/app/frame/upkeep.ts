import { toastRequests } from '../../driver_link';
import { getKeyLabelMap } from '../../keys';
import { appStore, type DeviceEventState, pageFlags, post切换设备, type WJ } from '../../store';
import { isCurrentDeviceInitialising } from './busy';
import { askForNewerDriverService } from './driver_service_version';
import { frameState, isUniversalModel } from './frame_state';
import { meetDriverService } from './meet_driver_service';
import { followPageLanguage } from './page_language';
import type { Rule } from './rules';

const device = () => appStore.getCurrentDevice();
const record = () => device().deviceType;
const isIdle = (event: DeviceEventState) => event === 'none_调用结束';

/** Keeps the store in step with the current device. Where several rules write a flag, the last one wins. */
export const upkeep: Rule[] = [
  {
    watch: () => [record().id],
    run() {
      const { id, other } = record();
      appStore.shouldRerenderKeyboard = true;
      if (isUniversalModel(id)) frameState.isConsoleOffered = true;
      const language = other?.keyboardLanguageType;
      if (!language) return;
      appStore.keyboardLanguage = language;
      appStore.keyCodeToDisplayText = getKeyLabelMap(language, false);
      appStore.keyCodeToDisplayText_wrap = getKeyLabelMap(language, true);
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
    watch: () => [appStore.webClientIotVersionFromIotConnector],
    run() {
      void askForNewerDriverService();
    },
  },
  {
    // The first getter corrects the second flag, so it is read first.
    watch: () => [appStore.isNoActualDeviceConnected, appStore.isDeviceConnected],
    run() {
      appStore.drawingBoard.totalFrames = [];
    },
  },
  {
    // The recovery page asks for the welcome page when it ends, though another device may be there.
    watch: () => [appStore.isNoActualDeviceConnected, appStore.isDeviceConnected, appStore.isShowWelcomePage],
    run() {
      appStore.isShowWelcomePage = appStore.isNoActualDeviceConnected && !appStore.isDeviceConnected;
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
    watch: () => [record().devAddr, appStore.板载, appStore.currentHomePageIndex],
    run() {
      appStore.reset_键盘状态_UI层();
    },
  },
  {
    watch: () => [isCurrentDeviceInitialising()],
    run() {
      appStore.isInitializingDevice = isCurrentDeviceInitialising();
    },
  },
  {
    watch: () => [device().恢复默认状态事件],
    run() {
      if (isIdle(device().恢复默认状态事件)) appStore.isLoading = false;
    },
  },
  {
    watch: () => [device().按键修改动作],
    run() {
      appStore.isLoading = !!device().按键修改动作;
    },
  },
  {
    watch: () => [device().按键层切换事件, device().fn层切换事件],
    run() {
      appStore.isLoading = !isIdle(device().按键层切换事件) || !isIdle(device().fn层切换事件);
    },
  },
  announceEnd('写入自定义层', '写入成功', '写入失败'),
  announceEnd('读取自定义层', '读取成功', '加载失败'),
  announceEnd('写入动态灯效', '写入成功', '写入失败'),
  followPageLanguage,
];

/** While the current device sleeps, the first one that is awake takes its place. */
function waitForAwakeDevice() {
  appStore.isLoading = true;
  const search = setInterval(() => {
    if (!device().isSleep) return;
    const awake = Object.entries(appStore.deviceDic).find(
      ([, { isOnline, isSleep }]) => isOnline && !isSleep,
    );
    if (awake) void appStore.handleSwitchDevice(awake[0]);
  }, 500);
  return () => clearInterval(search);
}

function takeUpDevice() {
  appStore.isLoading = false;
  if (!pageFlags.isDanglePage && record().id) post切换设备(device());
  return undefined;
}

/** Tells how a request of the light editor ended, unless its page has done so already. */
function announceEnd(
  request: '写入自定义层' | '读取自定义层' | '写入动态灯效',
  success: string,
  failure: string,
): Rule {
  let busyDevice: WJ | undefined;
  return {
    watch: () => [device().灯效编辑[request]],
    run() {
      if (!isIdle(device().灯效编辑[request])) {
        appStore.isLoading = true;
        appStore.eventStarted = true;
        busyDevice = device();
        return;
      }
      appStore.isLoading = false;
      if (!busyDevice || !appStore.eventStarted) return;
      appStore.eventStarted = false;
      // A device that went away in the middle has not done it either.
      const hasFailed = busyDevice !== device() || !!busyDevice.灯效编辑.errMsg;
      toastRequests.next(
        hasFailed ? { type: 'error', message: failure } : { type: 'success', message: success },
      );
      busyDevice = undefined;
    },
  };
}
