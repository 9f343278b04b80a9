import type { DeviceRecord } from '../driver_link';
import type { DeviceMacro } from './macro_buffer';
import type {
  CalibrationSample,
  DpiStage,
  DpiStages,
  HostSystem,
  KBOption,
  KeyColor,
  KeyConfig,
  KeyConfigOf,
  KeyReading,
  KnownMode,
  LightAnimationFrame,
  LightSetting,
  MagnetismMode,
  MouseLight,
  MouseOption0,
  MouseParams,
  OldKBOption,
  PixelOrder,
  RecoilStep,
  ScreenMode,
  ScreenPicture,
  ScreenPlayback,
  SleepTime,
  SystemFigures,
} from './types';

/** Told how far a transfer is, from 0 to 1. */
export type ProgressCallback = (fraction: number) => void;

/** The parts of a device with firmware of their own, by the ways that lead there. */
export type FirmwareMethod = 'usb' | 'rf' | 'nordic' | 'mled' | 'oled' | 'flash';

/** `listedBefore` are the paths of the devices that were there when the upgrade of all parts began. */
type UpgradeOperation = (
  image: Uint8Array,
  progress?: ProgressCallback,
  listedBefore?: ReadonlySet<string>,
) => Promise<boolean>;

/**
 * What every attached device offers. A read gives nothing when the device did not answer whole; a write
 * gives whether all of it was taken, and rejects when the driver service refused a packet.
 */
export interface DeviceObject {
  /** Selects the tasks that keep the device in step. */
  readonly type: keyof DeviceKinds;
  /** The shared record of the device; versions are written into it after the attach. */
  readonly deviceType: DeviceRecord;
  vendorSleep(milliseconds?: number): Promise<void>;
  /** Whoever drops the object calls this. */
  dispose(): void;

  getDeviceIsBoot(): Promise<boolean>;
  getUSBVersion(): Promise<number | undefined>;
  getRFVersion(): Promise<number | undefined>;
  getMledVersion(): Promise<number | undefined>;
  getOledVersion(): Promise<{ oledVersion: number; flashVersion: number } | undefined>;
  /** Back to the factory state; with `sendCommand` false the device has done so by itself, and the result says nothing. */
  reset(sendCommand?: boolean): Promise<boolean>;

  /** False when an image for the part is cut off, or cannot be meant for it. Who cannot tell tries any. */
  canTake?(method: FirmwareMethod, image: Uint8Array): boolean;
  upgrade: UpgradeOperation;
  rfUpgrade: UpgradeOperation;
  oledUpgrade: UpgradeOperation;
  mledUpgrade: UpgradeOperation;
  flashUpgrade: UpgradeOperation;
}

/** Called after each calibration round, without samples when the round failed. */
export type CalibrationCallback = (samples: CalibrationSample[] | undefined) => void;

/** A device as its kind makes it; `type` tells them apart. */
export type AttachedDevice = DeviceKinds[keyof DeviceKinds];

/** Gives the device object of a model that it knows, and nothing for any other. */
export type DeviceFinder = (record: DeviceRecord) => Promise<AttachedDevice | undefined>;

/** By the `type` of the device objects, which differs from that of the record for a device in upgrade mode. */
export interface DeviceKinds {
  keyboard: KeyboardDevice;
  mouse: MouseDevice;
  mousePan1080: MousePan1080Device;
  audio: AudioDevice;
  dongle: DongleDevice;
}

/** What every mouse offers, whatever its chip. Each has 16 recoil tables. */
interface AnyMouse extends DeviceObject {
  /** Factory cells, 16 of four bytes each. */
  readonly defaultMatrix: readonly number[];
  /** Nothing for a button that the mouse lacks. */
  findIndexInDefaultMatrix(button: number, index?: number): number | undefined;

  /** A silent mouse looks like one in its factory state, unless `orNone` is false. */
  getKeyConfig(profile: number, layer?: number, orNone?: boolean): Promise<KeyConfig[] | undefined>;
  /** The macro of a button is written beforehand, with `setMacro`. */
  setKeyConfigSimple(config: KeyConfig, profile: number): Promise<boolean>;
  /** Buttons without a record get their factory function. */
  setKeyConfig(configs: readonly KeyConfig[], profile: number): Promise<boolean>;
  setMacro(config: KeyConfigOf<'ConfigMacro'>, slot: number): Promise<boolean>;

  getGun(table: number): Promise<RecoilStep[] | undefined>;
  setGun(steps: readonly RecoilStep[], table: number): Promise<boolean>;
  setCountDown(seconds: number): Promise<boolean>;
}

