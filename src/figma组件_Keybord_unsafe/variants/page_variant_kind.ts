/** The pages that show a picture of the keyboard. */
export enum PageVariantKind {
  KeyboardSettings = 'KeyboardSettings',
  FnSettings = 'FnSettings',
  LightEffects = 'LightEffects',
  LightCustomization = 'LightCustomization',
  FirmwareUpgrade = 'FirmwareUpgrade',
  Calibration = 'Calibration',
}
