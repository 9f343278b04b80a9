/*
 * Drives keyboards of the older chip family: key and Fn layers, magnetic switches, lights and
 * animations. Shared helpers do the paging and sending, while the class supplies command ids,
 * layer numbers, default cells and the conversion between millimetres and bytes. Key layers are
 * numbered by numberOf, Fn layers keep the number they are given, and both kinds of whole layer
 * are written through writeWholeLayer. The subclass at the end is for boards with report rates; it
 * swaps some ids, offers no firmware parts and inherits the rest.
 */
import { CheckSumType } from '../../driver_link';
import type { KeyboardDevice, ProgressCallback } from '../device_object';
import { lightPart, screenFlash, screenPart } from '../firmware_upgrade/common_parts';
import type { FirmwareParts } from '../firmware_upgrade/upgradable_device';
import { commonTransfer } from '../firmware_upgrade/usb_part';
import { lowHigh, number16 } from '../little_endian';
import { type KeyMode, magnetismOp } from '../magnetic_keyboard/magnetism_values';
import { writeFnKey } from '../shared_operations/fn_layers';
import { pagesInUse, readLayer, writeKey, writeLayer } from '../shared_operations/key_matrix';
import { positionCount } from '../shared_operations/key_positions';
import { fillColorBuffer, readColors } from '../shared_operations/light_pictures';
import { commonLightEffects, commonSideLightEffects } from '../shared_operations/lights';
import {
  ask,
  askForEcho,
  askForSetting,
  packet,
  packetWithData,
  readPages,
  send,
  sendAll,
  sendSettingPages,
  toPages,
} from '../shared_operations/packets';
import type {
  CalibrationSample,
  HostSystem,
  KeyColor,
  KeyConfig,
  KeyReading,
  LightAnimationFrame,
} from '../types';
import { olderDefaultFnMatrix, olderDefaultMatrix } from './older_default_matrix';
import { OlderKeyboardSettings } from './settings';

const subLayers = 4;
/** The firmware takes no more than 126 keys. */
const writtenBytes = 126 * 4;
const stepsPerMillimetre = 10;
/** Distances travel in one byte: the lowest of each kind is 0, and dead zones are counted from the bottom. */
const lowestSteps = 1;
const lowestDynamicSteps = 2;
const bottomSteps = 39;
/** In the values of a calibration. */
const fullTravel = 400;

/** A keyboard of the older chip family. */
export class CommonKbYc500 extends OlderKeyboardSettings implements KeyboardDevice {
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

  /**
   * The base class must make isMagnetism available from the record, because the initialiser of
   * profileStep reads it as soon as super returns.
   */
  constructor(...record: ConstructorParameters<typeof OlderKeyboardSettings>) {
    super(...record);
    this.defaultFnMatrix = olderDefaultFnMatrix;
  }

  // Key and Fn layers

  /** Magnetic keyboards number all their sub-layers. */
  override profileStep = this.isMagnetism ? subLayers : 1;

  /**
   * Profile 2 with sub-layer 3 is layer 2 * 4 + 3 = 11 on a magnetic keyboard. Others have no
   * sub-layers in their numbers, so sonProfile is ignored and the layer is 2.
   */
  private numberOf(profile: number, sonProfile: number): number {
    return this.isMagnetism ? profile * subLayers + sonProfile : profile;
  }
  getKeyConfig(
    profile: number,
    sonProfile = 0,
    firstActions?: readonly KeyConfig[],
    reading?: KeyReading,
  ): Promise<KeyConfig[] | undefined> {
    const layer = this.numberOf(profile, sonProfile);
    const mayBeFull = pagesInUse(this, sonProfile, firstActions);
    // mayBeFull stands after the spread so that it replaces a value of the same name from the
    // caller.
    return readLayer(this, (page) => [this.FEA_CMD_GET_KEYMATRIX, layer, page], { ...reading, mayBeFull });
  }
  setKeyConfigSimple(config: KeyConfig, profile: number, sonProfile = 0): Promise<boolean> {
    const layer = this.numberOf(profile, sonProfile);
    return writeKey(this, config, (position) => [this.FEA_CMD_SET_KEYMATRIX_SIMPLE, layer, position]);
  }
  setKeyConfig(configs: readonly KeyConfig[], profile = 0, sonProfile = 0): Promise<boolean> {
    return this.writeWholeLayer(this.FEA_CMD_SET_KEYMATRIX, this.numberOf(profile, sonProfile), configs);
  }

