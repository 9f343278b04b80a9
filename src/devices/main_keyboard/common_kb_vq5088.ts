import { sleep } from '../../common';
import { CheckSumType } from '../../driver_link';
import type { KeyboardDevice, ProgressCallback } from '../device_object';
import { factoryFnMatrix } from '../factory_fn_matrix';
import { hasTopDeadZones, isVersionKnown, stepsPerMillimetre } from '../firmware';
import type { FirmwareParts } from '../firmware_upgrade/upgradable_device';
import { lowHigh, number16 } from '../little_endian';
import { nameOfList } from '../magnetic_keyboard/magnetic_keyboard';
import { magnetismOp } from '../magnetic_keyboard/magnetism_values';
import { writeFnKey } from '../shared_operations/fn_layers';
import { pagesInUse, readLayer, writeKey, writeLayer } from '../shared_operations/key_matrix';
import { positionCount } from '../shared_operations/key_positions';
import { fillColorBuffer, readColors } from '../shared_operations/light_pictures';
import { commonLightEffects, commonSideLightEffects } from '../shared_operations/lights';
import {
  packet,
  packetWithData,
  sendAll,
  sendSetting,
  sendSettingPages,
  toPages,
} from '../shared_operations/packets';
import type {
  CalibrationSample,
  HostSystem,
  KeyColor,
  KeyConfig,
  KeyReading,
  KnownMode,
  LightAnimationFrame,
  MagnetismMode,
} from '../types';
import { mainFirmwareParts } from './firmware_parts';
import { mainDefaultMatrix } from './main_default_matrix';
import { MainKeyboardSettings, radioVersion } from './settings';

const systemsOfFnLayers = ['win', 'mac', 'android', 'ios'];
const animationStartTime = 300;
const pauseBetweenFramePages = 5;

/** A keyboard of the main chip family, and the base of most keyboard models. */
export class CommonKbVq5088 extends MainKeyboardSettings implements KeyboardDevice {
  override 支持更换轴体 =
    this.deviceType.type === 'keyboard' && Boolean(this.deviceType.other?.isSwitchReplaceable);
  override defaultMatrix: readonly number[] = mainDefaultMatrix;
  override firmwareParts: FirmwareParts = mainFirmwareParts;

  // Key and Fn layers

  getKeyConfig(
    profile: number,
    sonProfile = 0,
    firstActions?: readonly KeyConfig[],
    reading?: KeyReading,
  ): Promise<KeyConfig[] | undefined> {
    const question = (page: number) => [this.FEA_CMD_GET_KEYMATRIX, profile, 255, page, sonProfile];
    return readLayer(this, question, { ...reading, mayBeFull: pagesInUse(this, sonProfile, firstActions) });
  }
  setKeyConfigSimple(config: KeyConfig, profile: number, sonProfile = 0, isLast = true): Promise<boolean> {
    const command = this.FEA_CMD_SET_KEYMATRIX;
    return writeKey(this, config, (position) => {
      return [command, profile, position, 0, 0, isLast ? 1 : 0, sonProfile];
    });
  }
  setKeyConfig(configs: readonly KeyConfig[], profile = 0, sonProfile = 0): Promise<boolean> {
    const command = this.FEA_CMD_SET_KEYMATRIX;
    return writeLayer(this, configs, ({ page, data, isLast }) => {
      return [command, profile, 255, page, data.length, isLast ? 1 : 0, sonProfile];
    });
  }

  /** The number of a host system in the Fn commands; the option record numbers them otherwise. */
  _解码fnSys(system: string): number {
    return Math.max(systemsOfFnLayers.indexOf(system), 0);
  }
  /** Fn layers are told by their difference from the key layer, so the factory functions are records too. */
  getFnKeyConfig(layer: number, system: HostSystem, reading?: KeyReading): Promise<KeyConfig[] | undefined> {
    const question = (page: number) => [this.FEA_CMD_GET_FN, this._解码fnSys(system), layer, 255, page];
    return readLayer(this, question, reading);
  }
  setFnKeyConfigSimple(config: KeyConfig, layer: number, system: HostSystem): Promise<KeyConfig | undefined> {
    return writeFnKey(this, config, factoryFnMatrix(this, system), (position) => {
      return [this.FEA_CMD_SET_FN, this._解码fnSys(system), layer, position];
    });
  }
  setFnKeyConfig(configs: readonly KeyConfig[], layer: number, system: HostSystem): Promise<boolean> {
    const systemCode = this._解码fnSys(system);
    return writeLayer(this, configs, ({ page, data, isLast }) => {
      // The firmware wants length 0 on the last page and takes its bytes all the same.
      const length = isLast ? 0 : data.length;
      return [this.FEA_CMD_SET_FN, systemCode, layer, 255, page, length, isLast ? 1 : 0];
    });
  }

