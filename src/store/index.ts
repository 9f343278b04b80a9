export { nextPairNumber } from './advanced_keys/key_pairs';
export { appStore } from './app_store';
export type { AppStore } from './app_store_shape';
export {
  areKeyConfigs,
  areMagnetismModes,
  type ConfigRecord,
  encodeConfigRecord,
} from './configurations/config_record';
export { tellEndedConfigurations } from './configurations/ended_configurations';
export { configTypeOf } from './configurations/local_config_store';
export { openConfiguration } from './configurations/open_configuration';
export { DeviceGun, DeviceTest_02, defaultMaxTravel, TravelPrecision } from './constants';
export { post切换设备 } from './core/current_device';
export type { LanguageOption } from './core/interface_language';
export * as DeviceStateModel from './device_state/device_state_model';
export {
  type ChangedKeys,
  type DeviceEventState,
  isOfFnLayer,
  type KeyEdit,
  type KeyEditType,
  replacesLayer,
  type ToldLayer,
} from './device_state/event_state';
export { asMade, type KeyWish } from './device_state/key_wish';
export type { LightEntry, LightFrame } from './device_state/light';
export type { GunRecord } from './device_state/other_settings';
export {
  type DeviceRequest,
  deviceRequests,
  isAwaited,
  isUnderWay,
  isWindowLockedBy,
  overlayOf,
  type ToldRequest,
  tellEndedRequests,
} from './device_state/requests';
export { WJ } from './device_state/wj';
export { keepLightFrames } from './editors/lights/light_frames';
export { nextMacroIndex } from './editors/macros/macro_names';
export { MacroShareCodec } from './editors/macros/macro_share_codec';
export type { DamagedMacro } from './editors/macros/macro_storage';
export { hasKnownKeys, readMacro } from './editors/macros/read_macro';
export { faultOfSteps, longestDelay } from './editors/macros/steps';
export { maxFrameCountOf } from './editors/screen/screen_memory';
export type { ScreenWorkKind } from './editors/screen/screen_works';
export { isScreenWork } from './editors/works';
export { getKeyDisplayMode, keyModeColor } from './key_display_mode';
export { keysOfCombo } from './keyboard/combo_keys';
export { removeWhere } from './keyboard/key_records';
export type {
  KeyboardState,
  KeyViewState,
} from './keyboard/key_selection';
export { noMacro } from './keyboard/remap_choices';
export { createPlainTravel, createTravelRecord, modelTravel } from './keyboard/travel_records';
export type { Light, LightColour, LightRefusal, LightValues } from './lights';
export { newerImages } from './model/newer_images';
export {
  type MouseRemapKind,
  type MouseRemapState,
  type MouseRemapTab,
  pickedMouseConfig,
} from './mouse/mouse_remapping';
export {
  registerStoreNeighbours,
  type TrayTexts,
} from './neighbours';
export {
  CommunitySubpage,
  KeyboardHomePage,
  KeyboardSettingsSubpage,
  LightSettingsSubpage,
  MouseHomePage,
  pageFlags,
  ReceiverHomePage,
  ScreenSettingsSubpage,
} from './pages';
export type { SharedItem } from './sharing/community_page_state';
export { forgetRtStab, takeUpRtStab } from './travel/rt_stabiliser';
