import { SwitchType } from '../../common';
import type { MagnetismMode, MagnetismOption } from '../types';
import type { MainKeyboard } from './main_keyboard';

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

/**
 * Millimetres in whole steps of the keyboard. The nearest step, or a value would sink a little each time it
 * is read and written back.
 */
export function toSteps(keyboard: MainKeyboard, millimetres: number | undefined, highest = 0xffff): number {
  const steps = Math.round((millimetres ?? 0) * keyboard.get磁轴行程步进倍数());
  return Math.min(Math.max(steps, 0), highest);
}

/** The top dead zone travels in one byte. */
export const toTopDeadZoneSteps = (keyboard: MainKeyboard, millimetres: number | undefined) =>
  toSteps(keyboard, millimetres, 0xff);

/** Hold times travel in steps of 10 ms, in one byte. */
export const toHoldTimeSteps = (milliseconds: number | undefined) =>
  Math.min(Math.trunc((milliseconds ?? 0) / 10), 0xff);

const defaultSwitch = '高特';

export const codeOfSwitch = (name: string | undefined): number =>
  SwitchType[(name ?? defaultSwitch) as keyof typeof SwitchType] ?? 0;

export const switchOfCode = (code: number): string => SwitchType[code] ?? defaultSwitch;
