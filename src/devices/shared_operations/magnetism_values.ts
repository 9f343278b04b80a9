import { SwitchType } from '../../common';
import type { MagnetismMode, MagnetismOption } from '../types';
import type { HasKeyPositions } from './key_positions';
import type { Speaks } from './packets';
import type { WrittenMagnetism } from './written_magnetism';

/** A key with the magnetic mode that the keyboard reports for its position. */
export type KeyMode = Pick<MagnetismMode, 'original' | 'index' | 'option' | 'fire'> & { pos: number };

/** What reads and writes the magnetic switches of a keyboard, whatever form its family gives to distances. */
export interface MagneticKeyboard
  extends HasKeyPositions,
    Speaks<'SET_MULTI_MAGNETISM' | 'GET_MULTI_MAGNETISM'> {
  readonly defaultMatrix: readonly number[];
  readonly bytesPerDistance: 1 | 2;
  /** A distance as the command with that second byte carries it. */
  toRawDistance(operation: number, millimetres: number): number;
  toMillimetres(operation: number, raw: number): number;
  get支持顶部死区(): boolean;

  /** Takes a list of switch types, even where switches cannot be exchanged. */
  readonly keepsSwitchTypes: boolean;
  readonly 支持更换轴体: boolean;
  _编码轴体(name: string | undefined): number;
  _解码轴体(code: number): string;

  _decodeMagnetismKeyModes(modeCodes: ArrayLike<number>): KeyMode[];
  上一笔的磁轴数据: Partial<WrittenMagnetism>;
  /** A calibration reads while true. */
  _callbackJiaoZhunXinXiMark: boolean;
}

/** The second byte of the magnetic commands: which value of the keys they carry. */
export const magnetismOp = {
  travel: 0,
  liftTravel: 1,
  firePressTravel: 2,
  fireLiftTravel: 3,
  dynamicTravel: 4,
  holdTime: 5,
  deadZone: 6,
  mode: 7,
  triggerModes: 8,
  snapPartner: 9,
  triggerTable: 10,
  topDeadZone: 251,
  switchType: 252,
  calibration: 254,
} as const;

const operationOfDistance = {
  travel: magnetismOp.travel,
  liftTravel: magnetismOp.liftTravel,
  firePressTravel: magnetismOp.firePressTravel,
  fireLiftTravel: magnetismOp.fireLiftTravel,
  dynamicTravel: magnetismOp.dynamicTravel,
  deadZoneTravel: magnetismOp.deadZone,
  topDeadZoneTravel: magnetismOp.topDeadZone,
} as const;
const distances = Object.keys(operationOfDistance) as (keyof typeof operationOfDistance)[];

/** In whole steps, and no deeper than there is room for. */
export function asHeld<Mode extends Partial<MagnetismMode>>(keyboard: MagneticKeyboard, mode: Mode): Mode {
  const held = { ...mode };
  for (const name of distances) {
    const millimetres = mode[name];
    if (millimetres === undefined) continue;
    const operation = operationOfDistance[name];
    held[name] = keyboard.toMillimetres(operation, keyboard.toRawDistance(operation, millimetres));
  }
  return held;
}

const optionCodes: Readonly<Record<MagnetismOption, number>> = {
  normal: 0,
  dks: 2,
  mt: 3,
  tgl_hold: 4,
  tgl_dots: 5,
  snap: 7,
};
const fireFlag = 0x80;

export const codeOfMode = ({ option, fire }: Pick<MagnetismMode, 'option' | 'fire'>) =>
  (optionCodes[option] ?? 0) + (fire ? fireFlag : 0);

/** Nothing for a code that no option has. */
export function modeOfCode(code: number): Pick<MagnetismMode, 'option' | 'fire'> | undefined {
  const option = (Object.keys(optionCodes) as MagnetismOption[]).find(
    (name) => optionCodes[name] === (code & ~fireFlag),
  );
  return option && { option, fire: (code & fireFlag) !== 0 };
}

/** Hold times travel in steps of 10 ms, in one byte. */
export const toHoldTimeSteps = (milliseconds: number | undefined) =>
  Math.min(Math.trunc((milliseconds ?? 0) / 10), 0xff);

const defaultSwitch = '高特';

export const codeOfSwitch = (name: string | undefined): number =>
  SwitchType[(name ?? defaultSwitch) as keyof typeof SwitchType] ?? 0;

export const switchOfCode = (code: number): string => SwitchType[code] ?? defaultSwitch;