  // Magnetic switches

  readonly bytesPerDistance = 2;

  override get支持顶部死区(): boolean {
    const isMissing = this.openQuestions.hasNone(nameOfList(magnetismOp.topDeadZone));
    return !isMissing && hasTopDeadZones(this.deviceType.version);
  }
  get磁轴行程步进倍数(): number {
    return stepsPerMillimetre(this.deviceType.version);
  }
  /**
   * Without it no distance is read or written: it would be wrong by a factor of ten or twenty. The radio chip's
   * version decides where there is one, so it is asked for again when it was not told.
   */
  protected async knowsPrecision(): Promise<boolean> {
    const { version } = this.deviceType;
    const isOpen = () => version.rf === undefined && this.openQuestions.isOpen(radioVersion);
    if (isOpen()) version.rf = await this.getRFVersion();
    return isVersionKnown(version) && !isOpen();
  }
  override async getMultiMagnetismInfo(reading?: KeyReading): Promise<MagnetismMode[] | undefined> {
    reading?.giveWay?.();
    return (await this.knowsPrecision()) ? super.getMultiMagnetismInfo(reading) : undefined;
  }
  override async setMultiMagnetismInfo(modes: readonly KnownMode[], isAfterBreak = false): Promise<boolean> {
    return (await this.knowsPrecision()) && super.setMultiMagnetismInfo(modes, isAfterBreak);
  }
  override async setMagnetismInfoSimple(mode: KnownMode, previous?: KnownMode): Promise<boolean> {
    return (await this.knowsPrecision()) && super.setMagnetismInfoSimple(mode, previous);
  }
  override async setKeyMagnetismReport(on: boolean): Promise<boolean> {
    return (!on || (await this.knowsPrecision())) && super.setKeyMagnetismReport(on);
  }
  /**
   * In whole steps of the keyboard. The nearest one, or a value would sink a little each time it is read and written
   * back.
   */
  toRawDistance(operation: number, millimetres: number): number {
    const highest = operation === magnetismOp.topDeadZone ? 0xff : 0xffff;
    const steps = Math.round(millimetres * this.get磁轴行程步进倍数());
    return Math.min(Math.max(steps, 0), highest);
  }
  toMillimetres(_operation: number, raw: number): number {
    return raw / this.get磁轴行程步进倍数();
  }
  async _getJiaoZhunXinXi(): Promise<CalibrationSample[] | undefined> {
    const list = await this.readList(magnetismOp.calibration, 4, { delay: 1, doubtsZeros: false });
    return list && this.toSamples(Array.from({ length: positionCount }, (_, key) => number16(list, key * 2)));
  }

  // Lights

  override LightList: Readonly<Record<number, string>> = { ...commonLightEffects, 25: 'LightUserColor' };
  override SIDELIGHTLIST: Readonly<Record<number, string>> = {
    ...commonSideLightEffects,
    6: 'LightMusicFollow2',
  };

  setLightPic(colors: readonly KeyColor[], picture = 0): Promise<boolean> {
    const pages = toPages(fillColorBuffer(this, colors)).map(({ data, page, isLast }) => {
      // The length of the last page counts the bytes of 126 keys, not those that the page carries.
      const header = [this.FEA_CMD_SET_USERPIC, picture, 255, page, isLast ? 42 : 56, isLast ? 1 : 0];
      return packetWithData(header, data);
    });
    return sendSettingPages(this, pages);
  }
  getLightPic(picture = 0): Promise<KeyColor[] | undefined> {
    return readColors(this, (page) => [this.FEA_CMD_GET_USERPIC, picture, 255, page]);
  }
  setUserGifStart(): Promise<boolean> {
    return sendSetting(this, packet([this.FEA_CMD_SET_USERGIF], 8), { pause: animationStartTime });
  }
  async setUserGif(frame: LightAnimationFrame, progress?: ProgressCallback): Promise<boolean> {
    const { currentFrame, frameNum, frameDelay, picArr } = frame;
    const pages = toPages(fillColorBuffer(this, picArr)).map(({ data, page }) => {
      // Byte 3 tells a page of a frame from the command that starts the animation.
      const header = [this.FEA_CMD_SET_USERGIF, currentFrame, page, 1, frameNum, ...lowHigh(frameDelay)];
      return packetWithData(header, data);
    });
    const isTaken = await sendAll(pages, async (page) => {
      await sleep(pauseBetweenFramePages);
      return this.sendMsgNOSleep(page, CheckSumType.Bit7);
    });
    if (isTaken) progress?.(1);
    return isTaken;
  }
}
