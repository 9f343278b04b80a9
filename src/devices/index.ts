export { createDeviceObject } from './device_factory';
export type {
  AttachedDevice,
  AudioDevice,
  CalibrationCallback,
  DeviceKinds,
  DeviceObject,
  DongleDevice,
  FirmwareMethod,
  KeyboardDevice,
  MouseDevice,
  MousePan1080Device,
  ProgressCallback,
  ScreenOperations,
} from './device_object';
export { factoryFnMatrix } from './factory_fn_matrix';
export {
  hasReportRates,
  hasTopDeadZones,
  isFirstFirmware,
  isVersionKnown,
  mainControlVersion,
  stepsPerMillimetre,
} from './firmware';
export { comesBack, listedPaths } from './firmware_upgrade/listed_devices';
export { KeyActionCodec, KeyConfigEncodingError, ownAction } from './key_action_codec';
export {
  asReplacement,
  fillMacroBuffer,
  macroCapacity,
  macroSize,
  macroSlotCount,
  playableEventsOf,
  toPlayableEvents,
} from './macro_buffer';
export {
  MacroUtil,
  type MouseKey,
  macroListToUiMacroEventList,
  macroTypeToUiMacroType,
  mouseKeyLabels,
  type RecordedInput,
  recordedMacroCapacity,
  type UiMacro,
  type UiMacroEvent,
  type UiMacroType,
} from './macro_util';
export { idleFieldsOf } from './magnetic_keyboard/magnetism_values';
export {
  MagnetismModeConverter,
  partnerNamedBy,
  type TravelSettingsOfLayer,
} from './magnetism_mode_converter';
export type * from './types';
