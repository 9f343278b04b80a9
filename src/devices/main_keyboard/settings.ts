/*
 * Translates between the settings of a keyboard and the bytes of its commands. Writes build a
 * packet and mostly go through `sendSetting`, which also leaves the keyboard a pause; reads ask,
 * then decode fixed positions of the reply. Command numbers come from inherited fields, so a
 * subclass can change a number without repeating the method. Silence usually becomes undefined,
 * but some reads put a usual value in its place unless `orUsual` is false.
 */
import { traitsOfBrand } from '../../catalogue';
import { CheckSumType } from '../../driver_link';
import { hasRadio } from '../firmware';
import { usualSleepTime } from '../keyboard_base';
import { number16 } from '../little_endian';
import { ask, askForEcho, askForSetting, packet, send, sendSetting } from '../shared_operations/packets';
import type { HostSystem, KBOption, SleepTime } from '../types';
import { KeyboardCommandSet } from './command_set';

/** The name of the question for it. */
export const radioVersion = 'radio version';
/** 15.99. What is higher was told to another program. */
const highestVersion = 0xfff;
const resetTime = 2000;
const hostSystems: Readonly<Record<number, HostSystem>> = { 1: 'mac', 2: 'ios', 3: 'android' };
/** Hz, in the order of their codes. */
const reportRates = [8000, 4000, 2000, 1000, 500, 250, 125];

/** The versions and settings of the main keyboard family. */
export abstract class MainKeyboardSettings extends KeyboardCommandSet {
  /**
   * The remembered state is dropped before the command goes out, so it is gone even when the
   * keyboard refuses. With false just this local part is done, for a keyboard that has reset
   * itself.
   */
  async reset(sendCommand = true): Promise<boolean> {
    this.上一笔的磁轴数据.clear();
    this.isAfterReset = true;
    return sendCommand ? sendSetting(this, packet([this.FEA_CMD_SET_RESERT]), { pause: resetTime }) : true;
  }

  async getUSBVersion(): Promise<number | undefined> {
    const reply = await askForEcho(this, [this.FEA_CMD_GET_USB_VERSION]);
    // A version of 0 is passed on as 0 here, unlike in the reads that take 0 for a missing part.
    return reply && number16(reply, 7);
  }
  /** Nothing without a radio, which the keyboard tells by a 0, or not at all. */
  override async getRFVersion(): Promise<number | undefined> {
    if (!hasRadio(this.deviceType)) return undefined;
    const question = [this.FEA_CMD_GET_RF_VERSION];
    // The reply need not repeat the command in its first byte, so the size of the number has to
    // show whether it is a version: 0x301 passes, 0x1234 does not.
    const isPossible = (reply: Uint8Array) => number16(reply, 1) <= highestVersion;
    const expected = { doubtsZeros: true, isOptional: true, isPossible };
    // Asked under a shared name, so that other code can find out through `openQuestions` what
    // became of the question.
    const asked = this.openQuestions.ask(radioVersion, () => ask(this, question, expected));
    // All else can be read without it, but for travels: these ask again.
    const reply = await asked.catch(() => undefined);
    return (reply && number16(reply, 1)) || undefined;
  }
  /** Nothing without such a part, which the keyboard tells by a 0. */
  async getMledVersion(): Promise<number | undefined> {
    const reply = await askForEcho(this, [this.FEA_CMD_GETMLED_VERSION]);
    return (reply && number16(reply, 1)) || undefined;
  }
  async getOledVersion(): Promise<{ oledVersion: number; flashVersion: number } | undefined> {
    const reply = await askForEcho(this, [this.FEA_CMD_GETOLED_VERSION]);
    // No fallback for 0 here: a flash version of 0 stays in the result beside the screen version.
    return reply && { oledVersion: number16(reply, 1), flashVersion: number16(reply, 3) };
  }
  override getDongleUSBVersion(): Promise<number | undefined> {
    return this.askReceiver(240);
  }
  override getDongleRFVersion(): Promise<number | undefined> {
    return this.askReceiver(128);
  }
  private async askReceiver(command: number): Promise<number | undefined> {
    if (!traitsOfBrand(this.deviceType.company).hasReceiverVersions) return undefined;
    // A receiver that stays silent rejects here, but the keyboard behind it is there all the same.
    const reply = await this.commonMsgByPath([command], CheckSumType.Bit7, this.deviceKey).catch(
      () => undefined,
    );
    // A reply of another length is not decoded, as its bytes 1 and 2 need not be a version.
    return reply?.length === 64 ? number16(reply, 1) : undefined;
  }

