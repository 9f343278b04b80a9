/*
 * Speaks to a CH585 mouse with a numbered command for each setting: a setter puts the value behind
 * the command number, a getter takes it out of the reply and gives undefined when no reply comes.
 * Buttons, macros, recoil tables, DPI stages and lights pass through shared encoders, which get
 * this family's numbers and headers from here. Reading the buttons of a profile leaves their
 * matrix in the base class, and a later write of the whole matrix draws on it, so the reading has
 * to come first. One combined answer tells profile, times, rates and sensor flags together.
 */
import { CheckSumType } from '../../driver_link';
import type { MouseDevice } from '../device_object';
import type { FirmwareParts } from '../firmware_upgrade/upgradable_device';
import { commonTransfer } from '../firmware_upgrade/usb_part';
import { lowHigh, number16 } from '../little_endian';
import { buffToMacroEvents, type DeviceMacro } from '../macro_buffer';
import { commonSideLightEffects, presetColors } from '../shared_operations/lights';
import { readMacro, writeMacro } from '../shared_operations/macros';
import {
  askForEcho,
  askForSetting,
  packet,
  packetWithData,
  send,
  sendSetting,
  sendSettingPages,
} from '../shared_operations/packets';
import type {
  DpiStage,
  DpiStages,
  KeyConfig,
  KeyConfigOf,
  LightSetting,
  MouseLight,
  MouseParams,
  RecoilStep,
} from '../types';
import { CommonMouse } from './common_mouse';
import { dpiPacket, dpiStagesIn, mostStages } from './dpi_stages';
import { commonLightCodes, lightAt, lightToBytes, type MouseLightCodes } from './mouse_lights';
import { readGun, writeGun } from './recoil_tables';
import { codeOfRate, lowestRate, rateOfCode } from './report_rates';

/**
 * The order of the spreads matters: colour 1 replaces the entry of that number in the shared
 * presets, and only in this copy.
 */
const lightCodes: MouseLightCodes = {
  ...commonLightCodes,
  COMMONCOLOR: { ...presetColors, 1: 0xff80ff },
  effects: commonSideLightEffects,
};

/**
 * Goes to sendSetting as the pause of the reset command alone; the other settings keep the usual
 * pause.
 */
const timeOfReset = 300;

/** A mouse of the CH585 chip, which has a command for each setting. */
export class CommonMSCH585 extends CommonMouse implements MouseDevice {
  readonly type = 'mouse';
  override firmwareParts: FirmwareParts = {
    usb: {
      offset: 0x5000,
      BOOT_INFOS: [
        { vid: 0x3151, pid: 0x503b },
        { vid: 0x3151, pid: 0x5044 },
      ],
    },
  };
  /**
   * The spread comes first, so that the pause of 50 wins over the common one.
   */
  override transferForm = { ...commonTransfer, pauseAfterStart: 50 };

  /**
   * Where a setting can be both written and read, the reading command is the writing one plus 128:
   * 8 writes the report rate and 136 reads it. The methods take the numbers from these fields, so
   * a subclass that overrides one changes what they send.
   */
  Set_设置指定按键 = 0;
  Set_设置所有按键 = 1;
  Set_设置当前profile = 2;
  Set_设置指定宏 = 3;
  Set_设置去抖时间 = 4;
  Set_设置滚轮按键抬起时间 = 5;
  Set_设置24G睡眠时间 = 6;
  Set_设置蓝牙睡眠时间 = 7;
  Set_设置回报率 = 8;
  Set_设置压枪宏 = 9;
  Set_CountDown = 11;
  Set_设置鼠标复位 = 14;
  Set_设置SENSORDPI参数 = 16;
  Set_设置SNEDOR静默高度 = 17;
  Set_设置SNEDOR直线修复 = 18;
  Set_设置SNEDOR纹波修复 = 19;
  Set_设置SNEDORMOTION同步 = 20;
  Set_设置SNEDORFPS20000 = 21;
  Set_鼠标灯效参数 = 23;
  Set_设置所有参数0 = 31;
  Get_获取所有按键 = 129;
  Get_获取当前profile = 130;
  Get_获取指定宏 = 131;
  Get_获取去抖时间 = 132;
  Get_获取滚轮按键抬起时间 = 133;
  Get_获取24G睡眠时间 = 134;
  Get_获取蓝牙睡眠时间 = 135;
  Get_获取回报率 = 136;
  Get_获取压枪宏 = 137;
  Get_CountDown = 139;
  Get_获取鼠标版本和ID = 143;
  Get_获取SENSORDPI参数 = 144;
  Get_获取SNEDOR静默高度 = 145;
  Get_获取SNEDOR直线修复 = 146;
  Get_获取SNEDOR纹波修复 = 147;
  Get_获取SNEDORMOTION同步 = 148;
  /**
   * Reads the flag in spite of its name: it is 21 + 128, and getSNEDORFPS20000 asks with it.
   */
  Get_设置SNEDORFPS20000 = 149;
  Get_鼠标灯效参数 = 151;
  Get_获取所有参数0 = 159;