  readonly hasOneFnLayer = true;

  /**
   * The system makes no difference: both share one Fn layer, and the same packet is sent for
   * either.
   */
  getFnKeyConfig(layer: number, _system: HostSystem, reading?: KeyReading): Promise<KeyConfig[] | undefined> {
    return readLayer(this, (page) => [this.FEA_CMD_GET_FN, layer, page], reading);
  }
  /**
   * The default Fn matrix supplies the cell of a key that is being restored. Restoring usage 41,
   * at position 0, sends the bytes 10, 2 instead of the usage itself.
   */
  setFnKeyConfigSimple(config: KeyConfig, layer: number): Promise<KeyConfig | undefined> {
    return writeFnKey(this, config, this.defaultFnMatrix, (position) => [
      this.FEA_CMD_SET_FN_SIMPLE,
      layer,
      position,
    ]);
  }
  setFnKeyConfig(configs: readonly KeyConfig[], layer: number): Promise<boolean> {
    return this.writeWholeLayer(this.FEA_CMD_SET_FN, layer, configs);
  }
  private writeWholeLayer(command: number, layer: number, configs: readonly KeyConfig[]): Promise<boolean> {
    // The length goes low byte first: 504 is 0x1f8, sent as 0xf8, 1. It is the length of the whole
    // layer and stays the same on each page; no byte marks the last one.
    const header = [command, layer, ...lowHigh(writtenBytes)];
    return writeLayer(this, configs, ({ page }) => [...header, page], writtenBytes);
  }

  // Magnetic switches

  readonly bytesPerDistance = 1;

