import { reportFault, SwitchType, sleep } from '../../common';
import { CheckSumType, type ExpectedAnswer } from '../../driver_link';
import { isSameKey } from '../../keys';
import type { CalibrationCallback } from '../device_object';
import { KeyActionCodec } from '../key_action_codec';
import { cellAt, codeOfCell, createOccurrenceCounter } from '../key_cells';
import { KeyboardBase } from '../keyboard_base';
import { findWritablePosition, pagesWith } from '../shared_operations/key_positions';
import { packet, readPages, sendAll, sendSetting } from '../shared_operations/packets';
import type { CalibrationSample, KeyReading, KnownMode, MagnetismMode } from '../types';
import { changesOfLists, emptyLists, type HeldLists, takeIn } from './held_lists';
import { identifyKeys, partnerAt, recordsFrom, wantedLists } from './magnetism_read';
import {
  distanceFields,
  isOfRapidTrigger,
  type KeyMode,
  type MagneticForm,
  magnetismOp,
  modeOfCode,
} from './magnetism_values';
import { changedValues, pairPackets } from './magnetism_write';
import { OpenQuestions } from './open_questions';
import type { Packet } from './packets';
import { isPossiblePage, type ListedKey } from './possible_values';

const pauseBeforeSwitchTypes = 500;
const lowTravelTime = 2000;
/** In a list of one byte for each. */
const positionsOfPage = 64;
const defaultSwitch = '高特';

/** Of them a keyboard may hold less than its firmware and model let expect. */
const optionalLists: readonly number[] = [magnetismOp.topDeadZone, magnetismOp.switchType];
export const nameOfList = (operation: number) => `list ${operation}`;

interface ListReading
  extends Pick<ExpectedAnswer, 'doubtsZeros' | 'isOptional'>,
    Pick<KeyReading, 'giveWay'> {
  delay?: number;
  /** The pages to ask for; all without it. */
  isWanted?: (page: number) => boolean;
  /** The keys whose values are to be possible ones. */
  keys?: readonly ListedKey[];
}

/** Three device functions that stand among the keys and have no magnetic mode. */
const keysWithoutMode: ReadonlySet<number> = new Set(
  [1, 2, 3].map((number) => codeOfCell([19, 3, number, 0])),
);

/**
 * What keyboards do that measure how far their keys are pressed. Each family has such models and others, and a form
 * of its own for distances.
 */
export abstract class MagneticKeyboard extends KeyboardBase implements MagneticForm {
  readonly isMagnetism = this.deviceType.type === 'keyboard' && Boolean(this.deviceType.magnetism);
  支持更换轴体: boolean = false;

  abstract readonly bytesPerDistance: 1 | 2;
  abstract toRawDistance(operation: number, millimetres: number): number;
  abstract toMillimetres(operation: number, raw: number): number;
  get支持顶部死区(): boolean {
    return false;
  }
  protected readonly openQuestions = new OpenQuestions(() => this.answerCount);
  _编码轴体(name: string | undefined): number {
    return SwitchType[(name ?? defaultSwitch) as keyof typeof SwitchType] ?? 0;
  }
  _解码轴体(code: number): string {
    return SwitchType[code] ?? defaultSwitch;
  }
  /** In whole steps, and no deeper than there is room for. */
  asHeld<Mode extends Partial<MagnetismMode>>(mode: Mode): Mode {
    const held = { ...mode };
    for (const [name, operation] of distanceFields) {
      const millimetres = mode[name];
      // The distances of a rapid trigger that is off are 0, which some keyboards could not hold.
      if (millimetres === undefined || (millimetres === 0 && isOfRapidTrigger(operation))) continue;
      held[name] = this.toMillimetres(operation, this.toRawDistance(operation, millimetres));
    }
    return held;
  }

  // Reading

