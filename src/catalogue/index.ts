export { MouseButton } from '../keys';
export { bootHelpRows } from './boot_help_rows';
export { customDriverCompanies, traitsOfBrand } from './brand_traits';
export { cloudCompany, isCustomDriverBuild } from './build_company';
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
export { deviceCatalogue } from './device_catalogue';
export { extraKeyboardRows } from './extra_keyboard_rows';
export { extraMouseRows } from './extra_mouse_rows';
export { getKeyLayoutByDeviceId, getSupportDevById, loadModel } from './find_model';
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
export { simulatedKeyboardId } from './main_keyboard_rows';
export { modelRows } from './model_rows';
export { writeRow } from './row_file';
export { traitsOfSensor } from './sensors';
export { _shaftDisplayText, _轴体颜色字典, defaultSwitchTypes } from './switch_tables';
export { vq6601MouseRows } from './vq6601_mouse_rows';
