import { ask, askForEcho, askForSetting, packet, sendSetting } from '../shared_operations/packets';
import { CommonKbVq5088 } from './common_kb_vq5088';
import {
  pan1086FirmwareParts,
  v300FirmwareParts,
  vq6602FirmwareParts,
  yc3123FirmwareParts,
  yc3123Transfer,
} from './firmware_parts';

/** Chips that speak the protocol of the main family but for a few commands. */

/** Tells with its version whether it is in its boot loader. */
class TellsBootState extends CommonKbVq5088 {
  override async getDeviceIsBoot(): Promise<boolean> {
    return (await askForEcho(this, [this.FEA_CMD_GET_USB_VERSION]))?.[9] === 1;
  }
}

export class CommonKbYc3123 extends TellsBootState {
  override firmwareParts = yc3123FirmwareParts;
  override transferForm = yc3123Transfer;
}

export class CommonKbPan1086 extends TellsBootState {
  override FEA_CMD_GET_RF_VERSION = 197;
  override firmwareParts = pan1086FirmwareParts;
}

export class CommonKbYc3121V300 extends CommonKbVq5088 {
  override firmwareParts = v300FirmwareParts;
}

export class CommonKbVq6602 extends CommonKbVq5088 {
  override firmwareParts = vq6602FirmwareParts;
}

export class CommonKbVq6609 extends CommonKbVq5088 {
  FEA_CMD_SET_LEDONOFF = 5;
  /** Where the write has its switch. The answer has it in byte 3 on every board. */
  powerSaveBytes: readonly number[] = [3];

  override setKbPowerSaveMode(on: boolean): Promise<boolean> {
    const bytes = packet([this.FEA_CMD_SET_LEDONOFF], 8);
    for (const place of this.powerSaveBytes) bytes[place] = on ? 1 : 0;
    return sendSetting(this, bytes);
  }
  override async getKbPowerSaveMode(): Promise<boolean | undefined> {
    const reply = await askForSetting(this, [this.FEA_CMD_GET_LEDONOFF]);
    return reply && reply[3] === 1;
  }
}

/** Internet cafés reset their keyboards, which then say so. */
export class CommonKbWangBaReset extends CommonKbVq5088 {
  override async getWangBaReset(): Promise<number | undefined> {
    return (await askForEcho(this, [this.FEA_CMD_GET_USB_VERSION]))?.[10];
  }
}

/** Its colour codes are those of an older family. */
export class CommonKbSharedLayout extends CommonKbVq5088 {
  override DAZZLE = 7;
  override NORMAL = 8;
  override COMMONCOLOR: Readonly<Record<number, number>> = {
    0: 0xff0000,
    1: 0x00ff00,
    2: 0x0000ff,
    3: 0xff5500,
    4: 0x7700ff,
    5: 0xffff00,
    6: 0xffffff,
  };
}

/** By the number that the keyboard tells. */
const precisions = ['0.01mm', '0.005mm', '0.001mm'] as const;
const stepsOfPrecision = { '0.01mm': 100, '0.005mm': 200, '0.001mm': 1000 };
const hasFeatureList = 0xaa;
const featureList = 'feature list';

/** Tells itself how finely it measures, whatever its firmware version. */
export class CommonKbPrecision extends CommonKbVq5088 {
  FEA_CMD_GET_FEATURE_LIST = 230;
  magneticSwitchPrecision: keyof typeof stepsOfPrecision = '0.01mm';

  override async getFeatureList(): Promise<number[] | undefined> {
    const command = this.FEA_CMD_GET_FEATURE_LIST;
    const isList = (reply: Uint8Array) => reply[1] === hasFeatureList;
    const hasMark = (reply: Uint8Array) => isList(reply) || reply[0] === command;
    const asked = this.openQuestions.ask(featureList, () => ask(this, packet([command]), { hasMark }));
    const reply = await asked.catch(() => undefined);
    return reply && isList(reply) ? [...reply] : undefined;
  }
  override async getPrecisionEnum(): Promise<number | undefined> {
    const code = (await this.getFeatureList())?.[2];
    const precision = code === undefined ? undefined : precisions[code];
    if (!precision) return undefined;
    this.magneticSwitchPrecision = precision;
    return code;
  }
  override get磁轴行程步进倍数(): number {
    return stepsOfPrecision[this.magneticSwitchPrecision];
  }

  protected override async knowsPrecision(): Promise<boolean> {
    if (!this.openQuestions.isSettled(featureList)) await this.getPrecisionEnum();
    return this.openQuestions.isSettled(featureList);
  }
}
