export { fromBase64, toBase64 } from './base64';
export {
  cloudCompany,
  currentCompany,
  customDriverCompanies,
  isCustomDriverBuild,
  isDesktopShell,
} from './build_company';
export { ColorUtil, type Hsv, type Rgb } from './color_util';
export { deepEqual } from './deep_equal';
export { findKeyByValue, findNumericKeyByValue } from './find_key';
export { LocalStorageUtil, WebLoaclKey } from './local_storage';
export { currentPlatform, type Platform, PlatformProbe, setCurrentPlatform } from './platform_probe';
export { reportFault } from './report_fault';
export { SwitchType } from './switch_type';
export { compactBoard, wideBoard } from './UILayOut/keyboard_ui_info/forms';
export { defaultKeyboardUiInfoModule, loadKeyboardUiInfoModule } from './UILayOut/keyboard_ui_info/load';
export type { KeyboardUiInfo, KeyboardUiKey } from './UILayOut/keyboard_ui_info/types';