/** A mouse with a command for each setting. */
export interface MouseDevice extends AnyMouse {
  readonly type: 'mouse';

  /** What stands in a macro slot; its buttons name the slot alone. */
  getMacro(slot: number): Promise<DeviceMacro | undefined>;
  setCurrentProfile(profile?: number): Promise<boolean>;
  getAllParams0(): Promise<MouseParams | undefined>;
  setDeBounce(value: number): Promise<boolean>;
  setScrollUpTime(milliseconds: number): Promise<boolean>;
  set24GSleepTime(seconds: number): Promise<boolean>;
  setBtSleepTime(seconds: number): Promise<boolean>;
  setReportRate(rate: number): Promise<boolean>;
  setSilentHeight(level: number): Promise<boolean>;
  setLineRepair(on: boolean): Promise<boolean>;
  setWaveRepair(on: boolean): Promise<boolean>;
  setMotionSync(on: boolean): Promise<boolean>;
  getSNEDORFPS20000(): Promise<boolean | undefined>;
  setSNEDORFPS20000(on: boolean): Promise<boolean>;
  /** The stages in use, and all others as well unless `withUnused` is false. */
  getDPI(profile?: number, withUnused?: boolean): Promise<DpiStages | undefined>;
  setDPI(profile: number, current: number, stages: readonly DpiStage[]): Promise<boolean>;
  getCountDown(): Promise<number | undefined>;
  getMouseLightParam(): Promise<MouseLight | undefined>;
  setMouseLightParam(open: boolean, light: LightSetting): Promise<boolean>;
}

/** A mouse that keeps nearly all of its settings in one block. */
export interface MousePan1080Device extends AnyMouse {
  readonly type: 'mousePan1080';

  getMouseOption0(): Promise<MouseOption0 | undefined>;
  setMouseOption0(option: MouseOption0): Promise<boolean>;
  getMouseOption1(profile: number): Promise<DpiStages | undefined>;
  setMouseOption1(profile: number, current: number, stages: readonly DpiStage[]): Promise<boolean>;
  /** 1 when the mouse has been reset for the next guest of an internet café. */
  getWangBaReset(): Promise<number | undefined>;
}

export interface AudioDevice extends DeviceObject {
  readonly type: 'audio';
  getVolume(): Promise<number | undefined>;
  setVolume(volume: number): Promise<boolean>;
}

/** The operations of a small screen, on a keyboard or a receiver. */
export interface ScreenOperations {
  /** Announces a picture; true when the screen is ready for its data. */
  getTFTLCDDataRGBImg(mode: ScreenMode, picture: ScreenPicture, slot?: number): Promise<boolean>;
  setTFTLCDDataRGBImg(
    mode: ScreenMode,
    picture: ScreenPicture,
    progress?: ProgressCallback,
  ): Promise<boolean>;
  setOLEDClock(): Promise<boolean>;
  setFlashChipErase(): Promise<boolean>;
}

/** None of its operations rejects. */
export interface DongleDevice extends DeviceObject, ScreenOperations {
  readonly type: 'dongle';
  /** Whether the screen takes its pixels column by column or row by row. */
  getOLEDDataDirection(): PixelOrder;
  setScreenMenu(playback: ScreenPlayback): Promise<boolean>;
}

/** What every keyboard offers, whatever its chip; what a model lacks gives false or nothing. */
export interface KeyboardDevice extends DeviceObject, ScreenOperations {
  readonly type: 'keyboard';
  /** Factory cells, 128 of four bytes each, in the order of the firmware's key positions. */
  readonly defaultMatrix: readonly number[];
  readonly defaultFnMatrix: readonly number[];
  readonly defaultFnMacMatrix: readonly number[];
  /** It serves every system. */
  readonly hasOneFnLayer?: true;
  readonly isMagnetism: boolean;
  readonly 支持更换轴体: boolean;
  /** Nothing for a key that the keyboard lacks. */
  findIndexInDefaultMatrix(hidCode: number, index?: number): number | undefined;

  getDongleUSBVersion(): Promise<number | undefined>;
  getDongleRFVersion(): Promise<number | undefined>;
  getWangBaReset(): Promise<number | undefined>;
  getFeatureList(): Promise<number[] | undefined>;
  getPrecisionEnum(): Promise<number | undefined>;

  getCurrentProfile(): Promise<number | undefined>;
  setCurrentProfile(profile?: number): Promise<boolean>;

