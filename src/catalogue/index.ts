export { MouseButton } from '../keys';
export { bootHelpRows } from './boot_help_rows';
export type {
  CatalogueRow,
  DeviceCapabilities,
  DeviceKind,
  DpiRange,
  FnSysLayer,
  ScreenCapability,
  SleepCapability,
  SleepRange,
  TravelLimits,
  TravelRange,
} from './catalogue_row';
export { deviceCatalogue, getKeyLayoutByDeviceId, getSupportDevById } from './device_catalogue';
export { extraKeyboardRows } from './extra_keyboard_rows';
export {
  audioHidFilters,
  bleHidFilters,
  bootModeHidFilters,
  dongleHidFilters,
  type HidFilter,
  reportRateFilters,
  type VendorChannelFilter,
  vendorChannelFilters,
  wiredHidFilters,
} from './hid_filters';
export { extraMouseRows, vq6601MouseRows } from './mouse_rows';
export { simulatedKeyboardId, vq5088KeyboardRows } from './vq5088_keyboard_rows';