  setDeBounce(value: number): Promise<boolean> {
    return sendSetting(this, packet([this.FEA_CMD_SET_DEBOUNCE, value], 8));
  }
  async getDeBounce(): Promise<number | undefined> {
    return (await askForSetting(this, packet([this.FEA_CMD_GET_DEBOUNCE], 8)))?.[1];
  }

  async getSleepTime(orUsual = true): Promise<SleepTime | undefined> {
    const reply = await askForSetting(this, packet([this.FEA_CMD_GET_SLEEPTIME], 8));
    // Gives a copy, so that a caller who edits the times does not change the usual ones for
    // everyone.
    if (!reply) return orUsual ? { ...usualSleepTime } : undefined;
    return {
      time_bt: number16(reply, 8),
      time_24: number16(reply, 10),
      deepTime_bt: number16(reply, 12),
      deepTime_24: number16(reply, 14),
    };
  }

  override setKBOption(option: KBOption): Promise<boolean> {
    const { fnIndex, 防误触开关, RTStab, WASDSwap } = option;
    // The leading 0 stands where the reply has the system, which is not written. RTStab should be
    // a multiple of 25, because fractions are cut: 60 / 25 = 2.4 would be stored as 2 and read
    // back as 50.
    const values = [0, fnIndex, 防误触开关 ? 1 : 0, RTStab / 25, WASDSwap ? 1 : 0];
    return sendSetting(this, packet([this.FEA_CMD_SET_KBOPTION, ...values], 8));
  }
  override async getKBOption(): Promise<KBOption | undefined> {
    const reply = await askForSetting(this, packet([this.FEA_CMD_GET_KBOPTION], 8));
    if (!reply) return undefined;
    // The defaults cover a reply that is too short. Protection is on for every value but 0,
    // swapping for 1 alone.
    const [, system = 0, fnIndex = 0, protection, stabilisation = 0, swap] = reply;
    return {
      防误触开关: protection !== 0,
      RTStab: stabilisation > 5 ? 0 : stabilisation * 25,
      WASDSwap: swap === 1,
      system: hostSystems[system] ?? 'win',
      fnIndex,
    };
  }
  async getKbPowerSaveMode(): Promise<boolean | undefined> {
    const reply = await askForSetting(this, [this.FEA_CMD_GET_LEDONOFF]);
    return reply && reply[1] === 1;
  }

  override async setReportRate(rate: number): Promise<boolean> {
    // The position in the list is the code on the wire, so the order must stay: 1000 is code 3. An
    // unknown rate gives -1 and is refused without sending.
    const code = reportRates.indexOf(rate);
    return code >= 0 && sendSetting(this, packet([this.FEA_CMD_SET_REPORT, 0, code], 8));
  }
  override async getReportRate(): Promise<number | undefined> {
    const reply = await askForSetting(this, packet([this.FEA_CMD_GET_REPORT], 8));
    // A code behind the end of the list, such as 7, gives undefined.
    return reply && reportRates[reply[2]!];
  }

  setAutoOsen(on: boolean): Promise<boolean> {
    return sendSetting(this, packet([this.FEA_CMD_SET_CMD_AUTOOSEN, on ? 1 : 0], 8));
  }
  async getAutoOsen(orUsual = true): Promise<boolean | undefined> {
    const reply = await askForSetting(this, packet([this.FEA_CMD_GET_CMD_AUTOOSEN], 8));
    if (!reply && !orUsual) return undefined;
    // Silence ends as false here, since a caller who wants to tell it from "off" has left above.
    return reply?.[1] === 1;
  }

  private get hasKeycapThemes(): boolean {
    return !!traitsOfBrand(this.deviceType.company).hasKeycapThemes;
  }
  override async getSku(orUsual = true): Promise<number | undefined> {
    if (!this.hasKeycapThemes) return 0;
    const reply = await askForSetting(this, packet([this.FEA_CMD_GET_SKU]));
    return reply?.[1] ?? (orUsual ? 0 : undefined);
  }
  override async setSku(sku: number): Promise<boolean> {
    // Sent without the pause that the other settings get.
    return this.hasKeycapThemes && send(this, packet([this.FEA_CMD_SET_SKU, sku], 8));
  }
}
