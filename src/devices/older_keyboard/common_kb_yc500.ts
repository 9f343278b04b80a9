import type { ProgressCallback } from '../device_object';
import { lightPart, screenFlash, screenPart } from '../firmware_upgrade/common_parts';
import type { FirmwareParts } from '../firmware_upgrade/upgradable_device';
import { commonTransfer } from '../firmware_upgrade/usb_part';
import { number16 } from '../little_endian';
import { toSamples } from '../shared_operations/calibration';
import { writeFnKey } from '../shared_operations/fn_layers';
import { pagesInUse, readLayer, writeKey } from '../shared_operations/key_matrix';
import { readColors } from '../shared_operations/light_pictures';
import { commonLightEffects, commonSideLightEffects } from '../shared_operations/lights';
import { type KeyMode, magnetismOp } from '../shared_operations/magnetism_values';
import { ask, askForEcho, askForSetting, packet, send, sendSetting } from '../shared_operations/packets';
import { nothingWritten } from '../shared_operations/written_magnetism';
import type {
  CalibrationSample,
  HostSystem,
  KeyColor,
  KeyConfig,
  LightAnimationFrame,
  OldKBOption,
  SleepTime,
} from '../types';
import { OlderCommandSet } from './command_set';
import { writeLayer } from './layers';
import * as lightPictures from './light_pictures';
import { olderDefaultFnMatrix, olderDefaultMatrix } from './older_default_matrix';
import * as settings from './settings';

const resetTime = 4000;
const subLayers = 4;
const stepsPerMillimetre = 10;
/** Distances travel in one byte: the lowest of each kind is 0, and dead zones are counted from the bottom. */
const lowestSteps = 1;
const lowestDynamicSteps = 2;
const bottomSteps = 39;

/** A keyboard of the older chip family. */
export class CommonKbYc500 extends OlderCommandSet {
  readonly canControlSingleKey: boolean = true;
  override defaultVendorSleepTime = 500;
  override defaultMatrix: readonly number[] = olderDefaultMatrix;
  override firmwareParts: FirmwareParts = {
    usb: { offset: 0x10000 },
    oled: screenPart,
    mled: lightPart,
    flash: { ...screenFlash, isToldPages: false, pause: 12 },
  };
  /** What its boot loader answers in the end says nothing. */
  override transferForm = { ...commonTransfer, successByte: undefined };

  constructor(...record: ConstructorParameters<typeof OlderCommandSet>) {
    super(...record);
    this.defaultFnMatrix = olderDefaultFnMatrix;
  }

  // Versions and settings

  async reset(sendCommand = true): Promise<boolean> {
    this.上一笔的磁轴数据 = nothingWritten();
    return sendCommand ? sendSetting(this, [this.FEA_CMD_SET_RESERT], { pause: resetTime }) : true;
  }
  async getUSBVersion(): Promise<number | undefined> {
    const reply = await askForSetting(this, [this.FEA_CMD_GET_REV]);
    return reply && number16(reply, 1);
  }
  async getMledVersion(): Promise<number | undefined> {
    if (this.deviceType.connect === 'bt') return undefined;
    const reply = await settings.askPart(this, this.FEA_CMD_GETMLED_VERSION);
    return reply && number16(reply, 1);
  }
  async getOledVersion(): Promise<{ oledVersion: number; flashVersion: number } | undefined> {
    const reply = await settings.askPart(this, this.FEA_CMD_GETOLED_VERSION);
    return reply && { oledVersion: number16(reply, 1), flashVersion: number16(reply, 3) };
  }
  setDeBounce(value: number): Promise<boolean> {
    return sendSetting(this, [this.FEA_CMD_SET_DEBOUNCE, 0, value]);
  }
  async getDeBounce(): Promise<number | undefined> {
    return (await askForSetting(this, [this.FEA_CMD_GET_DEBOUNCE]))?.[2];
  }
  setSleepTime(sleepTime: SleepTime): Promise<boolean> {
    return settings.setSleepTime(this, sleepTime);
  }
  getSleepTime(): Promise<SleepTime | undefined> {
    return settings.getSleepTime(this);
  }
  setAutoOsen(on: boolean): Promise<boolean> {
    return sendSetting(this, [this.FEA_CMD_SET_CMD_AUTOOSEN, on ? 1 : 0]);
  }
  async getAutoOsen(): Promise<boolean | undefined> {
    const reply = await askForEcho(this, [this.FEA_CMD_GET_CMD_AUTOOSEN]);
    return reply && reply[1] === 1;
  }
  override setOldKBOption(profile: number, option: OldKBOption): Promise<boolean> {
    return settings.setOldKBOption(this, profile, option);
  }
  override getOldKBOption(profile: number): Promise<OldKBOption | undefined> {
    return settings.getOldKBOption(this, profile);
  }
  async getKbPowerSaveMode(): Promise<boolean | undefined> {
    return (await this.getOldKBOption(0))?.powerSaveMode;
  }

  // Key and Fn layers

  /** Magnetic keyboards number all their sub-layers. */
  override profileStep = this.isMagnetism ? subLayers : 1;