  async getMultiMagnetismInfo({ giveWay }: KeyReading = {}): Promise<MagnetismMode[] | undefined> {
    const modeCodes = await this.readModeCodes({ giveWay });
    if (!modeCodes) return undefined;
    const keys = this._decodeMagnetismKeyModes(modeCodes);
    const lists: HeldLists = new Map([[magnetismOp.mode, modeCodes]]);
    for (const [operation, pageCount] of wantedLists(this, keys)) {
      const isOptional = optionalLists.includes(operation);
      giveWay?.();
      // To give way in the middle would count as a refusal.
      const read = () =>
        this.readList(operation, pageCount, { keys, isOptional, giveWay: isOptional ? undefined : giveWay });
      const list = await (isOptional ? this.openQuestions.ask(nameOfList(operation), read) : read());
      if (list) lists.set(operation, list);
      else if (!this.openQuestions.hasNone(nameOfList(operation))) return undefined;
    }
    if (this.openQuestions.hasNone(nameOfList(magnetismOp.switchType))) this.支持更换轴体 = false;
    this.上一笔的磁轴数据.set(this.lastKnownProfile, lists);
    return keys.map(recordsFrom(this, lists));
  }
  async getKeyForms({ keys, giveWay }: KeyReading = {}): Promise<MagnetismMode[] | undefined> {
    const isWanted = keys && pagesWith(this, keys, positionsOfPage);
    const codes = await this.readModeCodes({ ...(isWanted && { isWanted }), giveWay });
    if (!codes) return undefined;
    const forms = this._decodeMagnetismKeyModes(codes).filter(
      (mode) => !keys || keys.some((key) => isSameKey(key, mode)),
    );
    const pairs = forms.filter(({ option }) => option === 'snap');
    const partners =
      pairs.length > 0 &&
      (await this.readList(magnetismOp.snapPartner, 2, {
        isWanted: pagesWith(this, pairs, positionsOfPage),
        giveWay,
      }));
    if (pairs.length > 0 && !partners) return undefined;
    return forms.map(({ pos, ...form }) => ({
      mode: 'normal',
      ...form,
      ...(partners && form.option === 'snap' && partnerAt(this.defaultMatrix, partners[pos]!)),
    }));
  }
  private readModeCodes(reading: ListReading): Promise<Uint8Array | undefined> {
    const allKeys = identifyKeys(this.defaultMatrix).map((key, pos) => ({ ...key, pos }));
    const keys = allKeys.filter(({ cell }) => !keysWithoutMode.has(cell));
    return this.readList(magnetismOp.mode, 2, { ...reading, keys });
  }
  _decodeMagnetismKeyModes(modeCodes: ArrayLike<number>): KeyMode[] {
    return identifyKeys(this.defaultMatrix).flatMap(({ cell, original, index }, pos) => {
      const mode = modeOfCode(modeCodes[pos] ?? 0);
      return mode && !keysWithoutMode.has(cell) ? [{ original, index, pos, ...mode }] : [];
    });
  }

  /**
   * Reads one value of every position. A list that misses a page also ends a running calibration: the keyboard does not
   * keep up, unless it may not have that list at all.
   */
  protected async readList(
    operation: number,
    pageCount: number,
    { delay, doubtsZeros = true, isOptional = false, isWanted, keys = [], giveWay }: ListReading = {},
  ): Promise<Uint8Array | undefined> {
    const bytesPerKey = pageCount / 2;
    const askForPage = (page: number) => {
      giveWay?.();
      const question = packet([this.FEA_CMD_GET_MULTI_MAGNETISM, operation, 1, page], 8);
      const isPossible = (reply: Uint8Array) =>
        isPossiblePage(this, keys, { operation, page, bytesPerKey }, reply);
      // The second page of a list may well be like the first.
      const expected = { doubtsZeros, isPossible, isOptional: isOptional && page === 0 };
      return this.commonMsg(question, CheckSumType.Bit7, delay, delay, expected);
    };
    const list = await readPages(pageCount, askForPage, isWanted);
    if (!list && !isOptional) this._callbackJiaoZhunXinXiMark = false;
    return list;
  }

  // Writing

  /** What the keyboard has told and taken, by profile: magnetic commands reach the one in use. */
  readonly 上一笔的磁轴数据 = new Map<number, HeldLists>();
  isAfterReset = false;

  /**
   * Writes the modes of these keys by lists, leaving out those that the keyboard already holds. `isAfterBreak`: an earlier
   * write has broken off, and parts of it may still come true.
   */
  async setMultiMagnetismInfo(modes: readonly KnownMode[], isAfterBreak = false): Promise<boolean> {
    const told = this.上一笔的磁轴数据.get(this.lastKnownProfile);
    if (told) await this.learnLists(told, modes);
    const held = told ?? emptyLists(this);
    this.上一笔的磁轴数据.set(this.lastKnownProfile, held);
    const { values, switchTypes } = changesOfLists(this, modes, held, isAfterBreak || !told);
    return this.writeLists(values, switchTypes);
  }

  /**
   * Some lists were not asked for, since no key had a use for them. Triggers are written key by key, so nobody needs to
   * know those of others.
   */
  private async learnLists(held: HeldLists, modes: readonly KnownMode[]): Promise<void> {
    for (const [operation, pageCount] of wantedLists(this, modes)) {
      if (held.has(operation) || operation === magnetismOp.triggerTable) continue;
      const list = await this.readList(operation, pageCount);
      if (!list) throw new Error('The keyboard does not tell its distances.');
      held.set(operation, list);
    }
  }

