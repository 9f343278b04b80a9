import { CheckSumType } from '../../driver_link';
import { lowHigh, number16 } from '../little_endian';
import {
  askForEcho,
  askForSetting,
  beginsWith,
  type PacketRoad,
  packet,
  packetWithData,
  readPages,
  type Speaks,
  send,
  sendSetting,
} from '../shared_operations/packets';
import type { OldKBOption, SleepTime } from '../types';

const pauseForParts = 100;

/** The parts behind the main chip take longer to answer. */
export const askPart = (keyboard: PacketRoad, command: number) =>
  keyboard.commonMsg([command], CheckSumType.Bit7, undefined, pauseForParts, {
    hasMark: beginsWith(command),
  });

export const setSleepTime = (keyboard: Speaks<'SET_SLEEPTIME'>, times: SleepTime) =>
  sendSetting(
    keyboard,
    packetWithData(
      [keyboard.FEA_CMD_SET_SLEEPTIME],
      [times.time_bt, times.time_24, times.deepTime_bt, times.deepTime_24].flatMap(lowHigh),
    ),
  );

/** The answer has no header before the times, unlike the write. */
export async function getSleepTime(keyboard: Speaks<'GET_SLEEPTIME'>): Promise<SleepTime | undefined> {
  const reply = await askForSetting(keyboard, packet([keyboard.FEA_CMD_GET_SLEEPTIME], 8));
  return (
    reply && {
      time_bt: number16(reply, 1),
      time_24: number16(reply, 3),
      deepTime_bt: number16(reply, 5),
      deepTime_24: number16(reply, 7),
    }
  );
}

/** The switches that share a byte, by their bits. */
const bitOfSwitch = {
  winKeyLockControl: 0,
  wasdKeyAndArrowKeyExchange: 3,
  ledOff: 4,
  sLedOff: 5,
  keyboardMode: 6,
  keyboardLockControl: 7,
} as const;
const switches = Object.keys(bitOfSwitch) as (keyof typeof bitOfSwitch)[];
const macFlag = 0b10;

export function setOldKBOption(
  keyboard: Speaks<'SET_KBOPTION'>,
  profile: number,
  option: OldKBOption,
): Promise<boolean> {
  const flags = switches.reduce(
    (byte, name) => byte | (option[name] ? 1 << bitOfSwitch[name] : 0),
    option.system === 'mac' ? macFlag : 0,
  );
  const { keyboardFnKeyMatrix, powerSaveMode } = option;
  return send(
    keyboard,
    packet([keyboard.FEA_CMD_SET_KBOPTION, profile, flags, +keyboardFnKeyMatrix, +powerSaveMode]),
  );
}

export async function getOldKBOption(
  keyboard: Speaks<'GET_KBOPTION'>,
  profile: number,
): Promise<OldKBOption | undefined> {
  const reply = await askForSetting(keyboard, packet([keyboard.FEA_CMD_GET_KBOPTION, profile]));
  if (!reply) return undefined;
  const [, , flags, fnKeyMatrix, powerSave] = reply;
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

const magnetismModes = ['comfort', 'sensitive', 'dedira', 'custom'];

export const setKeyMagnetismMode = (keyboard: Speaks<'SET_KEY_MAGNETISM_MODE'>, mode: string) =>
  sendSetting(
    keyboard,
    packet([keyboard.FEA_CMD_SET_KEY_MAGNETISM_MODE, Math.max(magnetismModes.indexOf(mode), 0)], 8),
  );

export async function getKeyMagnetismMode(
  keyboard: Speaks<'GET_KEY_MAGNETISM_MODE'>,
): Promise<string | undefined> {
  const reply = await askForEcho(keyboard, [keyboard.FEA_CMD_GET_KEY_MAGNETISM_MODE]);
  return reply && magnetismModes[reply[1]];
}

const fullTravel = 400;
const valuesOfKeys = 128;

/** How far each key is pressed, from 0 to 1, by its distance from what was measured at rest. */
export async function readCalibration(
  keyboard: Speaks<'GET_MAGNETISM_CAL' | 'GET_MAGNETISM_CALMAX'>,
): Promise<number[] | undefined> {
  const readValues = (command: number) =>
    readPages(4, (page) => keyboard.commonMsg(packet([command, page]), CheckSumType.Bit7, 0, 0));
  const highest = await readValues(keyboard.FEA_CMD_GET_MAGNETISM_CALMAX);
  const current = highest && (await readValues(keyboard.FEA_CMD_GET_MAGNETISM_CAL));
  if (!current) return undefined;
  return Array.from({ length: valuesOfKeys }, (_, position) => {
    const distance = Math.abs(number16(highest, position * 2) - number16(current, position * 2));
    return Math.min(distance / fullTravel, 1);
  });
}