  /** Whoever reads many layers leaves out the pages on which the board has no keys: each costs a question. */
  asksForEmptyPages: boolean;
  /**
   * Of a further sub-layer with what the keys do on the first one, where that is known.
   */
  getKeyConfig(
    profile: number,
    sonProfile?: number,
    firstActions?: readonly KeyConfig[],
    reading?: KeyReading,
  ): Promise<KeyConfig[] | undefined>;
  setKeyConfigSimple(
    config: KeyConfig,
    profile: number,
    sonProfile?: number,
    isLast?: boolean,
  ): Promise<boolean>;
  setKeyConfig(configs: readonly KeyConfig[], profile?: number, sonProfile?: number): Promise<boolean>;
  getFnKeyConfig(layer: number, system: HostSystem, reading?: KeyReading): Promise<KeyConfig[] | undefined>;
  /** Gives the record that the key has afterwards: for a restore, that of its factory Fn action. */
  setFnKeyConfigSimple(config: KeyConfig, layer: number, system: HostSystem): Promise<KeyConfig | undefined>;
  setFnKeyConfig(configs: readonly KeyConfig[], layer: number, system: HostSystem): Promise<boolean>;
  setMacro(config: KeyConfigOf<'ConfigMacro'>, slot: number): Promise<boolean>;
  getMacro(slot: number): Promise<DeviceMacro | undefined>;

  getMultiMagnetismInfo(reading?: KeyReading): Promise<MagnetismMode[] | undefined>;
  /** What keys are, with their partners and without their distances: a question or two. */
  getKeyForms(reading?: KeyReading): Promise<MagnetismMode[] | undefined>;
  /** Only lists that this changes are written, or all after a write that broke off. */
  setMultiMagnetismInfo(modes: readonly KnownMode[], isAfterBreak?: boolean): Promise<boolean>;
  /** With the previous mode, only what differs from it is written. */
  setMagnetismInfoSimple(mode: KnownMode, previous?: KnownMode): Promise<boolean>;
  setSnapKeySimple(mode: KnownMode, partner?: KnownMode): Promise<boolean>;
  /** The distances of a mode as the keyboard will tell them when it has taken them. */
  asHeld<Mode extends Partial<MagnetismMode>>(mode: Mode): Mode;
  getKeyMagnetismMode(): Promise<string | undefined>;
  setKeyMagnetismMode(mode: string): Promise<boolean>;
  /** Device steps per millimetre. */
  get磁轴行程步进倍数(): number;
  get支持顶部死区(): boolean;

  setKeyMagnetismReport(on: boolean): Promise<boolean>;
  /** With `open`, ends when the readings end; it never rejects. */
  getJiaoZhunXinXiLoop(open: boolean, callback?: CalibrationCallback): Promise<void>;
  setJiaoZhunKaiGuan(on: boolean, callback?: CalibrationCallback): Promise<void>;

  getLightSetting(): Promise<LightSetting | undefined>;
  setLightSetting(light: LightSetting): Promise<boolean>;
  getSideLightSetting(): Promise<LightSetting | undefined>;
  setSideLightSetting(light: LightSetting): Promise<boolean>;
  getLightPic(picture?: number): Promise<KeyColor[] | undefined>;
  setLightPic(colors: readonly KeyColor[], picture?: number): Promise<boolean>;
  setUserGifStart(): Promise<boolean>;
  setUserGif(frame: LightAnimationFrame, progress?: ProgressCallback): Promise<boolean>;

  /** Of a silent keyboard, what is usual: it looks like a setting of it, so `orUsual` false leaves it out. */
  getSleepTime(orUsual?: boolean): Promise<SleepTime | undefined>;
  setSleepTime(sleepTime: SleepTime): Promise<boolean>;
  getReportRate(): Promise<number | undefined>;
  setReportRate(rate: number): Promise<boolean>;
  getDeBounce(): Promise<number | undefined>;
  setDeBounce(value: number): Promise<boolean>;
  getKBOption(): Promise<KBOption | undefined>;
  setKBOption(option: KBOption): Promise<boolean>;
  getOldKBOption(profile: number): Promise<OldKBOption | undefined>;
  setOldKBOption(profile: number, option: OldKBOption): Promise<boolean>;
  getAutoOsen(orUsual?: boolean): Promise<boolean | undefined>;
  setAutoOsen(on: boolean): Promise<boolean>;
  getKbPowerSaveMode(): Promise<boolean | undefined>;
  setKbPowerSaveMode(on: boolean): Promise<boolean>;

  /** Number of keycap themes of the model. */
  readonly skuCount: number;
  skuToText(sku: number): string;
  getSku(orUsual?: boolean): Promise<number | undefined>;
  setSku(sku: number): Promise<boolean>;

  setOLEDSysInfo(figures: SystemFigures): Promise<boolean>;
  setOLEDLanguageSwitch(on: boolean): Promise<boolean>;
}
