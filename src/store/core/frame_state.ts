import { type KeyboardSettingsSubpage, keyTabs } from '../pages';

/** Which part of a page and which prompts are shown, and what the frame knows to be busy. */
export const createFrameState = () => ({
  current键盘设置页SubpageIndex: 0 as KeyboardSettingsSubpage,
  get keyTab() {
    return keyTabs[this.current键盘设置页SubpageIndex];
  },
  /** `MagneticSettingsSubpage` */
  current磁轴设置SubpageIndex: 0,
  /** `LightSettingsSubpage` */
  current灯光设置页SubpageIndex: 0,
  /** `CommunitySubpage` */
  current社区分享SubpageIndex: 0,
  /** `ScreenSettingsSubpage` */
  currentScreenSettingPageIndex: 0,

  isShowWelcomePage: true,
  isShowDeviceRecoveryPage: false,
  deviceIdToRecovery: undefined as number | undefined,
  isShowFirmwareUpgradePage: false,
  /** The dialog was given up. */
  get isShowFirmwareUpgradeSuccessDialogBeforeWelcomePage() {
    return false;
  },
  isShowReadDeviceConfigPrompt: false,
  isShowQuickKeybindingsDialogWindow: false,
  isShowLogInOrRegisterPopUp: false,
  logInOrRegisterPopUpInitialPage: 'login' as 'login' | 'register' | 'forgotPassword',

  isWaitingServerResponse: false,
  isWaitingShareImage: false,
  isMouseMoving: false,
  /** s */
  mouseIdleDuration: 0,
  shouldRerenderKeyboard: false,

  /** For toasts that a page or the store shows directly. */
  toastOptions: {
    position: 'top-center',
    autoClose: 2000,
    hideProgressBar: true,
    closeOnClick: true,
    pauseOnHover: true,
    draggable: true,
    theme: 'light',
    zIndex: 9999,
  } as const,
});