  private numberOf(profile: number, sonProfile: number): number {
    return this.isMagnetism ? profile * subLayers + sonProfile : profile;
  }
  getKeyConfig(
    profile: number,
    sonProfile = 0,
    firstActions?: readonly KeyConfig[],
  ): Promise<KeyConfig[] | undefined> {
    const layer = this.numberOf(profile, sonProfile);
    const mayBeFull = pagesInUse(this, sonProfile, firstActions);
    return readLayer(this, (page) => [this.FEA_CMD_GET_KEYMATRIX, layer, page], mayBeFull);
  }
  setKeyConfigSimple(config: KeyConfig, profile: number, sonProfile = 0): Promise<boolean> {
    const layer = this.numberOf(profile, sonProfile);
    return writeKey(this, config, (position) => [this.FEA_CMD_SET_KEYMATRIX_SIMPLE, layer, position]);
  }
  setKeyConfig(configs: readonly KeyConfig[], profile = 0, sonProfile = 0): Promise<boolean> {
    return writeLayer(this, configs, [this.FEA_CMD_SET_KEYMATRIX, this.numberOf(profile, sonProfile)]);
  }

  /** One Fn layer serves every system. */
  override factoryFnMatrix(): readonly number[] {
    return this.defaultFnMatrix;
  }
  getFnKeyConfig(layer: number, _system: HostSystem): Promise<KeyConfig[] | undefined> {
    return readLayer(this, (page) => [this.FEA_CMD_GET_FN, layer, page]);
  }
  setFnKeyConfigSimple(config: KeyConfig, layer: number): Promise<KeyConfig | undefined> {
    return writeFnKey(this, config, this.factoryFnMatrix(), (position) => [
      this.FEA_CMD_SET_FN_SIMPLE,
      layer,
      position,
    ]);
  }
  setFnKeyConfig(configs: readonly KeyConfig[], layer: number): Promise<boolean> {
    return writeLayer(this, configs, [this.FEA_CMD_SET_FN, layer]);
  }

  // Magnetic switches

  readonly bytesPerDistance = 1;

  get磁轴行程步进倍数(): number {
    return stepsPerMillimetre;
  }
  toRawDistance(operation: number, millimetres: number): number {
    const steps = Math.round(millimetres * stepsPerMillimetre);
    const raw =
      operation === magnetismOp.deadZone
        ? bottomSteps - steps
        : steps - (operation === magnetismOp.dynamicTravel ? lowestDynamicSteps : lowestSteps);
    return Math.min(Math.max(raw, 0), 0xff);
  }
  toMillimetres(operation: number, raw: number): number {
    if (operation === magnetismOp.deadZone) return (bottomSteps - raw) / stepsPerMillimetre;
    const lowest = operation === magnetismOp.dynamicTravel ? lowestDynamicSteps : lowestSteps;
    return (raw + lowest) / stepsPerMillimetre;
  }
  override _decodeMagnetismKeyModes(modeCodes: ArrayLike<number>): KeyMode[] {
    return super._decodeMagnetismKeyModes(modeCodes).filter(({ original }) => original !== 0);
  }
  override setKeyMagnetismMode(mode: string): Promise<boolean> {
    return settings.setKeyMagnetismMode(this, mode);
  }
  override getKeyMagnetismMode(): Promise<string | undefined> {
    return settings.getKeyMagnetismMode(this);
  }
  async _getJiaoZhunXinXi(): Promise<CalibrationSample[] | undefined> {
    const travels = await settings.readCalibration(this);
    if (!travels) this._callbackJiaoZhunXinXiMark = false;
    return travels && toSamples(this.defaultMatrix, travels);
  }

  // Lights

  override MAXSPEED = 5;
  override LightList: Readonly<Record<number, string>> = { ...commonLightEffects, 66: 'LightUserColor' };
  override SIDELIGHTLIST: Readonly<Record<number, string>> = {
    ...commonSideLightEffects,
    20: 'LightMusicFollow3',
    21: 'LightScreenColor',
    22: 'LightMusicFollow2',
  };

  setLightPic(colors: readonly KeyColor[]): Promise<boolean> {
    return lightPictures.setLightPic(this, colors);
  }
  getLightPic(): Promise<KeyColor[] | undefined> {
    return readColors(this, (page) => [this.FEA_CMD_GET_USERPIC, 0, page]);
  }
  setUserGifStart(): Promise<boolean> {
    return send(this, packet([this.FEA_CMD_SET_USERGIFSTART], 8));
  }
  setUserGif(frame: LightAnimationFrame, progress?: ProgressCallback): Promise<boolean> {
    return lightPictures.setUserGif(this, frame, progress);
  }
}

/** Hz by the codes of the boards that can choose. */
const reportRates = [8000, 4000, 2000, 1000, 500, 125];

/** Tells a version for each of its chips, and takes report rates. */
export class CommonKbYc500ReportRate extends CommonKbYc500 {
  override FEA_CMD_GET_REV = 240;
  FEA_CMD_GET_RF_VERSION = 128;
  FEA_CMD_SET_REPORT = 4;
  FEA_CMD_GET_REPORT = 132;

  override async getRFVersion(): Promise<number | undefined> {
    const reply = await askForSetting(this, [this.FEA_CMD_GET_RF_VERSION]);
    return reply && number16(reply, 1);
  }
  /** Unlike other settings it counts as written when the keyboard answers. */
  override async setReportRate(rate: number): Promise<boolean> {
    const code = reportRates.indexOf(rate);
    if (code < 0 || !(await ask(this, [this.FEA_CMD_SET_REPORT, 0, code]))) return false;
    await this.vendorSleep();
    return true;
  }
  override async getReportRate(): Promise<number | undefined> {
    const reply = await askForEcho(this, [this.FEA_CMD_GET_REPORT, 0]);
    return reply && reportRates[reply[2]];
  }

  /** Images for its family would leave it in its boot loader. */
  override firmwareParts: FirmwareParts = {};
}
