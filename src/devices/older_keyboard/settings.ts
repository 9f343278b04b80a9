/*
 * Turns the general settings of an older keyboard into command bytes, and replies back into typed
 * values. The command codes are inherited, and the shared packet helpers do the sending and
 * asking. Writes settle to a boolean, while a read without a reply gives undefined, or a usual
 * value where the method offers one.
 */
import { CheckSumType } from '../../driver_link';
import { usualSleepTime } from '../keyboard_base';
import { number16 } from '../little_endian';
import {
  askForEcho,
  askForSetting,
  beginsWith,
  packet,
  send,
  sendSetting,
} from '../shared_operations/packets';
import type { OldKBOption, SleepTime } from '../types';
import { OlderCommandSet } from './command_set';

const resetTime = 4000;
const pauseForParts = 100;

/** The switches that share a byte, by their bits. */
const bitOfSwitch = {
  winKeyLockControl: 0,
  wasdKeyAndArrowKeyExchange: 3,
  ledOff: 4,
  sLedOff: 5,
  keyboardMode: 6,
  keyboardLockControl: 7,
} as const;
/**
 * A switch added to the table is written without further change, but getOldKBOption names its
 * fields one by one and needs it too.
 */
const switches = Object.keys(bitOfSwitch) as (keyof typeof bitOfSwitch)[];
const macFlag = 0b10;

/**
 * The place in this list is the code that is sent and read, so the order must stay: custom is 3.
 */
const magnetismModes = ['comfort', 'sensitive', 'dedira', 'custom'];

/** The versions and settings of the older keyboard family. */
export abstract class OlderKeyboardSettings extends OlderCommandSet {
  /**
   * The stored data is cleared even when no command goes out. With sendCommand false the result is
   * false, which then does not mean a failure.
   */
  async reset(sendCommand = true): Promise<boolean> {
    this.上一笔的磁轴数据.clear();
    return sendCommand && sendSetting(this, [this.FEA_CMD_SET_RESERT], { pause: resetTime });
  }

  async getUSBVersion(): Promise<number | undefined> {
    const reply = await askForSetting(this, [this.FEA_CMD_GET_REV]);
    return reply && number16(reply, 1);
  }
  async getMledVersion(): Promise<number | undefined> {
    // Over bt the question is not sent, and the result is the same undefined as for silence.
    if (this.deviceType.connect === 'bt') return undefined;
    const reply = await this.askPart(this.FEA_CMD_GETMLED_VERSION);
    return reply && number16(reply, 1);
  }
  async getOledVersion(): Promise<{ oledVersion: number; flashVersion: number } | undefined> {
    const reply = await this.askPart(this.FEA_CMD_GETOLED_VERSION);
    return reply && { oledVersion: number16(reply, 1), flashVersion: number16(reply, 3) };
  }
  /** The parts behind the main chip take longer to answer. */
  private askPart(command: number): Promise<Uint8Array | undefined> {
    const expected = { hasMark: beginsWith(command) };
    return this.commonMsg([command], CheckSumType.Bit7, undefined, pauseForParts, expected);
  }

  setDeBounce(value: number): Promise<boolean> {
    return sendSetting(this, [this.FEA_CMD_SET_DEBOUNCE, 0, value]);
  }
  async getDeBounce(): Promise<number | undefined> {
    return (await askForSetting(this, [this.FEA_CMD_GET_DEBOUNCE]))?.[2];
  }

  /** The answer has no header before the times, unlike the write. */
  async getSleepTime(orUsual = true): Promise<SleepTime | undefined> {
    const reply = await askForSetting(this, packet([this.FEA_CMD_GET_SLEEPTIME], 8));
    // The usual times are copied, so a caller who changes the result leaves the shared defaults
    // alone. With orUsual false, silence can be told from an answer.
    if (!reply) return orUsual ? { ...usualSleepTime } : undefined;
    return {
      time_bt: number16(reply, 1),
      time_24: number16(reply, 3),
      deepTime_bt: number16(reply, 5),
      deepTime_24: number16(reply, 7),
    };
  }

  setAutoOsen(on: boolean): Promise<boolean> {
    return sendSetting(this, [this.FEA_CMD_SET_CMD_AUTOOSEN, on ? 1 : 0]);
  }
  async getAutoOsen(orUsual = true): Promise<boolean | undefined> {
    const reply = await askForEcho(this, [this.FEA_CMD_GET_CMD_AUTOOSEN]);
    if (!reply && !orUsual) return undefined;
    // Silence gets here when orUsual is set, and reads as off because undefined is not 1.
    return reply?.[1] === 1;
  }

  override setOldKBOption(profile: number, option: OldKBOption): Promise<boolean> {
    // For mac with winKeyLockControl and ledOff on, the byte is 2 | 1 | 16 = 19.
    const flags = switches.reduce(
      (byte, name) => byte | (option[name] ? 1 << bitOfSwitch[name] : 0),
      option.system === 'mac' ? macFlag : 0,
    );
    const values = [flags, +option.keyboardFnKeyMatrix, +option.powerSaveMode];
    return send(this, packet([this.FEA_CMD_SET_KBOPTION, profile, ...values]));
  }
  override async getOldKBOption(profile: number): Promise<OldKBOption | undefined> {
    const reply = await askForSetting(this, packet([this.FEA_CMD_GET_KBOPTION, profile]));
    if (!reply) return undefined;
    // Bytes 2 to 4 hold the three values in the order in which setOldKBOption writes them.
    const [, , flags = 0, fnKeyMatrix = 0, powerSave] = reply;
    const isOn = (name: keyof typeof bitOfSwitch) => (flags & (1 << bitOfSwitch[name])) !== 0;
    return {
      winKeyLockControl: isOn('winKeyLockControl'),
      system: flags & macFlag ? 'mac' : 'win',
      wasdKeyAndArrowKeyExchange: isOn('wasdKeyAndArrowKeyExchange'),
      ledOff: isOn('ledOff'),
      sLedOff: isOn('sLedOff'),
      keyboardMode: isOn('keyboardMode'),
      keyboardLockControl: isOn('keyboardLockControl'),
      keyboardFnKeyMatrix: (fnKeyMatrix & 1) !== 0,
      powerSaveMode: powerSave !== 0,
    };
  }
  async getKbPowerSaveMode(): Promise<boolean | undefined> {
    return (await this.getOldKBOption(0))?.powerSaveMode;
  }

  override setKeyMagnetismMode(mode: string): Promise<boolean> {
    // An unknown name has index -1, which is raised to 0 and so sets comfort.
    const code = Math.max(magnetismModes.indexOf(mode), 0);
    return sendSetting(this, packet([this.FEA_CMD_SET_KEY_MAGNETISM_MODE, code], 8));
  }
  override async getKeyMagnetismMode(): Promise<string | undefined> {
    const reply = await askForEcho(this, [this.FEA_CMD_GET_KEY_MAGNETISM_MODE]);
    // A code beyond the list, such as 4, gives undefined just as silence does.
    return reply && magnetismModes[reply[1]!];
  }
}
