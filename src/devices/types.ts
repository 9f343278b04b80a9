import type { KeyActionCell, KeyIdentity, MouseButton } from '../keys';

export type { KeyIdentity } from '../keys';

/** One step of a macro, in the form that key bindings carry and shared macros are stored in. */
export type MacroEvent =
  | { type: 'keyboard'; action: 'down' | 'up'; value: number }
  | { type: 'mouse_button'; action: 'down' | 'up'; value: MouseButton }
  | { type: 'mouse_move'; dx: number; dy: number }
  | { type: 'delay'; value: number };

export type MacroType = 'repeat_times' | 'on_off' | 'touch_repeat';

/** What one remapped key or mouse button does. */
export type KeyConfig = KeyIdentity &
  (
    | { type: 'forbidden' }
    | { type: 'combo'; skey: number; key: number; key2: number }
    /** An action that is no button's has its cell in place of a `key`. */
    | { type: 'ConfigMouse'; key?: MouseButton; value?: KeyActionCell }
    | { type: 'ConfigFunction'; key: string; value?: KeyActionCell }
    | { type: 'ConfigUnknown'; value: KeyActionCell }
    | { type: 'ConfigGamepad'; key: string }
    | {
        type: 'ConfigMacro';
        macro: MacroEvent[];
        macroType: MacroType;
        repeatCount: number;
        /** The macro slot of the device, absent until one is chosen. */
        macroIndex?: number;
      }
    /** Two keys with one `number` form a pair. */
    | { type: 'ConfigSnap'; number: number; keyCode: number }
    | { type: 'ConfigMDS'; number: number; keyCode: number }
    | { type: 'ConfigMT'; keyCode: number; keyCode2: number; time: number }
    | {
        type: 'ConfigControlRecoil';
        method: 'normal' | 'switch_keep' | 'switch_toggle';
        gunIndex: number;
        bulletCount: number;
        bulletValue: number[];
      }
  );

export type KeyConfigType = KeyConfig['type'];
/** The member of `KeyConfig` with that `type`. */
export type KeyConfigOf<T extends KeyConfigType> = Extract<KeyConfig, { type: T }>;

/** The remaps of one layer and sub-layer. */
export interface KeyConfigLayer {
  profile: number;
  sonProfile: number;
  configs: KeyConfig[];
}

export type MagnetismOption = 'normal' | 'dks' | 'mt' | 'tgl_hold' | 'tgl_dots' | 'snap';

/** The magnetic-switch settings of one key as keyboards keep them; travels in millimetres. */
export interface MagnetismMode extends KeyIdentity {
  mode: 'normal';
  option: MagnetismOption;
  /** Rapid trigger. */
  fire: boolean;
  firePressTravel?: number;
  fireLiftTravel?: number;
  /** Name of a `SwitchType`. */
  轴体?: string;
  travel?: number;
  liftTravel?: number;
  deadZoneTravel?: number;
  topDeadZoneTravel?: number;
  dynamicTravel?: number;
  /** One byte for each of the four actions of a dynamic keystroke. */
  triggerModes?: number[];
  /** Hold time in milliseconds. */
  mt_time?: number;
  /** The other key of a SnapKey pair. */
  bindKeyOriginal?: number;
  bindKeyIndex?: number;
  /** The actions of an advanced key, one for each sub-layer that it uses. */
  configs?: KeyConfig[];
}

/** How keys and their switches are asked for. */
export interface KeyReading {
  /** These alone. */
  keys?: readonly KeyIdentity[] | undefined;
  /** Called between two questions: it throws when somebody waits for the device, and this reading has time. */
  giveWay?: (() => void) | undefined;
  /** What macros play takes longer to tell than all else. */
  leavesOutSteps?: boolean;
}

/** What is known of the mode of a key. */
export type KnownMode = KeyIdentity & Partial<MagnetismMode>;

/** The press and lift travel of an ordinary key, or the advanced function that stands in its place. */
export type TravelForm =
  | { type: '行程设置'; 死区: number; 顶部死区: number; 行程按下: number; 行程抬起: number }
  | { type: 'DKS'; 触发点行程: number; 修改按键: { 改键: KeyConfig; 动态行程: number[] }[] }
  | { type: 'MT'; 按住_改键: KeyConfig; 单击_改键: KeyConfig; 按键时间: number }
  | { type: 'TGL'; 改键: KeyConfig; 类型: '长按' | '连点' };

/** The magnetic-switch settings of one key as the pages edit them; travels in millimetres. */
export interface KeyTravelSetting {
  /** Id of the key, a second key of a kind ending in "_index1". */
  按键: string;
  /** Name of a `SwitchType`. */
  轴体: string;
  RT: boolean;
  rt按下: number;
  rt抬起: number;
  行程设置: TravelForm;
}

/** Two keys, by their ids, of which the one pressed last wins. */
export interface KeyPair {
  key1: string;
  key2: string;
}