  // Buttons, macros and recoil tables

  protected questionForButtons(profile: number): number[] {
    return [this.Get_获取所有按键, profile, 1];
  }
  /**
   * The packet names only the button's position, so the change lands in the profile in use and the
   * second argument has no effect. Without a position or a cell for the record nothing is sent and
   * the result is false.
   */
  async setKeyConfigSimple(config: KeyConfig, _profile?: number): Promise<boolean> {
    const bytes = this.buttonPacket(config, (position) => [this.Set_设置指定按键, position]);
    return bytes ? this.setInProfileInUse(bytes) : false;
  }
  /**
   * A button without a record goes back to its factory action, so the caller passes every changed
   * button and not just the latest one. Places that are no button of the model are filled from the
   * matrix last read for this profile, or from the factory matrix if none was read.
   */
  async setKeyConfig(configs: readonly KeyConfig[], profile: number): Promise<boolean> {
    const pages = this.matrixPackets(profile, configs, (page) => [this.Set_设置所有按键, profile, page]);
    return sendSettingPages(this, pages);
  }
  setMacro(config: KeyConfigOf<'ConfigMacro'>, slot: number): Promise<boolean> {
    return writeMacro(this, this.Set_设置指定宏, config, slot);
  }
  async getMacro(slot: number): Promise<DeviceMacro | undefined> {
    const bytes = await readMacro(this, this.Get_获取指定宏, slot);
    return bytes && buffToMacroEvents(bytes);
  }
  getGun(table: number): Promise<RecoilStep[] | undefined> {
    return readGun(this, this.Get_获取压枪宏, table);
  }
  setGun(steps: readonly RecoilStep[], table: number): Promise<boolean> {
    return writeGun(this, this.Set_设置压枪宏, steps, table);
  }

  // Settings, one command each

  setCurrentProfile(profile = 0): Promise<boolean> {
    // Cleared before the command goes out: done after the wait, it would also wipe out a flag
    // raised in the meantime.
    this.hasProfileNews = false;
    return sendSetting(this, [this.Set_设置当前profile, profile]);
  }
  setDeBounce(value: number): Promise<boolean> {
    return sendSetting(this, [this.Set_设置去抖时间, value]);
  }
  setScrollUpTime(milliseconds: number): Promise<boolean> {
    return sendSetting(this, [this.Set_设置滚轮按键抬起时间, milliseconds]);
  }
  /**
   * Two bytes, the low one first: 300 seconds go out as 44, 1, since 44 + 1 * 256 = 300.
   */
  set24GSleepTime(seconds: number): Promise<boolean> {
    return sendSetting(this, [this.Set_设置24G睡眠时间, ...lowHigh(seconds)]);
  }
  setBtSleepTime(seconds: number): Promise<boolean> {
    return sendSetting(this, [this.Set_设置蓝牙睡眠时间, ...lowHigh(seconds)]);
  }
  /**
   * Names no profile, so the rate belongs to the one in use. A rate without a code goes out as 0:
   * 8000 gives [8, 129] and 1500 gives [8, 0].
   */
  setReportRate(rate: number): Promise<boolean> {
    return this.setInProfileInUse([this.Set_设置回报率, codeOfRate(rate)]);
  }
  setCountDown(seconds: number): Promise<boolean> {
    return sendSetting(this, [this.Set_CountDown, seconds]);
  }
  getCountDown(): Promise<number | undefined> {
    return this.readByte(this.Get_CountDown);
  }
  setSilentHeight(level: number): Promise<boolean> {
    return sendSetting(this, [this.Set_设置SNEDOR静默高度, level]);
  }
  setLineRepair(on: boolean): Promise<boolean> {
    return this.setFlag(this.Set_设置SNEDOR直线修复, on);
  }
  setWaveRepair(on: boolean): Promise<boolean> {
    return this.setFlag(this.Set_设置SNEDOR纹波修复, on);
  }
  setMotionSync(on: boolean): Promise<boolean> {
    return this.setFlag(this.Set_设置SNEDORMOTION同步, on);
  }
  setSNEDORFPS20000(on: boolean): Promise<boolean> {
    return this.setFlag(this.Set_设置SNEDORFPS20000, on);
  }
  getSNEDORFPS20000(): Promise<boolean | undefined> {
    return this.readFlag(this.Get_设置SNEDORFPS20000);
  }

