/*
 * Speaks to PAN1080 mice, whose settings travel mainly in two blocks: one with the general options
 * and one for each profile with its DPI stages. To change an option, a caller reads the block,
 * alters a member and writes the whole back. Buttons, macros and recoil tables have commands of
 * their own but share their encoders with the other chip family. The variant for 8000 Hz inherits
 * all this and changes only the firmware parts and the commands that ask for versions.
 */
import { extraMouseRows } from '../../catalogue';
import type { MousePan1080Device } from '../device_object';
import { commonWirelessPart } from '../firmware_upgrade/common_parts';
import type { FirmwareParts } from '../firmware_upgrade/upgradable_device';
import { number16 } from '../little_endian';
import { writeMacro } from '../shared_operations/macros';
import { ask, askForSetting, packet, sendSetting, sendSettingPages } from '../shared_operations/packets';
import type { DpiStage, DpiStages, KeyConfig, KeyConfigOf, MouseOption0, RecoilStep } from '../types';
import { CommonMouse } from './common_mouse';
import { dpiPacket, dpiStagesIn, mostStages } from './dpi_stages';
import { type GivenOption0, optionIn, optionPacket } from './option_block';
import { readGun, writeGun } from './recoil_tables';
import { codeOfRate } from './report_rates';

/**
 * Announced in the header of each matrix page: 16 cells of four bytes.
 */
const matrixSize = 64;

/** A mouse of the PAN1080 chip, which keeps nearly all of its settings in one block. */
export class CommonMsPan1080 extends CommonMouse implements MousePan1080Device {
  readonly type = 'mousePan1080';
  override firmwareParts: FirmwareParts = {
    usb: { offset: 0x10000, BOOT_INFOS: [{ vid: 0x3151, pid: 0x4025 }] },
  };

  FEA_CMD_SET_RESERT = 2;
  FEA_CMD_SET_REPORT = 4;
  FEA_CMD_SET_PROFILE = 5;
  /**
   * Writes a whole matrix in pages; 80 writes a single button, and 208 reads the matrix.
   */
  FEA_CMD_SET_KEYMATRIX = 9;
  FEA_CMD_SET_MACRO_SIMPLE = 22;
  FEA_CMD_MOUSE_SET_KEYMATRIX = 80;
  FEA_CMD_MOUSE_SET_OPTIONPARAM0 = 83;
  FEA_CMD_MOUSE_SET_OPTIONPARAM1 = 84;
  FEA_CMD_SET_DOWNCOUNT = 85;
  FEA_CMD_SET_CONTROLRECOIL = 96;
  FEA_CMD_GET_REV = 128;
  FEA_CMD_MOUSE_GET_KEYMATRIX = 208;
  FEA_CMD_MOUSE_GET_OPTIONPARAM0 = 211;
  FEA_CMD_MOUSE_GET_OPTIONPARAM1 = 212;
  /**
   * Sent as a question in spite of its name: getWangBaReset reads byte 1 of the answer.
   */
  FEA_CMD_SET_WANGBA_RESET = 214;
  FEA_CMD_GET_CONTROLRECOIL = 224;
  FEA_CMD_GET_BOOT_STATUS = 247;

  async getMouseOption0(): Promise<MouseOption0 | undefined> {
    const reply = await askForSetting(this, [this.FEA_CMD_MOUSE_GET_OPTIONPARAM0]);
    return reply && optionIn(reply);
  }
  /**
   * Replaces the whole block. A member left out is not kept as the mouse has it but goes out with
   * a usual value, so a single change starts from what getMouseOption0 gave.
   */
  setMouseOption0(option: GivenOption0): Promise<boolean> {
    return sendSetting(this, optionPacket(this.FEA_CMD_MOUSE_SET_OPTIONPARAM0, option));
  }

  async getMouseOption1(profile: number): Promise<DpiStages | undefined> {
    const question = [this.FEA_CMD_MOUSE_GET_OPTIONPARAM1, profile];
    const reply = await askForSetting(this, question);
    if (!reply) return undefined;
    // The count is taken as told, so 0 gives an empty list here, where the CH585 mouse takes it
    // for eight.
    const stages = dpiStagesIn(reply, reply[3]!);
    return { ...stages, current: knownStage(stages.current) };
  }
  setMouseOption1(profile: number, current: number, stages: readonly DpiStage[]): Promise<boolean> {
    const command = this.FEA_CMD_MOUSE_SET_OPTIONPARAM1;
    // The stage is checked on the way out as on the way in: 9 is written as 0.
    return sendSetting(this, dpiPacket(command, profile, knownStage(current), stages));
  }

