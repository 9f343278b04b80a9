import type { HasKeyPositions } from '../shared_operations/key_positions';
import type { MagnetismMode, MagnetismOption } from '../types';

/** A key with the magnetic mode that the keyboard reports for its position. */
export type KeyMode = Pick<MagnetismMode, 'original' | 'index' | 'option' | 'fire'> & { pos: number };

/** What the form of the magnetic values depends on, which differs from keyboard to keyboard. */
export interface MagneticForm extends HasKeyPositions {
  readonly FEA_CMD_SET_MULTI_MAGNETISM: number;
  readonly defaultMatrix: readonly number[];
  readonly bytesPerDistance: 1 | 2;
  /** A distance as the command with that second byte carries it. */
  toRawDistance(operation: number, millimetres: number): number;
  toMillimetres(operation: number, raw: number): number;
  get支持顶部死区(): boolean;
  readonly 支持更换轴体: boolean;
  _编码轴体(name: string | undefined): number;
  _解码轴体(code: number): string;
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

export const distanceFields = [
  ['travel', magnetismOp.travel],
  ['liftTravel', magnetismOp.liftTravel],
  ['firePressTravel', magnetismOp.firePressTravel],
  ['fireLiftTravel', magnetismOp.fireLiftTravel],
  ['dynamicTravel', magnetismOp.dynamicTravel],
  ['deadZoneTravel', magnetismOp.deadZone],
  ['topDeadZoneTravel', magnetismOp.topDeadZone],
] as const;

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

/** Whether a key in that mode does anything with the value. */
export function isInUse(
  operation: number,
  { option, fire }: Partial<Pick<MagnetismMode, 'option' | 'fire'>>,
): boolean {
  switch (operation) {
    case magnetismOp.travel:
    case magnetismOp.liftTravel:
    case magnetismOp.deadZone:
    case magnetismOp.topDeadZone:
      return option === 'normal' || option === 'snap';
    case magnetismOp.firePressTravel:
    case magnetismOp.fireLiftTravel:
      return fire === true;
    case magnetismOp.dynamicTravel:
    case magnetismOp.triggerTable:
      return option === 'dks';
    case magnetismOp.holdTime:
      return option === 'mt';
    case magnetismOp.snapPartner:
      return option === 'snap';
    default:
      return true;
  }
}

/** Hold times travel in steps of 10 ms, in one byte. */
export const toHoldTimeSteps = (milliseconds: number | undefined) =>
  Math.min(Math.trunc((milliseconds ?? 0) / 10), 0xff);
