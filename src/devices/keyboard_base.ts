import { sleep } from '../common';
import { CheckSumType } from '../driver_link';
import type { ProgressCallback } from './device_object';
import { KeyActionCodec, recoilMethodCode } from './key_action_codec';
import { cellAt } from './key_cells';
import { KeyboardCommands } from './keyboard_commands';
import { lowHigh } from './little_endian';
import { buffToMacroEvents, type DeviceMacro, macroSlotCount, toPlayableEvents } from './macro_buffer';
import { findIndexInDefaultMatrix } from './shared_operations/key_positions';
import * as lights from './shared_operations/lights';
import { readMacro, writeMacro } from './shared_operations/macros';
import { askForSetting, packet, packetWithData, send, sendSetting } from './shared_operations/packets';
import * as screen from './shared_operations/screen';
import type {
  KBOption,
  KeyConfig,
  KeyConfigOf,
  KeyReading,
  LightSetting,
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
export abstract class KeyboardBase extends KeyboardCommands {
  readonly type = 'keyboard';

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
  async getSku(_orUsual = true): Promise<number | undefined> {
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
  findIndexInDefaultMatrix(hidCode: number, index = 0): number | undefined {
    return findIndexInDefaultMatrix(this.defaultMatrix, hidCode, index);
  }
  findHidWithIndexInMatrix(position: number): number {
    return KeyActionCodec.matrixToHid(cellAt(this.defaultMatrix, position));
  }

  // Profiles

  /** Keyboards that number all their layers count the profiles in steps. */
  profileStep = 1;
  /** That the keyboard was last seen or set to work on. Some never name it. */
  lastKnownProfile = 0;

  async setCurrentProfile(profile = 0): Promise<boolean> {
    const number = profile * this.profileStep;
    this.hasProfileNews = false;
    const isTaken = await sendSetting(this, packet([this.FEA_CMD_SET_PROFILE, number], 8));
    if (isTaken) this.lastKnownProfile = profile;
    return isTaken;
  }
  async getCurrentProfile(): Promise<number | undefined> {
    this.hasProfileNews = false;
    const number = (await askForSetting(this, packet([this.FEA_CMD_GET_PROFILE])))?.[1];
    if (number === undefined) return undefined;
    const profile = Math.floor(number / this.profileStep);
    this.lastKnownProfile = profile;
    return profile;
  }

  // Remapped keys and macros

  asksForEmptyPages = true;

  /** The remaps of a layer with their macros; nothing when a macro could not be read. */
  async matrixToConfigValues(
    matrix: ArrayLike<number>,
    { giveWay, leavesOutSteps }: KeyReading = {},
  ): Promise<KeyConfig[] | undefined> {
    if (matrix.length !== this.defaultMatrix.length) return [];
    const configs = KeyActionCodec.matrixToConfigs(this.defaultMatrix, matrix).map(toPairRecord);
    for (const config of configs) {
      if (config.type !== 'ConfigMacro' || config.macroIndex === undefined) continue;
      // Nothing stands in a slot that there is not, and such a key must not hide the others.
      if (config.macroIndex >= macroSlotCount || leavesOutSteps) continue;
      giveWay?.();
      const macro = await this.getMacro(config.macroIndex);
      if (!macro) return undefined;
      config.macro = toPlayableEvents(macro.macroEvents);
      config.repeatCount = macro.repeatCount;
    }
    return configs;
  }
  setMacro(config: KeyConfigOf<'ConfigMacro'>, slot: number): Promise<boolean> {
    return writeMacro(this, this.FEA_CMD_SET_MACRO, config, slot);
  }
  async getMacro(slot: number): Promise<DeviceMacro | undefined> {
    const bytes = await readMacro(this, this.FEA_CMD_GET_MACRO, slot);
    return bytes && buffToMacroEvents(bytes);
  }

  // Settings

  abstract getSleepTime(orUsual?: boolean): Promise<SleepTime | undefined>;
  abstract getAutoOsen(orUsual?: boolean): Promise<boolean | undefined>;
  setSleepTime(times: SleepTime): Promise<boolean> {
    const seconds = [times.time_bt, times.time_24, times.deepTime_bt, times.deepTime_24];
    return sendSetting(this, packetWithData([this.FEA_CMD_SET_SLEEPTIME], seconds.flatMap(lowHigh)));
  }

  // Lights

  MAXSPEED = 4;
  DAZZLE = 8;
  NORMAL = 7;
  COMMONCOLOR: Readonly<Record<number, number>> = lights.presetColors;
  LightList: Readonly<Record<number, string>> = lights.commonLightEffects;
  SIDELIGHTLIST: Readonly<Record<number, string>> = lights.commonSideLightEffects;

  setLightSetting(light: LightSetting): Promise<boolean> {
    const bytes = packet([this.FEA_CMD_SET_LEDPARAM, ...lights.mainLightBytes(this, light)]);
    return sendSetting(this, bytes, { checksum: CheckSumType.Bit8 });
  }
  async getLightSetting(): Promise<LightSetting | undefined> {
    const reply = await askForSetting(this, packet([this.FEA_CMD_GET_LEDPARAM]));
    return reply && lights.mainLightIn(this, reply);
  }
  setSideLightSetting(light: LightSetting): Promise<boolean> {
    const bytes = packet([this.FEA_CMD_SET_SLEDPARAM, ...lights.sideLightBytes(this, light)]);
    return sendSetting(this, bytes, { checksum: CheckSumType.Bit8 });
  }
  async getSideLightSetting(): Promise<LightSetting | undefined> {
    const reply = await askForSetting(this, packet([this.FEA_CMD_GET_SLEDPARAM]));
    return reply && lights.sideLightIn(this, reply);
  }

  // Screen

  /** Announces a picture; a screen that is still busy with the one before is asked again. */
  async getTFTLCDDataRGBImg(mode: ScreenMode, picture: ScreenPicture, slot = 0): Promise<boolean> {
    const announcement = screen.announcementOf(this, mode, picture, slot);
    let answer = 0;
    for (let tries = 0; tries < readinessTries && answer === 0; tries++) {
      const reply = await this.commonMsg(announcement, CheckSumType.Bit7, 10, readinessPause);
      answer = reply?.[1] ?? 0;
      await sleep(readinessPause);
    }
    return answer === 1;
  }
  setTFTLCDDataRGBImg(
    mode: ScreenMode,
    picture: ScreenPicture,
    progress?: ProgressCallback,
  ): Promise<boolean> {
    return screen.setTFTLCDDataRGBImg(this, mode, picture, progress);
  }
  setFlashChipErase(): Promise<boolean> {
    return screen.setFlashChipErase(this);
  }
  setOLEDClock(): Promise<boolean> {
    return screen.setOLEDClock(this);
  }
  setOLEDSysInfo(figures: SystemFigures): Promise<boolean> {
    return send(this, packetWithData([this.FEA_CMD_SET_OLEDOPTION], screen.figureBytes(figures)));
  }
  setOLEDLanguageSwitch(on: boolean): Promise<boolean> {
    return sendSetting(this, [this.FEA_CMD_SET_OLEDLUANGAGE, on ? 1 : 0]);
  }

  // Asked for by nobody

  readonly canControlSingleKey: boolean = true;
  buffToMacroEvents = buffToMacroEvents;
}

/** Seconds. */
export const usualSleepTime: SleepTime = { time_bt: 120, time_24: 120, deepTime_bt: 1680, deepTime_24: 1680 };

const readinessTries = 11;
const readinessPause = 100;

/**
 * The cell of a SnapKey pair with the number 4, 6 or 7 looks like recoil control. Keyboards have no guns:
 * a record that names the key itself is half of a pair.
 */
function toPairRecord(config: KeyConfig): KeyConfig {
  if (config.type !== 'ConfigControlRecoil' || config.gunIndex !== (config.original & 0xff)) return config;
  const { original, index, method, gunIndex } = config;
  return { type: 'ConfigSnap', original, index, number: recoilMethodCode(method), keyCode: gunIndex };
}
