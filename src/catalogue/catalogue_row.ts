import type { KeyboardLanguage, KeyLayout, LightLayout } from '../keys';

export type DeviceKind = 'keyboard' | 'mouse' | 'dongle' | 'audio';

/**
 * One supported model, or one boot-mode or universal entry. Rows live for the whole run and are shared:
 * a device record copies a row's fields, so nested records and light layouts stay the row's own objects.
 * Three operations change rows in place (`displayName`, `keyLayout` and `types` of a light layout), so
 * rows are never frozen or cloned. A field that a row leaves out is absent, not empty.
 */
export interface CatalogueRow {
  /** The model id that the device reports; boot rows and the audio row have negative ids. */
  id: number;
  vid: number;
  pid: number;
  /** Selects the device's class, letter case included. */
  name: string;
  /** The keyboard's file of key maps, which its class is made from. Several models may share one. */
  board?: string;
  /** Shown to the user; "help" on boot rows. */
  displayName: string;
  type: DeviceKind;
  /** The brand that sells the model; empty on boot rows. */
  company: string;
  /** Present on rows that stand for a device in upgrade mode. */
  isBoot?: boolean;

  keyLayout?: KeyLayout;
  /** Number of onboard profiles of a keyboard or mouse. */
  layer?: number;
  fnSysLayer?: FnSysLayer;
  magnetism?: boolean;
  lightLayout?: LightLayout;
  sideLightLayout?: LightLayout;

  sensor?: string;
  dpi?: DpiRange;
  mouseLayout?: string;

  other?: DeviceCapabilities;
}

/** Number of Fn layers for each host system. */
export interface FnSysLayer {
  win: number;
  mac?: number;
}

export interface DpiRange {
  count: number;
  max: number;
  min: number;
  /** Step of the slider. */
  delt: number;
}

/** What a model has beyond the ordinary. Readers test by truth: false, 0 and absent mean the same. */
export interface DeviceCapabilities {
  screen?: ScreenCapability;
  sleep24?: SleepCapability;
  sleepBT?: SleepCapability;

  travelSetting?: TravelLimits;
  /** mm, whatever the switches and the firmware. */
  maxTravel?: number;
  isSwitchReplaceable?: boolean;
  /** Names of magnetic switch types, in the order in which they are offered. */
  supportedSwitchTypes?: string[];
  specialSwitchDisplayName?: Record<string, string>;
  /** In place of all the usual names. */
  switchDisplayText?: Record<string, string>;
  /** Its switches are few, with long names. */
  hasWideSwitchGaps?: boolean;
  noMagneticSwitch?: boolean;
  isYC3123?: boolean;
  isVQ6602?: boolean;
  /** A flag: the model has a debounce setting. Its value bounds nothing. */
  deBounce?: number;
  deBounceUI?: { min: number; max: number };
  /** Hz, rising: the report rates of a firmware that lacks some of the usual ones. */
  reportRates?: number[];
  /** Hz, of a receiver that is slower than the cable. */
  maxReportRate24g?: number;
  /** The report rate can be set, although the firmware is older than those that usually let it. */
  hasReportRates?: boolean;
  isSupportLowPowerMode?: boolean;
  /** Keys of the knob: left turn, press, right turn. "null" fills a part without a key. */
  knobKeyCodes?: string[];
  nonModifiableKnobKeyCodes?: string[];
  forceSystemKeyCodes?: string[];
  forceSystemKey?: string[];
  keyboardLanguageType?: KeyboardLanguage;
  membranceSwitchKeyHidCodeSet?: Set<number | undefined>;
  noLightSettingsKeyHidCodeSet?: Set<number | undefined>;
  hasQuickKeybindings?: boolean;
  isLayerSelectionDisabledOnDriver?: boolean;
  noAIAssistant?: boolean;
  noFnLayer?: boolean;
  /** Stands for any device of its kind; makers test with it. */
  isUniversal?: boolean;

  /** Factory value of each DPI level; 0 marks a level that is off. */
  defaultDPI?: number[];
  defaultCurrentDPI?: number;
  dpiDoubleStartValue?: number;
  noShowBT?: boolean;
  hasRecoilControl?: boolean;
  isCountDown?: boolean;
  /** The DPI is told and set for each axis. */
  hasTwoAxes?: boolean;
  hasSystemSleep?: boolean;
  noMotionSync?: boolean;
}

export interface ScreenCapability {
  /** Pixels; `memorySize` in MiB, `size` is the pixel size of the drawing board. */
  size: { w: number; h: number; memorySize?: number; size?: number };
  /** "16": RGB565 pixels, "24": 24-bit pixels. */
  mode: '16' | '24';
  layer?: string[];
  date?: boolean;
  canSwitchLanguage?: boolean;
  canSyncSystemInfo?: boolean;
  canSwitchMenu?: boolean;
  /** It keeps three animations side by side. */
  hasThreeAnimations?: boolean;
}

/** Seconds. `default` only describes the model. */
export interface SleepRange {
  min: number;
  max: number;
  default?: number;
}

export interface SleepCapability {
  sleep: SleepRange;
  deep?: SleepRange;
}

/** Millimetres. */
export interface TravelRange {
  min?: number;
  max?: number;
  step?: number;
  default?: number;
}

export interface TravelLimits {
  /** `default` is the lift travel of a fresh record, `downDefault` its press travel. */
  travel?: TravelRange & { downDefault?: number };
  deadzone?: TravelRange;
  firePress?: TravelRange;
  fireLift?: TravelRange;
}