  // Settings that travel together

  async getAllParams0(): Promise<MouseParams | undefined> {
    // The answer brings the current profile with it. The flag falls before the question, so that
    // news arriving during the wait is kept.
    this.hasProfileNews = false;
    // The values start at byte 8, and each sleep time takes two bytes, which is why the rate after
    // them stands at 15. The rates of the eight profiles fill bytes 20 to 27. setAllParams0 writes
    // the same order, so a change to one needs the same change to the other.
    const reply = await askForSetting(this, [this.Get_获取所有参数0]);
    if (!reply) return undefined;
    // An unknown code is shown as the lowest rate, so the result has a number in each place;
    // getReportRate hands on what rateOfCode gives for it.
    const rateAt = (place: number) => rateOfCode(reply[place]!) ?? lowestRate;
    return {
      profile: reply[8]!,
      debounce: reply[9]!,
      scrollUpTime: reply[10]!,
      sleepTime_24: number16(reply, 11),
      sleepTime_bt: number16(reply, 13),
      currentReportRate: rateAt(15),
      silentHeight: reply[16]!,
      lineRepair: reply[17] === 1,
      waveRepair: reply[18] === 1,
      motionSync: reply[19] === 1,
      listReportRate: Array.from({ length: 8 }, (_, profile) => rateAt(20 + profile)),
    };
  }

  setDPI(profile: number, current: number, stages: readonly DpiStage[]): Promise<boolean> {
    return sendSetting(this, dpiPacket(this.Set_设置SENSORDPI参数, profile, current, stages));
  }
  /** A mouse that does not tell how many stages are in use has all of them. */
  async getDPI(profile = 0, withUnused = true): Promise<DpiStages | undefined> {
    const reply = await askForSetting(this, [this.Get_获取SENSORDPI参数, profile]);
    // Byte 3 is the number of stages in use. With withUnused false, 2 there gives two stages,
    // while 0 is falsy and falls through to eight. With withUnused true the byte is not looked at.
    return reply && dpiStagesIn(reply, (!withUnused && reply[3]) || mostStages);
  }

  async setMouseLightParam(open: boolean, light: LightSetting): Promise<boolean> {
    // On is 0 and off is 1, the reverse of a usual flag. A lit LightWave at speed 4, brightness 4,
    // option 0 and colour 0x102030 becomes 0, 4, 0, 4, 7, 16, 32, 48, where the 0 after the effect
    // is the speed counted down from 4.
    const values = [open ? 0 : 1, ...lightToBytes(lightCodes, light)];
    const isTaken = await send(this, packetWithData([this.Set_鼠标灯效参数], values));
    // Waits even if the command was not taken, unlike setInProfileInUse.
    await this.vendorSleep();
    return isTaken;
  }
  async getMouseLightParam(): Promise<MouseLight | undefined> {
    const reply = await askForSetting(this, packet([this.Get_鼠标灯效参数]));
    // In the reply the switch stands at byte 1 and the effect at byte 2. An effect number without
    // a name makes the whole light undefined, the switch included.
    const light = reply && lightAt(lightCodes, reply, 2);
    return light && { ...light, open: reply[1] === 0 };
  }