  get磁轴行程步进倍数(): number {
    return stepsPerMillimetre;
  }
  /**
   * Rounds to whole steps first, then shifts them so that the smallest distance is 0. A travel of
   * 1.28 mm is 13 steps and gives 12; a dynamic travel of 1.5 mm gives 15 - 2 = 13; a dead zone of
   * 0.3 mm gives 39 - 3 = 36.
   */
  toRawDistance(operation: number, millimetres: number): number {
    const steps = Math.round(millimetres * stepsPerMillimetre);
    const raw =
      operation === magnetismOp.deadZone
        ? bottomSteps - steps
        : steps - (operation === magnetismOp.dynamicTravel ? lowestDynamicSteps : lowestSteps);
    // Without the limits a travel of 0 would be -1, which a byte array turns into 255, the longest
    // distance. A dead zone of 5 mm comes to -11 and is sent as 0.
    return Math.min(Math.max(raw, 0), 0xff);
  }
  /**
   * Reverses toRawDistance except for the rounding: 12 reads as 1.3 mm, even if 1.28 was written.
   * The offsets in both methods must stay the same.
   */
  toMillimetres(operation: number, raw: number): number {
    if (operation === magnetismOp.deadZone) return (bottomSteps - raw) / stepsPerMillimetre;
    const lowest = operation === magnetismOp.dynamicTravel ? lowestDynamicSteps : lowestSteps;
    return (raw + lowest) / stepsPerMillimetre;
  }
  override _decodeMagnetismKeyModes(modeCodes: ArrayLike<number>): KeyMode[] {
    // Drops entries whose original usage is 0, as at positions where the matrix has no key.
    return super._decodeMagnetismKeyModes(modeCodes).filter(({ original }) => original !== 0);
  }
  /** How far each key is pressed, from 0 to 1, by its distance from what was measured at rest. */
  async _getJiaoZhunXinXi(): Promise<CalibrationSample[] | undefined> {
    const highest = await this.readCalibration(this.FEA_CMD_GET_MAGNETISM_CALMAX);
    // The second reading is skipped when the first one fails, and either failure ends in the
    // branch below.
    const current = highest && (await this.readCalibration(this.FEA_CMD_GET_MAGNETISM_CAL));
    if (!current) {
      this._callbackJiaoZhunXinXiMark = false;
      return undefined;
    }
    const travels = Array.from({ length: positionCount }, (_, position) => {
      // Each position has two bytes, low byte first, in both readings. The absolute value makes
      // the direction of the change irrelevant: a distance of 200 gives 0.5, and 1000 gives 2.5,
      // which is cut to 1.
      const distance = Math.abs(number16(highest, position * 2) - number16(current, position * 2));
      return Math.min(distance / fullTravel, 1);
    });
    return this.toSamples(travels);
  }
  private readCalibration(command: number): Promise<Uint8Array | undefined> {
    return readPages(4, (page) => this.commonMsg(packet([command, page]), CheckSumType.Bit7, 0, 0));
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

  /**
   * Each page carries the length of the whole colour buffer, besides its own page number.
   */
  setLightPic(colors: readonly KeyColor[]): Promise<boolean> {
    const buffer = fillColorBuffer(this, colors);
    const pages = toPages(buffer).map(({ data, page }) =>
      packetWithData([this.FEA_CMD_SET_USERPIC, 0, ...lowHigh(buffer.length), page], data),
    );
    return sendSettingPages(this, pages);
  }
  getLightPic(): Promise<KeyColor[] | undefined> {
    return readColors(this, (page) => [this.FEA_CMD_GET_USERPIC, 0, page]);
  }
  setUserGifStart(): Promise<boolean> {
    return send(this, packet([this.FEA_CMD_SET_USERGIFSTART], 8));
  }
  /**
   * The frame number and frame count are repeated in the header of each page, since the pages have
   * no other link to their frame. Delays above 255 are sent as 255.
   */
  setUserGif(frame: LightAnimationFrame, progress?: ProgressCallback): Promise<boolean> {
    const { currentFrame, frameNum, frameDelay, picArr } = frame;
    const pages = toPages(fillColorBuffer(this, picArr)).map(({ data, page }) => {
      const header = [this.FEA_CMD_SET_USERGIF, page, currentFrame, frameNum, Math.min(frameDelay, 0xff)];
      return packetWithData(header, data);
    });
    let sent = 0;
    return sendAll(pages, async (page) => {
      const isTaken = await this.sendMsg(page, CheckSumType.Bit7, 1);
      // Progress counts accepted pages alone, so it reaches 1 only when the last page is taken:
      // seven pages report 1/7 up to 7/7.
      if (isTaken) progress?.(++sent / pages.length);
      return isTaken;
    });
  }
}

/** Hz by the codes of the boards that can choose. */
const reportRates = [8000, 4000, 2000, 1000, 500, 125];

/** Tells a version for each of its chips, and takes report rates. */
export class CommonKbYc500ReportRate extends CommonKbYc500 {
  /**
   * On these boards 128, the family's id for the version, asks for the version of the other chip.
   */
  override FEA_CMD_GET_REV = 240;
  FEA_CMD_GET_RF_VERSION = 128;
  FEA_CMD_SET_REPORT = 4;
  FEA_CMD_GET_REPORT = 132;

  override async getRFVersion(): Promise<number | undefined> {
    const reply = await askForSetting(this, [this.FEA_CMD_GET_RF_VERSION]);
    // The version is in bytes 1 and 2, low byte first: 2, 2 reads as 0x202.
    return reply && number16(reply, 1);
  }
  /** Unlike other settings it counts as written when the keyboard answers. */
  override async setReportRate(rate: number): Promise<boolean> {
    // The code is the index in the list, so the order of reportRates is part of the protocol: 125
    // is sent as 5. Code 0 is valid, hence the test for less than 0. For 250 the index is -1, and
    // nothing is sent.
    const code = reportRates.indexOf(rate);
    if (code < 0 || !(await ask(this, [this.FEA_CMD_SET_REPORT, 0, code]))) return false;
    await this.vendorSleep();
    return true;
  }
  override async getReportRate(): Promise<number | undefined> {
    const reply = await askForEcho(this, [this.FEA_CMD_GET_REPORT, 0]);
    // A code beyond the list gives undefined, the same as no reply.
    return reply && reportRates[reply[2]!];
  }

  /** Images for its family would leave it in its boot loader. */
  override firmwareParts: FirmwareParts = {};
}