  protected questionForButtons(profile: number): number[] {
    return [this.FEA_CMD_MOUSE_GET_KEYMATRIX, profile];
  }
  /**
   * The header carries the profile, so a button can be changed in a profile that is not in use:
   * position 14 in profile 3 goes out behind 80, 3, 14.
   */
  async setKeyConfigSimple(config: KeyConfig, profile: number): Promise<boolean> {
    const command = this.FEA_CMD_MOUSE_SET_KEYMATRIX;
    const bytes = this.buttonPacket(config, (position) => [command, profile, position]);
    return bytes ? sendSetting(this, bytes) : false;
  }
  /**
   * Buttons without a record return to their factory action, and places that are no button repeat
   * the matrix last read for this profile. Without an earlier getKeyConfig they get factory bytes.
   */
  async setKeyConfig(configs: readonly KeyConfig[], profile: number): Promise<boolean> {
    const command = this.FEA_CMD_SET_KEYMATRIX;
    const pages = this.matrixPackets(profile, configs, (page) => [command, profile, matrixSize, 0, page]);
    return sendSettingPages(this, pages);
  }
  setMacro(config: KeyConfigOf<'ConfigMacro'>, slot: number): Promise<boolean> {
    return writeMacro(this, this.FEA_CMD_SET_MACRO_SIMPLE, config, slot);
  }

  getGun(table: number): Promise<RecoilStep[] | undefined> {
    return readGun(this, this.FEA_CMD_GET_CONTROLRECOIL, table);
  }
  setGun(steps: readonly RecoilStep[], table: number): Promise<boolean> {
    return writeGun(this, this.FEA_CMD_SET_CONTROLRECOIL, steps, table);
  }

  /** No command reads it back. */
  setCountDown(seconds: number): Promise<boolean> {
    const report = packet([this.FEA_CMD_SET_DOWNCOUNT], 24);
    // The seconds stand at byte 8, behind the header, and not next to the command as on the CH585.
    report[8] = seconds;
    return sendSetting(this, report);
  }

  async reset(sendCommand = true): Promise<boolean> {
    return sendCommand ? sendSetting(this, [this.FEA_CMD_SET_RESERT]) : true;
  }
  getUSBVersion(): Promise<number | undefined> {
    return this.readVersion(this.FEA_CMD_GET_REV);
  }
  async getDeviceIsBoot(): Promise<boolean> {
    // Without a cable the answer is false, and nothing is sent.
    if (this.deviceType.connect !== 'usb') return false;
    const reply = await ask(this, [this.FEA_CMD_GET_BOOT_STATUS]);
    // Both bytes have to be 1. A mouse that does not answer counts as not being in its boot
    // loader.
    return reply?.[7] === 1 && reply[8] === 1;
  }
  /** Only the mouse of internet cafés knows the question. */
  async getWangBaReset(): Promise<number | undefined> {
    if (!extraMouseRows.some(({ name }) => name === this.deviceType.name)) return undefined;
    return (await ask(this, [this.FEA_CMD_SET_WANGBA_RESET]))?.[1];
  }

  protected async readVersion(command: number): Promise<number | undefined> {
    const reply = await ask(this, [command]);
    // Low byte first, directly behind byte 0: 1, 4 is version 0x401.
    return reply && number16(reply, 1);
  }

  // Asked for by nobody: one block holds both settings

  /** By this command, only the rates up to 1000 Hz. */
  setReportRate(profile: number, rate: number): Promise<boolean> {
    // A rate above 1000 goes out as code 0 and the call still reports what sendSetting says; the
    // block of options takes the higher rates.
    return sendSetting(this, [this.FEA_CMD_SET_REPORT, profile, rate > 1000 ? 0 : codeOfRate(rate)]);
  }
  setCurrentProfile(profile: number): Promise<boolean> {
    return sendSetting(this, [this.FEA_CMD_SET_PROFILE, profile]);
  }
}

/**
 * Stages are limited to eight in a report, so a larger number such as 9 cannot name one and falls
 * back to the first.
 */
const knownStage = (stage: number) => (stage > mostStages ? 0 : stage);

/** With a receiver for 8000 Hz. Its wireless part has a version of its own. */
export class CommonMs8KPan1080 extends CommonMsPan1080 {
  FEA_CMD_GETOLED_VERSION = 173;
  /**
   * Replaces the parent's object as a whole, so the USB part has to be given again. In the
   * wireless part the two times come after the spread and win over the common ones.
   */
  override firmwareParts: FirmwareParts = {
    usb: { offset: 0x5000, BOOT_INFOS: [{ vid: 0x3151, pid: 0x402b }] },
    rf: { ...commonWirelessPart, timeToEnter: 2000, pauseBetweenQuestions: 100 },
  };

  /**
   * On this model 173 tells the version of the USB part, while 128, which the parent asks for it,
   * tells that of the wireless part.
   */
  override getUSBVersion(): Promise<number | undefined> {
    return this.readVersion(this.FEA_CMD_GETOLED_VERSION);
  }
  override getRFVersion(): Promise<number | undefined> {
    return this.readVersion(this.FEA_CMD_GET_REV);
  }
}
