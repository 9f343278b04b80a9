import type { CalibrationCallback, ProgressCallback } from '../device_object';
import { hasTopDeadZones, stepsPerMillimetre } from '../firmware';
import { buffToMacroEvents, type DeviceMacro } from '../macro_buffer';
import * as calibration from '../shared_operations/calibration';
import * as fnLayers from '../shared_operations/fn_layers';
import * as keyMatrix from '../shared_operations/key_matrix';
import * as keyPositions from '../shared_operations/key_positions';
import * as lightPictures from '../shared_operations/light_pictures';
import * as lights from '../shared_operations/lights';
import * as macros from '../shared_operations/macros';
import * as screen from '../shared_operations/screen';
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
} from '../types';
import { KeyboardCommandSet } from './command_set';
import * as magnetismRead from './magnetism_read';
import * as magnetismValues from './magnetism_values';
import * as magnetismWrite from './magnetism_write';
import { mainDefaultMatrix } from './main_default_matrix';
import type { KeyMode, MainKeyboard } from './main_keyboard';
import * as settings from './settings';
import { nothingWritten, type WrittenMagnetism } from './written_magnetism';

/**
 * A keyboard of the main chip family, and the base of most keyboard models.
 *
 * Models and other chips replace fields and operations after this constructor has run. So every operation
 * reads them when it is called, and nothing is derived from them beforehand.
 */
export class CommonKbVq5088 extends KeyboardCommandSet implements MainKeyboard {
  readonly canControlSingleKey: boolean = true;
  readonly type = 'keyboard';

  readonly isMagnetism = this.deviceType.type === 'keyboard' && Boolean(this.deviceType.magnetism);
  readonly 支持更换轴体 =
    this.deviceType.type === 'keyboard' && Boolean(this.deviceType.other?.isSwitchReplaceable);

  // Factory layers, shared by all keyboards of a model

  defaultMatrix: readonly number[] = mainDefaultMatrix;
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

  // Versions and settings