  private async writeLists(values: Packet[], switchTypes: Packet[]): Promise<boolean> {
    if (!(await this.sendPackets(values))) return false;
    if (this.支持更换轴体) await this.vendorSleep(pauseBeforeSwitchTypes);
    if (!(await this.sendPackets(switchTypes))) return false;
    await this.vendorSleep();
    return true;
  }

  /** Writes what differs from the previous mode of the key, or all of it without one. */
  async setMagnetismInfoSimple(mode: KnownMode, previous?: KnownMode): Promise<boolean> {
    const position = findWritablePosition(this, mode);
    if (position === undefined) return false;
    const { values, switchType } = changedValues(this, position, mode, previous);
    for (const packets of [values, switchType]) {
      if (packets.length === 0) continue;
      if (!(await this.sendPackets(packets))) return false;
      await this.vendorSleep();
    }
    return true;
  }

  /** Makes two keys each other's SnapKey partner. */
  async setSnapKeySimple(mode: KnownMode, partner?: KnownMode): Promise<boolean> {
    const packets = pairPackets(this, mode, partner);
    return packets ? this.sendPackets(packets) : false;
  }

  /** When a write breaks off, nobody knows what the keyboard holds until it has told it again. */
  private async sendPackets(packets: Packet[]): Promise<boolean> {
    if (packets.length === 0) return true;
    const profile = this.lastKnownProfile;
    const held = this.上一笔的磁轴数据.get(profile);
    this.上一笔的磁轴数据.delete(profile);
    const isTaken = await sendAll(packets, (bytes) =>
      this.sendMsg(bytes, CheckSumType.Bit7, undefined, true),
    );
    if (!isTaken) return false;
    if (!held) return true;
    takeIn(held, packets);
    this.上一笔的磁轴数据.set(profile, held);
    return true;
  }

  // Key test and calibration

  setKeyMagnetismReport(on: boolean): Promise<boolean> {
    return this.switchOnOrOff(this.FEA_CMD_SET_MAGNETISM_REPOR, on);
  }

  /** The loop that reads the travels of a calibration runs while true. */
  _callbackJiaoZhunXinXiMark = false;
  /** "ing" while a round of it reads. */
  _stateJiaoZhunXinXi: 'ing' | 'end' = 'end';
  /** One that was closed and opened again within a round must not double. */
  private latestLoop?: object;

  /** One sample for each position, empty ones included. */
  abstract _getJiaoZhunXinXi(): Promise<CalibrationSample[] | undefined>;

  /**
   * Reads the travels of a calibration again and again until it is closed or a reading fails. Nobody awaits
   * it, so no failure leaves it, and no failure keeps it running.
   */
  async getJiaoZhunXinXiLoop(open: boolean, callback: CalibrationCallback = () => {}): Promise<void> {
    const loop = {};
    this.latestLoop = loop;
    this._callbackJiaoZhunXinXiMark = open;
    if (!open) return;
    await this.roundIsOver();
    while (this._callbackJiaoZhunXinXiMark && this.latestLoop === loop) {
      this._stateJiaoZhunXinXi = 'ing';
      try {
        callback(await this._getJiaoZhunXinXi());
      } catch (fault) {
        this._callbackJiaoZhunXinXiMark = false;
        reportFault(fault);
      } finally {
        this._stateJiaoZhunXinXi = 'end';
      }
    }
  }

  /** First the travel of the keys at rest is taken, then that of the keys pressed down. */
  async setJiaoZhunKaiGuan(on: boolean, callback?: CalibrationCallback): Promise<void> {
    this._callbackJiaoZhunXinXiMark = false;
    await this.roundIsOver();
    if (on) {
      await this.switchOnOrOff(this.FEA_CMD_SET_MAGNETISM_CAL, true);
      await sleep(lowTravelTime);
      await this.switchOnOrOff(this.FEA_CMD_SET_MAGNETISM_CAL, false);
    }
    await this.switchOnOrOff(this.FEA_CMD_SET_MAGNETISM_MAXIMUM_CALIBRATION, on);
    void this.getJiaoZhunXinXiLoop(on, callback);
  }

  /** Names the travels of all positions by their keys. */
  protected toSamples(travels: readonly number[]): CalibrationSample[] | undefined {
    if (travels.length !== this.defaultMatrix.length / 4) return undefined;
    const countEqualKeys = createOccurrenceCounter();
    return travels.map((行程值, position) => {
      const original = KeyActionCodec.matrixToHid(cellAt(this.defaultMatrix, position));
      return { 磁通量: 0, 行程值, original, index: countEqualKeys(original) };
    });
  }

  private async roundIsOver(): Promise<void> {
    while (this._stateJiaoZhunXinXi === 'ing') await sleep(10);
  }
  private switchOnOrOff(command: number, on: boolean): Promise<boolean> {
    return sendSetting(this, packet([command, on ? 1 : 0], 8));
  }
}