  async reset(sendCommand = true): Promise<boolean> {
    // With false nothing is sent, and the result is still true.
    return sendCommand ? sendSetting(this, [this.Set_设置鼠标复位], { pause: timeOfReset }) : true;
  }
  async getUSBVersion(): Promise<number | undefined> {
    const reply = await askForEcho(this, [this.Get_获取鼠标版本和ID]);
    // Bytes 5 and 6, low byte first: 2, 5 is version 0x502.
    return reply && number16(reply, 5);
  }
  /** In its boot loader it is another device. */
  async getDeviceIsBoot(): Promise<boolean> {
    return false;
  }

  /** For commands that name no profile. */
  private async setInProfileInUse(bytes: ArrayLike<number>): Promise<boolean> {
    const isTaken = await this.sendMsg(bytes, CheckSumType.Bit7, undefined, true);
    if (isTaken) await this.vendorSleep();
    return isTaken;
  }
  private setFlag(command: number, on: boolean): Promise<boolean> {
    return sendSetting(this, [command, on ? 1 : 0]);
  }
  private async readByte(command: number): Promise<number | undefined> {
    // Byte 0 is passed over; the value follows it. No reply gives undefined.
    return (await askForSetting(this, [command]))?.[1];
  }
  private async readNumber(command: number): Promise<number | undefined> {
    const reply = await askForSetting(this, [command]);
    return reply && number16(reply, 1);
  }
  private async readFlag(command: number): Promise<boolean | undefined> {
    const value = await this.readByte(command);
    // Silence stays apart from "off": undefined means that nothing was told, false that the byte
    // was something other than 1.
    return value === undefined ? undefined : value === 1;
  }

  // Asked for by nobody: one answer tells all these settings

  getCurrentProfile(): Promise<number | undefined> {
    return this.readByte(this.Get_获取当前profile);
  }
  getDeBounce(): Promise<number | undefined> {
    return this.readByte(this.Get_获取去抖时间);
  }
  getScrollUpTime(): Promise<number | undefined> {
    return this.readByte(this.Get_获取滚轮按键抬起时间);
  }
  get24GSleepTime(): Promise<number | undefined> {
    return this.readNumber(this.Get_获取24G睡眠时间);
  }
  getBtSleepTime(): Promise<number | undefined> {
    return this.readNumber(this.Get_获取蓝牙睡眠时间);
  }
  async getReportRate(): Promise<number | undefined> {
    const code = await this.readByte(this.Get_获取回报率);
    // Compared with undefined and not tested for truth, because 0 is a code too and has to reach
    // rateOfCode.
    return code === undefined ? undefined : rateOfCode(code);
  }
  getSilentHeight(): Promise<number | undefined> {
    return this.readByte(this.Get_获取SNEDOR静默高度);
  }
  getLineRepair(): Promise<boolean | undefined> {
    return this.readFlag(this.Get_获取SNEDOR直线修复);
  }
  getWaveRepair(): Promise<boolean | undefined> {
    return this.readFlag(this.Get_获取SNEDOR纹波修复);
  }
  getMotionSync(): Promise<boolean | undefined> {
    return this.readFlag(this.Get_获取SNEDORMOTION同步);
  }
  setAllParams0(
    profile: number,
    debounce: number,
    scrollUpTime: number,
    sleepTime_24: number,
    sleepTime_bt: number,
    reportRate: number,
    silentHeight: number,
    lineRepair: boolean,
    waveRepair: boolean,
    motionSync: boolean,
    /** One for each profile. */
    reportRates: readonly number[],
  ): Promise<boolean> {
    // The first value lands at byte 8, behind the header, and the order is the one that
    // getAllParams0 reads. Sleep times of 300 and 600 fill bytes 11 to 14 with 44, 1, 88, 2.
    // Number turns the flags into 1 and 0, and rates beyond the eighth are dropped.
    const values = [
      profile,
      debounce,
      scrollUpTime,
      ...lowHigh(sleepTime_24),
      ...lowHigh(sleepTime_bt),
      codeOfRate(reportRate),
      silentHeight,
      ...[lineRepair, waveRepair, motionSync].map(Number),
      ...reportRates.slice(0, 8).map(codeOfRate),
    ];
    return sendSetting(this, packetWithData([this.Set_设置所有参数0], values));
  }
  buffToMacroEvents = buffToMacroEvents;
}
