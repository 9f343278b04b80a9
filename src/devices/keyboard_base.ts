import type { CalibrationCallback, KeyboardDevice, ProgressCallback } from './device_object';
import { KeyboardCommands } from './keyboard_commands';
import { buffToMacroEvents, type DeviceMacro } from './macro_buffer';
import * as calibration from './shared_operations/calibration';
import * as keyMatrix from './shared_operations/key_matrix';
import * as keyPositions from './shared_operations/key_positions';
import * as lights from './shared_operations/lights';
import * as macros from './shared_operations/macros';
import * as magnetismRead from './shared_operations/magnetism_read';
import * as magnetismValues from './shared_operations/magnetism_values';
import * as magnetismWrite from './shared_operations/magnetism_write';
import * as profiles from './shared_operations/profiles';
import * as screen from './shared_operations/screen';
import { nothingWritten, type WrittenMagnetism } from './shared_operations/written_magnetism';
import type {
  CalibrationSample,
  HostSystem,
  KBOption,
  KeyColor,
  KeyConfig,
  KeyConfigOf,
  LightAnimationFrame,
  LightSetting,
  MagnetismMode,
  OldKBOption,
  ScreenMode,
  ScreenPicture,
  SleepTime,
  SystemFigures,
} from './types';

/**
 * What the keyboard families have in common. What each of them does in its own way has to be written by its class;
 * what most keyboards lack gives false or nothing.
 *
 * Models and other chips replace fields and operations after this constructor has run. So every operation
 * reads them when it is called, and nothing is derived from them beforehand.
 */