  async getDeviceIsBoot(): Promise<boolean> {
    return false;
  }
  async reset(sendCommand = true): Promise<boolean> {
    // The next whole write sends every list, even the empty ones.
    this.上一笔的磁轴数据 = {};
    return sendCommand ? settings.reset(this) : true;
  }
  getUSBVersion(): Promise<number | undefined> {
    return settings.getUSBVersion(this);
  }
  getRFVersion(): Promise<number | undefined> {
    return settings.getRFVersion(this);
  }
  getMledVersion(): Promise<number | undefined> {
    return settings.getMledVersion(this);
  }
  getOledVersion(): Promise<{ oledVersion: number; flashVersion: number } | undefined> {
    return settings.getOledVersion(this);
  }
  getDongleUSBVersion(): Promise<number | undefined> {
    return settings.getDongleUSBVersion(this);
  }
  getDongleRFVersion(): Promise<number | undefined> {
    return settings.getDongleRFVersion(this);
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
  lastKnownProfile?: number;
  setCurrentProfile(profile = 0): Promise<boolean> {
    return settings.setCurrentProfile(this, profile);
  }
  getCurrentProfile(): Promise<number | undefined> {
    return settings.getCurrentProfile(this);
  }
  setDeBounce(value: number): Promise<boolean> {
    return settings.setDeBounce(this, value);
  }
  getDeBounce(): Promise<number | undefined> {
    return settings.getDeBounce(this);
  }
  setSleepTime(sleepTime: SleepTime): Promise<boolean> {
    return settings.setSleepTime(this, sleepTime);
  }
  getSleepTime(): Promise<SleepTime | undefined> {
    return settings.getSleepTime(this);
  }
  setKBOption(option: KBOption): Promise<boolean> {
    return settings.setKBOption(this, option);
  }
  getKBOption(): Promise<KBOption | undefined> {
    return settings.getKBOption(this);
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
  getKbPowerSaveMode(): Promise<boolean | undefined> {
    return settings.getKbPowerSaveMode(this);
  }
  setReportRate(rate: number): Promise<boolean> {
    return settings.setReportRate(this, rate);
  }
  getReportRate(): Promise<number | undefined> {
    return settings.getReportRate(this);
  }
  setAutoOsen(on: boolean): Promise<boolean> {
    return settings.setAutoOsen(this, on);
  }
  getAutoOsen(): Promise<boolean | undefined> {
    return settings.getAutoOsen(this);
  }

  // Keycap themes

  skuCount = 0;
  skuToText(_sku: number): string {
    return '';
  }
  getSku(): Promise<number | undefined> {
    return settings.getSku(this);
  }
  setSku(sku: number): Promise<boolean> {
    return settings.setSku(this, sku);
  }

  // Key layers

  findIndexInDefaultMatrix(hidCode: number, index = 0): number | undefined {
    return keyPositions.findIndexInDefaultMatrix(this.defaultMatrix, hidCode, index);
  }
  findHidWithIndexInMatrix(position: number): number {
    return keyPositions.findHidWithIndexInMatrix(this.defaultMatrix, position);
  }
  matrixToConfigValues(matrix: ArrayLike<number>): Promise<KeyConfig[] | undefined> {
    return keyMatrix.matrixToConfigValues(this, matrix);
  }
  getKeyConfig(profile: number, sonProfile = 0): Promise<KeyConfig[] | undefined> {
    return keyMatrix.getKeyConfig(this, profile, sonProfile);
  }
  setKeyConfigSimple(config: KeyConfig, profile: number, sonProfile = 0, isLast = true): Promise<boolean> {
    return keyMatrix.setKeyConfigSimple(this, config, profile, sonProfile, isLast);
  }
  setKeyConfig(configs: readonly KeyConfig[], profile = 0, sonProfile = 0): Promise<boolean> {
    return keyMatrix.setKeyConfig(this, configs, profile, sonProfile);
  }

  // Fn layers

  _解码fnSys(system: string): number {
    return fnLayers.codeOfSystem(system);
  }
  getFnKeyConfig(layer: number, system: HostSystem): Promise<KeyConfig[] | undefined> {
    return fnLayers.getFnKeyConfig(this, layer, system);
  }
  setFnKeyConfigSimple(config: KeyConfig, layer: number, system: HostSystem): Promise<KeyConfig | undefined> {
    return fnLayers.setFnKeyConfigSimple(this, config, layer, system);
  }
  setFnKeyConfig(configs: readonly KeyConfig[], layer: number, system: HostSystem): Promise<boolean> {
    return fnLayers.setFnKeyConfig(this, configs, layer, system);
  }

  // Macros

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

  上一笔的磁轴数据: Partial<WrittenMagnetism> = nothingWritten();

  get支持顶部死区(): boolean {
    return hasTopDeadZones(this.deviceType.version);
  }
  get磁轴行程步进倍数(): number {
    return stepsPerMillimetre(this.deviceType.version);
  }
  _编码轴体(name: string | undefined): number {
    return magnetismValues.codeOfSwitch(name);
  }
  _解码轴体(code: number): string {
    return magnetismValues.switchOfCode(code);
  }
  _decodeMagnetismKeyModes(modeCodes: ArrayLike<number>): KeyMode[] {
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
  setSnapKeySimple(mode: MagnetismMode, partner?: MagnetismMode): Promise<boolean> {
    return magnetismWrite.setSnapKeySimple(this, mode, partner);
  }
  async getKeyMagnetismMode(): Promise<string | undefined> {
    return undefined;
  }
  async setKeyMagnetismMode(_mode: string): Promise<boolean> {
    return false;
  }

  // Key test and calibration

  _callbackJiaoZhunXinXiMark = false;
  _stateJiaoZhunXinXi: 'ing' | 'end' = 'end';

  async _getJiaoZhunXinXi(): Promise<CalibrationSample[] | undefined> {
    const travels = await magnetismRead.readCalibrationTravels(this);
    return travels && calibration.toSamples(this.defaultMatrix, travels);
  }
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
  LightList: Readonly<Record<number, string>> = lights.mainLightEffects;
  SIDELIGHTLIST: Readonly<Record<number, string>> = {
    ...lights.commonSideLightEffects,
    6: 'LightMusicFollow2',
  };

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
  setLightPic(colors: readonly KeyColor[], picture = 0): Promise<boolean> {
    return lightPictures.setLightPic(this, colors, picture);
  }
  getLightPic(picture = 0): Promise<KeyColor[] | undefined> {
    return lightPictures.getLightPic(this, picture);
  }
  setUserGifStart(): Promise<boolean> {
    return lightPictures.setUserGifStart(this);
  }
  setUserGif(frame: LightAnimationFrame, progress?: ProgressCallback): Promise<boolean> {
    return lightPictures.setUserGif(this, frame, progress);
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

  // Firmware upgrades: no chip of this family can be upgraded yet

  async upgrade(_image: Uint8Array, _progress?: ProgressCallback): Promise<boolean> {
    return false;
  }
  async rfUpgrade(_image: Uint8Array, _progress?: ProgressCallback): Promise<boolean> {
    return false;
  }
  async oledUpgrade(_image: Uint8Array, _progress?: ProgressCallback): Promise<boolean> {
    return false;
  }
  async flashUpgrade(_image: Uint8Array, _progress?: ProgressCallback): Promise<boolean> {
    return false;
  }
}
