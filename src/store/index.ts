export { appStore } from './app_store';
export type { AppStore } from './app_store_shape';
export { DeviceGun, DeviceTest_02, defaultKeyColor, defaultMaxTravel, TravelPrecision } from './constants';
export { post切换设备 } from './core/current_device';
export type { LanguageOption, SessionUser } from './core/interface_language';
export * as DeviceStateModel from './device_state/device_state_model';
export type { DeviceEventState, KeyEdit, KeyEditType } from './device_state/event_state';
export type { CalibrationReading, LayerConfigs } from './device_state/keyboard';
export type { LightEntry, LightFrame } from './device_state/light';
export type { FirmwareFile, GunRecord } from './device_state/other_settings';
export { WJ } from './device_state/wj';
export type { SharedItem } from './editors/works';
export { getKeyDisplayMode, type KeyDisplayMode, keyModeColor } from './key_display_mode';
export { defaultKeyState, type KeyboardState, type KeyViewState } from './keyboard/key_selection';
export type { RemapKind } from './keyboard/remapping';
export {
  type FirmwareFiles,
  type FirmwareVersionInfo,
  registerStoreNeighbours,
  type StoreNeighbours,
  type TrayTexts,
} from './neighbours';
export {
  CommunitySubpage,
  KeyboardHomePage,
  KeyboardSettingsSubpage,
  LightSettingsSubpage,
  MagneticSettingsSubpage,
  MouseHomePage,
  pageFlags,
  ScreenSettingsSubpage,
} from './pages';