export abstract class KeyboardBase
  extends KeyboardCommands
  implements KeyboardDevice, calibration.CalibrationLoop, magnetismValues.MagneticKeyboard
{
  readonly type = 'keyboard';
  readonly isMagnetism = this.deviceType.type === 'keyboard' && Boolean(this.deviceType.magnetism);
  readonly 支持更换轴体: boolean = false;

  abstract getUSBVersion(): Promise<number | undefined>;
  abstract reset(sendCommand?: boolean): Promise<boolean>;
  abstract setDeBounce(value: number): Promise<boolean>;
  abstract getDeBounce(): Promise<number | undefined>;
  abstract setSleepTime(sleepTime: SleepTime): Promise<boolean>;
  abstract getSleepTime(): Promise<SleepTime | undefined>;
  abstract setAutoOsen(on: boolean): Promise<boolean>;
  abstract getAutoOsen(): Promise<boolean | undefined>;
  abstract getKbPowerSaveMode(): Promise<boolean | undefined>;
  abstract getMledVersion(): Promise<number | undefined>;
  abstract getOledVersion(): Promise<{ oledVersion: number; flashVersion: number } | undefined>;

  abstract getKeyConfig(
    profile: number,
    sonProfile?: number,
    firstActions?: readonly KeyConfig[],
  ): Promise<KeyConfig[] | undefined>;
  abstract setKeyConfigSimple(
    config: KeyConfig,
    profile: number,
    sonProfile?: number,
    isLast?: boolean,
  ): Promise<boolean>;
  abstract setKeyConfig(
    configs: readonly KeyConfig[],
    profile?: number,
    sonProfile?: number,
  ): Promise<boolean>;
  abstract getFnKeyConfig(layer: number, system: HostSystem): Promise<KeyConfig[] | undefined>;
  abstract setFnKeyConfigSimple(
    config: KeyConfig,
    layer: number,
    system: HostSystem,
  ): Promise<KeyConfig | undefined>;
  abstract setFnKeyConfig(configs: readonly KeyConfig[], layer: number, system: HostSystem): Promise<boolean>;

  abstract get磁轴行程步进倍数(): number;
  abstract readonly bytesPerDistance: 1 | 2;
  abstract toRawDistance(operation: number, millimetres: number): number;
  abstract toMillimetres(operation: number, raw: number): number;
  abstract _getJiaoZhunXinXi(): Promise<CalibrationSample[] | undefined>;

  abstract getLightPic(picture?: number): Promise<KeyColor[] | undefined>;
  abstract setLightPic(colors: readonly KeyColor[], picture?: number): Promise<boolean>;
  abstract setUserGifStart(): Promise<boolean>;
  abstract setUserGif(frame: LightAnimationFrame, progress?: ProgressCallback): Promise<boolean>;

  // What few keyboards have

  async getDeviceIsBoot(): Promise<boolean> {
    return false;
  }
  async getRFVersion(): Promise<number | undefined> {
    return undefined;
  }
  async getDongleUSBVersion(): Promise<number | undefined> {
    return undefined;
  }
  async getDongleRFVersion(): Promise<number | undefined> {
    return undefined;
  }
  async getWangBaReset(): Promise<number | undefined> {
    return undefined;
  }
  async getFeatureList(): Promise<number[] | undefined> {
    return undefined;
  }
  async getPrecisionEnum(): Promise<number | undefined> {
    return undefined;
  }
  async setReportRate(_rate: number): Promise<boolean> {
    return false;
  }
  async getReportRate(): Promise<number | undefined> {
    return undefined;
  }
  async setKBOption(_option: KBOption): Promise<boolean> {
    return false;
  }
  async getKBOption(): Promise<KBOption | undefined> {
    return undefined;
  }
  async setOldKBOption(_profile: number, _option: OldKBOption): Promise<boolean> {
    return false;
  }
  async getOldKBOption(_profile: number): Promise<OldKBOption | undefined> {
    return undefined;
  }
  async setKbPowerSaveMode(_on: boolean): Promise<boolean> {
    return false;
  }
  async getKeyMagnetismMode(): Promise<string | undefined> {
    return undefined;
  }
  async setKeyMagnetismMode(_mode: string): Promise<boolean> {
    return false;
  }

  // Keycap themes

  skuCount = 0;
  skuToText(_sku: number): string {
    return '';
  }
  async getSku(): Promise<number | undefined> {
    return 0;
  }
  async setSku(_sku: number): Promise<boolean> {
    return false;
  }

  // Factory layers, shared by all keyboards of a model

  defaultMatrix: readonly number[] = [];
  private fnMatrix?: readonly number[];
  private fnMacMatrix?: readonly number[];

  /** Without an Fn layer of its own, a key of the model acts as itself. */
  get defaultFnMatrix(): readonly number[] {
    return this.fnMatrix ?? this.defaultMatrix;
  }
  set defaultFnMatrix(matrix: readonly number[] | undefined) {
    this.fnMatrix = matrix;
  }
  get defaultFnMacMatrix(): readonly number[] {
    return this.fnMacMatrix ?? this.defaultMatrix;
  }
  set defaultFnMacMatrix(matrix: readonly number[] | undefined) {
    this.fnMacMatrix = matrix;
  }
  factoryFnMatrix(system: HostSystem): readonly number[] {
    return system === 'mac' ? this.defaultFnMacMatrix : this.defaultFnMatrix;
  }

  // Keys and macros

  profileStep = 1;
  lastKnownProfile?: number;
  setCurrentProfile(profile = 0): Promise<boolean> {
    return profiles.setCurrentProfile(this, profile);
  }
  getCurrentProfile(): Promise<number | undefined> {
    return profiles.getCurrentProfile(this);
  }

  findIndexInDefaultMatrix(hidCode: number, index = 0): number | undefined {
    return keyPositions.findIndexInDefaultMatrix(this.defaultMatrix, hidCode, index);
  }
  findHidWithIndexInMatrix(position: number): number {
    return keyPositions.findHidWithIndexInMatrix(this.defaultMatrix, position);
  }
  matrixToConfigValues(matrix: ArrayLike<number>): Promise<KeyConfig[] | undefined> {
    return keyMatrix.matrixToConfigValues(this, matrix);
  }
  setMacro(config: KeyConfigOf<'ConfigMacro'>, slot: number): Promise<boolean> {
    return macros.setMacro(this, config, slot);
  }
  getMacro(slot: number): Promise<DeviceMacro | undefined> {
    return macros.getMacro(this, slot);
  }
  buffToMacroEvents(buffer: ArrayLike<number>): DeviceMacro {
    return buffToMacroEvents(buffer);
  }

  // Magnetic switches

  keepsSwitchTypes = false;
  上一笔的磁轴数据: Partial<WrittenMagnetism> = nothingWritten();

  get支持顶部死区(): boolean {
    return false;
  }
  _编码轴体(name: string | undefined): number {
    return magnetismValues.codeOfSwitch(name);
  }
  _解码轴体(code: number): string {
    return magnetismValues.switchOfCode(code);
  }
  _decodeMagnetismKeyModes(modeCodes: ArrayLike<number>): magnetismValues.KeyMode[] {
    return magnetismRead.decodeMagnetismKeyModes(this, modeCodes);
  }
  getMultiMagnetismInfo(): Promise<MagnetismMode[] | undefined> {
    return magnetismRead.getMultiMagnetismInfo(this);
  }
  setMultiMagnetismInfo(modes: readonly MagnetismMode[]): Promise<boolean> {
    return magnetismWrite.setMultiMagnetismInfo(this, modes);
  }
  setMagnetismInfoSimple(mode: MagnetismMode, previous?: MagnetismMode): Promise<boolean> {
    return magnetismWrite.setMagnetismInfoSimple(this, mode, previous);
  }
  asHeld<Mode extends Partial<MagnetismMode>>(mode: Mode): Mode {
    return magnetismValues.asHeld(this, mode);
  }
  setSnapKeySimple(mode: MagnetismMode, partner?: MagnetismMode): Promise<boolean> {
    return magnetismWrite.setSnapKeySimple(this, mode, partner);
  }

  // Key test and calibration

  _callbackJiaoZhunXinXiMark = false;
  _stateJiaoZhunXinXi: 'ing' | 'end' = 'end';

  setKeyMagnetismReport(on: boolean): Promise<boolean> {
    return calibration.setKeyMagnetismReport(this, on);
  }
  getJiaoZhunXinXiLoop(open: boolean, callback?: CalibrationCallback): Promise<void> {
    return calibration.getJiaoZhunXinXiLoop(this, open, callback);
  }
  setJiaoZhunKaiGuan(on: boolean, callback?: CalibrationCallback): Promise<void> {
    return calibration.setJiaoZhunKaiGuan(this, on, callback);
  }

  // Lights

  MAXSPEED = 4;
  DAZZLE = 8;
  NORMAL = 7;
  COMMONCOLOR: Readonly<Record<number, number>> = lights.presetColors;
  LightList: Readonly<Record<number, string>> = lights.commonLightEffects;
  SIDELIGHTLIST: Readonly<Record<number, string>> = lights.commonSideLightEffects;

  setLightSetting(light: LightSetting): Promise<boolean> {
    return lights.setLightSetting(this, light);
  }
  getLightSetting(): Promise<LightSetting | undefined> {
    return lights.getLightSetting(this);
  }
  setSideLightSetting(light: LightSetting): Promise<boolean> {
    return lights.setSideLightSetting(this, light);
  }
  getSideLightSetting(): Promise<LightSetting | undefined> {
    return lights.getSideLightSetting(this);
  }

  // Screen

  getTFTLCDDataRGBImg(mode: ScreenMode, picture: ScreenPicture, slot = 0): Promise<boolean> {
    return screen.getTFTLCDDataRGBImg(this, mode, picture, slot);
  }
  setTFTLCDDataRGBImg(
    mode: ScreenMode,
    picture: ScreenPicture,
    progress?: ProgressCallback,
  ): Promise<boolean> {
    return screen.setTFTLCDDataRGBImg(this, mode, picture, progress);
  }
  setOLEDClock(): Promise<boolean> {
    return screen.setOLEDClock(this);
  }
  setOLEDSysInfo(figures: SystemFigures): Promise<boolean> {
    return screen.setOLEDSysInfo(this, figures);
  }
  setOLEDLanguageSwitch(on: boolean): Promise<boolean> {
    return screen.setOLEDLanguageSwitch(this, on);
  }
  setFlashChipErase(): Promise<boolean> {
    return screen.setFlashChipErase(this);
  }
}
