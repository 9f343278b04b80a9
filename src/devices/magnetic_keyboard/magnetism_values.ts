import { lowHigh } from '../little_endian';
import { findWritablePosition, type HasKeyPositions } from '../shared_operations/key_positions';
import type { KnownMode, MagnetismMode, MagnetismOption } from '../types';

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
  /** Then a whole write brings even a list that the firmware may lack. */
  readonly isAfterReset: boolean;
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
  ['deadZoneTravel', magnetismOp.deadZone],
  ['firePressTravel', magnetismOp.firePressTravel],
  ['fireLiftTravel', magnetismOp.fireLiftTravel],
  ['dynamicTravel', magnetismOp.dynamicTravel],
  ['topDeadZoneTravel', magnetismOp.topDeadZone],
] as const;

/** In the order in which they go out for a single key. */
export const valueFields = [
  ...distanceFields.slice(0, -1),
  ['triggerModes', magnetismOp.triggerModes],
  ['mt_time', magnetismOp.holdTime],
  ...distanceFields.slice(-1),
] as const;

export const isOfRapidTrigger = (operation: number): boolean =>
  operation === magnetismOp.firePressTravel || operation === magnetismOp.fireLiftTravel;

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

/** A key in that mode does nothing with the value. False as well while too little is known of the mode. */
export function isIdle(operation: number, { option, fire }: Partial<MagnetismMode>): boolean {
  const isOther = (...options: MagnetismOption[]) => option !== undefined && !options.includes(option);
  switch (operation) {
    case magnetismOp.travel:
    case magnetismOp.liftTravel:
    case magnetismOp.deadZone:
    case magnetismOp.topDeadZone:
      return isOther('normal', 'snap');
    case magnetismOp.firePressTravel:
    case magnetismOp.fireLiftTravel:
      return fire === false;
    case magnetismOp.dynamicTravel:
    case magnetismOp.triggerModes:
      return isOther('dks');
    case magnetismOp.holdTime:
      return isOther('mt');
    case magnetismOp.snapPartner:
      return isOther('snap');
    default:
      return false;
  }
}

/** Travels are not among them: below another option they rest. */
const fieldsOfOptions = [
  ['dynamicTravel', magnetismOp.dynamicTravel],
  ['triggerModes', magnetismOp.triggerModes],
  ['mt_time', magnetismOp.holdTime],
  ['bindKeyOriginal', magnetismOp.snapPartner],
] as const;
/** Those that belong to other options than that of the mode. */
export const idleFieldsOf = (mode: Partial<MagnetismMode>): (keyof MagnetismMode)[] =>
  fieldsOfOptions.flatMap(([field, operation]) => (isIdle(operation, mode) ? field : []));

export const positionOfPartner = (
  keyboard: MagneticForm,
  { bindKeyOriginal, bindKeyIndex }: KnownMode,
): number | undefined =>
  bindKeyOriginal === undefined
    ? undefined
    : findWritablePosition(keyboard, { original: bindKeyOriginal, index: bindKeyIndex ?? 0 });

/**
 * A value of a key as its keyboard takes it, in every command. Nothing for what is not known, or what this keyboard does
 * not have: whoever writes leaves alone what stands there. A rapid trigger that is off has no distances, nor has one
 * where nobody asked for them: with zeros the key would fire at a breath.
 */
export function bytesOf(keyboard: MagneticForm, operation: number, mode: KnownMode): number[] | undefined {
  const { option, fire, triggerModes, mt_time, 轴体 } = mode;
  switch (operation) {
    case magnetismOp.mode:
      return option && fire !== undefined ? [codeOfMode({ option, fire })] : undefined;
    case magnetismOp.triggerModes:
      return triggerModes;
    case magnetismOp.holdTime:
      // In steps of 10 ms.
      return mt_time === undefined ? undefined : [Math.min(Math.trunc(mt_time / 10), 0xff)];
    case magnetismOp.snapPartner: {
      const partner = positionOfPartner(keyboard, mode);
      return partner === undefined ? undefined : [partner];
    }
    case magnetismOp.switchType:
      return 轴体 !== undefined && keyboard.支持更换轴体 ? [keyboard._编码轴体(轴体)] : undefined;
    default: {
      const field = distanceFields.find(([, of]) => of === operation)?.[0];
      const millimetres = field && mode[field];
      if (millimetres === undefined || (isOfRapidTrigger(operation) && !(fire && millimetres)))
        return undefined;
      const raw = keyboard.toRawDistance(operation, millimetres);
      if (operation === magnetismOp.topDeadZone) return keyboard.get支持顶部死区() ? [raw] : undefined;
      return keyboard.bytesPerDistance === 2 ? lowHigh(raw) : [raw];
    }
  }
}
