import { CheckSumType } from '../../driver_link';
import { lowHigh, number16 } from '../little_endian';
import {
  askForEcho,
  askForSetting,
  packet,
  packetWithData,
  send,
  sendSetting,
} from '../shared_operations/packets';
import type { HostSystem, KBOption, SleepTime } from '../types';
import type { KeyboardCommandSet } from './command_set';

const resetTime = 2000;

/** A firmware version; 0 means that the keyboard has no such part. */
const versionIn = (reply: Uint8Array | undefined, position: number) =>
  (reply && number16(reply, position)) || undefined;

export const reset = (keyboard: KeyboardCommandSet) =>
  sendSetting(keyboard, packet([keyboard.FEA_CMD_SET_RESERT]), { pause: resetTime });

export async function getUSBVersion(keyboard: KeyboardCommandSet): Promise<number | undefined> {
  const reply = await askForEcho(keyboard, [keyboard.FEA_CMD_GET_USB_VERSION]);
  return reply && number16(reply, 7);
}

/** 0 without a radio. */
export async function getRFVersion(keyboard: KeyboardCommandSet): Promise<number | undefined> {
  const reply = await askForSetting(keyboard, [keyboard.FEA_CMD_GET_RF_VERSION]);
  return reply && number16(reply, 1);
}

export const getMledVersion = async (keyboard: KeyboardCommandSet) =>
  versionIn(await askForEcho(keyboard, [keyboard.FEA_CMD_GETMLED_VERSION]), 1);

export async function getOledVersion(
  keyboard: KeyboardCommandSet,
): Promise<{ oledVersion: number; flashVersion: number } | undefined> {
  const reply = await askForEcho(keyboard, [keyboard.FEA_CMD_GETOLED_VERSION]);
  return reply && { oledVersion: number16(reply, 1), flashVersion: number16(reply, 3) };
}

/** Only one brand's receivers tell their versions. */
async function askReceiver(keyboard: KeyboardCommandSet, command: number): Promise<number | undefined> {
  if (keyboard.deviceType.company !== 'vornel') return undefined;
  // A receiver that stays silent rejects here, but the keyboard behind it is there all the same.
  const reply = await keyboard
    .commonMsgByPath([command], CheckSumType.Bit7, keyboard.deviceKey)
    .catch(() => undefined);
  return reply?.length === 64 ? number16(reply, 1) : undefined;
}

export const getDongleUSBVersion = (keyboard: KeyboardCommandSet) => askReceiver(keyboard, 240);
export const getDongleRFVersion = (keyboard: KeyboardCommandSet) => askReceiver(keyboard, 128);

export const setDeBounce = (keyboard: KeyboardCommandSet, value: number) =>
  sendSetting(keyboard, packet([keyboard.FEA_CMD_SET_DEBOUNCE, value], 8));

export const getDeBounce = async (keyboard: KeyboardCommandSet) =>
  (await askForSetting(keyboard, packet([keyboard.FEA_CMD_GET_DEBOUNCE], 8)))?.[1];

export const setSleepTime = (keyboard: KeyboardCommandSet, times: SleepTime) =>
  sendSetting(
    keyboard,
    packetWithData(
      [keyboard.FEA_CMD_SET_SLEEPTIME],
      [times.time_bt, times.time_24, times.deepTime_bt, times.deepTime_24].flatMap(lowHigh),
    ),
  );

export async function getSleepTime(keyboard: KeyboardCommandSet): Promise<SleepTime | undefined> {
  const reply = await askForSetting(keyboard, packet([keyboard.FEA_CMD_GET_SLEEPTIME], 8));
  return (
    reply && {
      time_bt: number16(reply, 8),
      time_24: number16(reply, 10),
      deepTime_bt: number16(reply, 12),
      deepTime_24: number16(reply, 14),
    }
  );
}

const hostSystems: Readonly<Record<number, HostSystem>> = { 1: 'mac', 2: 'ios', 3: 'android' };

export const setKBOption = (keyboard: KeyboardCommandSet, option: KBOption) =>
  sendSetting(
    keyboard,
    packet(
      [
        keyboard.FEA_CMD_SET_KBOPTION,
        0,
        option.fnIndex,
        option.防误触开关 ? 1 : 0,
        option.RTStab / 25,
        option.WASDSwap ? 1 : 0,
      ],
      8,
    ),
  );

export async function getKBOption(keyboard: KeyboardCommandSet): Promise<KBOption | undefined> {
  const reply = await askForSetting(keyboard, packet([keyboard.FEA_CMD_GET_KBOPTION], 8));
  if (!reply) return undefined;
  const [, system, fnIndex, protection, stabilisation, swap] = reply;
  return {
    防误触开关: protection !== 0,
    RTStab: stabilisation > 5 ? 0 : stabilisation * 25,
    WASDSwap: swap === 1,
    system: hostSystems[system] ?? 'win',
    fnIndex,
  };
}

export async function getKbPowerSaveMode(keyboard: KeyboardCommandSet): Promise<boolean | undefined> {
  const reply = await askForSetting(keyboard, [keyboard.FEA_CMD_GET_LEDONOFF]);
  return reply && reply[1] === 1;
}

/** Hz, in the order of their codes. */
const reportRates = [8000, 4000, 2000, 1000, 500, 250, 125];

export async function setReportRate(keyboard: KeyboardCommandSet, rate: number): Promise<boolean> {
  const code = reportRates.indexOf(rate);
  return code >= 0 && sendSetting(keyboard, packet([keyboard.FEA_CMD_SET_REPORT, 0, code], 8));
}

export async function getReportRate(keyboard: KeyboardCommandSet): Promise<number | undefined> {
  const reply = await askForSetting(keyboard, packet([keyboard.FEA_CMD_GET_REPORT], 8));
  return reply && reportRates[reply[2]];
}

export const setAutoOsen = (keyboard: KeyboardCommandSet, on: boolean) =>
  sendSetting(keyboard, packet([keyboard.FEA_CMD_SET_CMD_AUTOOSEN, on ? 1 : 0], 8));

export async function getAutoOsen(keyboard: KeyboardCommandSet): Promise<boolean | undefined> {
  const reply = await askForSetting(keyboard, packet([keyboard.FEA_CMD_GET_CMD_AUTOOSEN], 8));
  return reply && reply[1] === 1;
}

/** Only one brand sells its keyboards with several keycap themes. */
const hasKeycapThemes = (keyboard: KeyboardCommandSet) => keyboard.deviceType.company === 'MERQUALD';

export async function getSku(keyboard: KeyboardCommandSet): Promise<number | undefined> {
  if (!hasKeycapThemes(keyboard)) return 0;
  return (await askForSetting(keyboard, packet([keyboard.FEA_CMD_GET_SKU])))?.[1];
}

export const setSku = async (keyboard: KeyboardCommandSet, sku: number) =>
  hasKeycapThemes(keyboard) && send(keyboard, packet([keyboard.FEA_CMD_SET_SKU, sku], 8));
