export { type KeyboardPicture, keyboardSvgHelper } from './helpers/keyboard_svg_helper';
export {
  CalibrationCellBox,
  CalibrationCellLabel,
  CalibrationCellOverlay,
} from './keyboards_calibration/calibration_cell';
export { makeCalibrationKeyboard } from './keyboards_calibration/make_calibration_keyboard';
export { makeLightSettingsKeyboard } from './keyboards_lightSettings/make_light_settings_keyboard';
export { KeyboardSkeleton } from './variants/keyboard_skeleton';
export { PageVariantKind } from './variants/page_variant_kind';
export { KeyLayoutLookup, resolvePageVariant } from './variants/resolve_page_variant';
export { DeviceIdIsUndefinedError, toResultPair, usePageVariant } from './variants/use_page_variant';