export interface LightSetting {
  /** Name of the effect. */
  type: string;
  bright: number;
  speed: number;
  /** 0xRRGGBB */
  rgb: number;
  /** Cycling colours in place of `rgb`. */
  dazzle: boolean;
  /** Variant of the effect, 0 to 15. */
  option: number;
}

/** The colour of one key; `hid` and `index` name it as in `KeyIdentity`. */
export interface KeyColor {
  hid: number;
  index: number;
  rgb: number;
}

/** Host systems for which a keyboard keeps Fn layers of their own. */
export type HostSystem = 'win' | 'mac' | 'android' | 'ios';

export interface KBOption {
  /** Protection against accidental presses. */
  防误触开关: boolean;
  /** Rapid-trigger stabilisation, 0 to 125 in steps of 25. */
  RTStab: number;
  WASDSwap: boolean;
  /** Told by the keyboard, never written. */
  system: HostSystem;
  /** Current Fn layer. */
  fnIndex: number;
}

/** The switches that keyboards of the second chip family keep in place of `KBOption`. */
export interface OldKBOption {
  winKeyLockControl: boolean;
  system: 'win' | 'mac';
  wasdKeyAndArrowKeyExchange: boolean;
  ledOff: boolean;
  sLedOff: boolean;
  keyboardMode: boolean;
  keyboardLockControl: boolean;
  keyboardFnKeyMatrix: boolean;
  powerSaveMode: boolean;
}

/** Idle seconds before a wireless keyboard sleeps, by 2.4 GHz and Bluetooth. */
export interface SleepTime {
  time_bt: number;
  time_24: number;
  deepTime_bt: number;
  deepTime_24: number;
}

/** One step of a recoil table: after `delay` ms the pointer moves by x and y, which are signed bytes. */
export interface RecoilStep {
  delay: number;
  x: number;
  y: number;
}

/** A DPI stage; x 0 switches it off. `rgb` is the colour that the mouse shows with it. */
export interface DpiStage {
  x: number;
  y: number;
  rgb: number;
}

export interface DpiStages {
  current: number;
  dpis: DpiStage[];
}

/** What mice of the first chip family keep in one block, which is written whole. */
export interface MouseOption0 {
  profile: number;
  /** Hz */
  currentReportRate: number;
  debounce: number;
  mp: {
    lightOff: boolean;
    wheelLightOff: boolean;
    /** Ripple correction. */
    smooth: boolean;
    ledSelect: boolean;
    powerSaveMode: boolean;
    buttonChange?: number;
    /** How long a turn of the wheel counts as a pressed button, in ms. */
    wheelToButton?: number;
    buttonToWheel?: number;
    xSensitivity?: number;
    ySensitivity?: number;
    /** Lift-off height, as its place among those of the sensor. */
    liftCutOff?: number;
    /** Line correction. */
    angelSnap: boolean;
    FPS: boolean;
  };
  /** Nothing for an effect that the program does not know: its bytes are kept instead, to be written back. */
  light?: LightSetting;
  unknownLight?: readonly number[];
  sleep: SleepTime;
  /** 0xRRGGBB */
  batteryColors: [number, number];
  chargingSwitch: boolean;
}

/** What mice of the second chip family tell in one answer. */
export interface MouseParams {
  profile: number;
  debounce: number;
  scrollUpTime: number;
  /** Idle seconds. */
  sleepTime_24: number;
  sleepTime_bt: number;
  /** Hz */
  currentReportRate: number;
  silentHeight: number;
  lineRepair: boolean;
  waveRepair: boolean;
  motionSync: boolean;
  /** Hz, one for each profile. */
  listReportRate: number[];
}

/** The light of a mouse, which can be off while it keeps its effect. */
export interface MouseLight extends LightSetting {
  open: boolean;
}

/** Raw travel of one key during a calibration. */
export interface CalibrationSample extends KeyIdentity {
  磁通量: 0;
  行程值: number;
}

/** One picture for the screen of a device, cut to the box that holds something. */
export interface ScreenPicture {
  currentFrame: number;
  frameNum: number;
  frameDelay: number;
  data: ArrayLike<number>;
  left: number;
  top: number;
  right: number;
  bottom: number;
}

/** Colour depth of a screen: "16" is RGB565, "24" one byte for each colour. */
export type ScreenMode = '16' | '24';

export type PixelOrder = 'col' | 'row';

/** How a receiver plays its pictures: in a loop, each for `time` seconds, or the next one on a click. */
export interface ScreenPlayback {
  menu: boolean;
  time: number;
}

/** One frame of a per-key light animation. */
export interface LightAnimationFrame {
  currentFrame: number;
  frameNum: number;
  frameDelay: number;
  picArr: KeyColor[];
}

/** Figures of the host for the screen of a keyboard; sizes in bytes, as decimal texts or numbers. */
export interface SystemFigures {
  diskSpceAvailable: string | number;
  diskSpaceTotal: string | number;
  memUsed: string | number;
  memTotal: string | number;
  netWorkTotalUp: string | number;
  netWorkTotalDown: string | number;
  cpuUsage: number;
  cpuTemperater: number;
}
