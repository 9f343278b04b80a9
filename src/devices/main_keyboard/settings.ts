import { CheckSumType } from '../../driver_link';
import { lowHigh, number16 } from '../little_endian';
import { ask, askForEcho, packet, packetWithData, send, sendSetting } from '../shared_operations/packets';
import type { HostSystem, KBOption, SleepTime } from '../types';
import type { MainKeyboard } from './main_keyboard';
import { nothingWritten } from './written_magnetism';

const resetTime = 2000;

/** A firmware version; 0 means that the keyboard has no such part. */
const versionIn = (reply: Uint8Array | undefined, position: number) =>
  (reply && number16(reply, position)) || undefined;

export const reset = (keyboard: MainKeyboard) =>
  sendSetting(keyboard, packet([keyboard.FEA_CMD_SET_RESERT]), { pause: resetTime });

export async function getUSBVersion(keyboard: MainKeyboard): Promise<number | undefined> {
  const reply = await askForEcho(keyboard, [keyboard.FEA_CMD_GET_USB_VERSION]);
  return reply && number16(reply, 7);
}

export const getRFVersion = async (keyboard: MainKeyboard) =>
  versionIn(await ask(keyboard, [keyboard.FEA_CMD_GET_RF_VERSION], { doubtsZeros: true }), 1);

export const getMledVersion = async (keyboard: MainKeyboard) =>
  versionIn(await askForEcho(keyboard, [keyboard.FEA_CMD_GETMLED_VERSION]), 1);

export async function getOledVersion(
  keyboard: MainKeyboard,
): Promise<{ oledVersion: number; flashVersion: number } | undefined> {
  const reply = await askForEcho(keyboard, [keyboard.FEA_CMD_GETOLED_VERSION]);
  return reply && { oledVersion: number16(reply, 1), flashVersion: number16(reply, 3) };
}

/** Only one brand's receivers tell their versions. */
async function askReceiver(keyboard: MainKeyboard, command: number): Promise<number | undefined> {
  if (keyboard.deviceType.company !== 'vornel') return undefined;
  // A receiver that stays silent rejects here, but the keyboard behind it is there all the same.
  const reply = await keyboard
    .commonMsgByPath([command], CheckSumType.Bit7, keyboard.deviceKey)
    .catch(() => undefined);
  return reply?.length === 64 ? number16(reply, 1) : undefined;
}

export const getDongleUSBVersion = (keyboard: MainKeyboard) => askReceiver(keyboard, 240);
export const getDongleRFVersion = (keyboard: MainKeyboard) => askReceiver(keyboard, 128);

/** The magnetic lists that were written belong to the profile that the keyboard works on. */
export async function setCurrentProfile(keyboard: MainKeyboard, profile: number): Promise<boolean> {
  keyboard.上一笔的磁轴数据 = nothingWritten();
  const isTaken = await sendSetting(keyboard, packet([keyboard.FEA_CMD_SET_PROFILE, profile], 8));
  if (isTaken) keyboard.lastKnownProfile = profile;
  return isTaken;
}

export async function getCurrentProfile(keyboard: MainKeyboard): Promise<number | undefined> {
  const profile = (await ask(keyboard, packet([keyboard.FEA_CMD_GET_PROFILE])))?.[1];
  if (profile === undefined) return undefined;
  const isOther = profile !== (keyboard.lastKnownProfile ?? profile);
  if (isOther) keyboard.上一笔的磁轴数据 = nothingWritten();
  keyboard.lastKnownProfile = profile;
  return profile;
}

export const setDeBounce = (keyboard: MainKeyboard, value: number) =>
  sendSetting(keyboard, packet([keyboard.FEA_CMD_SET_DEBOUNCE, value], 8));

export const getDeBounce = async (keyboard: MainKeyboard) =>
  (await ask(keyboard, packet([keyboard.FEA_CMD_GET_DEBOUNCE], 8)))?.[1];

export const setSleepTime = (keyboard: MainKeyboard, times: SleepTime) =>
  sendSetting(
    keyboard,
    packetWithData(
      [keyboard.FEA_CMD_SET_SLEEPTIME],
      [times.time_bt, times.time_24, times.deepTime_bt, times.deepTime_24].flatMap(lowHigh),
    ),
  );

export async function getSleepTime(keyboard: MainKeyboard): Promise<SleepTime | undefined> {
  const reply = await ask(keyboard, packet([keyboard.FEA_CMD_GET_SLEEPTIME], 8));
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

export const setKBOption = (keyboard: MainKeyboard, option: KBOption) =>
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

export async function getKBOption(keyboard: MainKeyboard): Promise<KBOption | undefined> {
  const reply = await ask(keyboard, packet([keyboard.FEA_CMD_GET_KBOPTION], 8));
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

export async function getKbPowerSaveMode(keyboard: MainKeyboard): Promise<boolean | undefined> {
  const reply = await ask(keyboard, [keyboard.FEA_CMD_GET_LEDONOFF]);
  return reply && reply[1] === 1;
}

/** Hz, in the order of their codes. */
const reportRates = [8000, 4000, 2000, 1000, 500, 250, 125];

export async function setReportRate(keyboard: MainKeyboard, rate: number): Promise<boolean> {
  const code = reportRates.indexOf(rate);
  return code >= 0 && sendSetting(keyboard, packet([keyboard.FEA_CMD_SET_REPORT, 0, code], 8));
}

export async function getReportRate(keyboard: MainKeyboard): Promise<number | undefined> {
  const reply = await ask(keyboard, packet([keyboard.FEA_CMD_GET_REPORT], 8));
  return reply && reportRates[reply[2]];
}

export const setAutoOsen = (keyboard: MainKeyboard, on: boolean) =>
  sendSetting(keyboard, packet([keyboard.FEA_CMD_SET_CMD_AUTOOSEN, on ? 1 : 0], 8));

export async function getAutoOsen(keyboard: MainKeyboard): Promise<boolean | undefined> {
  const reply = await ask(keyboard, packet([keyboard.FEA_CMD_GET_CMD_AUTOOSEN], 8));
  return reply && reply[1] === 1;
}

/** Only one brand sells its keyboards with several keycap themes. */
const hasKeycapThemes = (keyboard: MainKeyboard) => keyboard.deviceType.company === 'MERQUALD';

export async function getSku(keyboard: MainKeyboard): Promise<number | undefined> {
  if (!hasKeycapThemes(keyboard)) return 0;
  return (await ask(keyboard, packet([keyboard.FEA_CMD_GET_SKU])))?.[1];
}

export const setSku = async (keyboard: MainKeyboard, sku: number) =>
  hasKeycapThemes(keyboard) && send(keyboard, packet([keyboard.FEA_CMD_SET_SKU, sku], 8));
