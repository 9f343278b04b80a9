import { SwitchType } from '../../common';
import { number16 } from '../little_endian';
import { positionCount } from '../shared_operations/key_positions';
import { type KeyMode, type MagneticForm, modeOfCode, magnetismOp as op } from './magnetism_values';

/** The mode is missing until it is known. */
export type ListedKey = Pick<KeyMode, 'pos' | 'original'> & Partial<KeyMode>;

const pageSize = 64;
/** mm */
const deepestTravel = 4;

/** False for a page with values that no switch can have. Where there is no key, anything may stand. */
export function isPossiblePage(
  keyboard: MagneticForm,
  keys: readonly ListedKey[],
  { operation, page, bytesPerKey }: { operation: number; page: number; bytesPerKey: number },
  values: Uint8Array,
): boolean {
  return keys.every((key) => {
    const place = key.pos * bytesPerKey - page * pageSize;
    if (key.original === 0 || place < 0 || place >= pageSize) return true;
    return canHave(keyboard, operation, key, bytesPerKey === 2 ? number16(values, place) : values[place]!);
  });
}

/** As far as the list means anything for the key. */
function canHave(
  keyboard: MagneticForm,
  operation: number,
  { option, fire }: ListedKey,
  raw: number,
): boolean {
  const isPlain = option === 'normal' || option === 'snap';
  const millimetres = keyboard.toMillimetres(operation, raw);
  const isDistance = millimetres >= 0 && millimetres <= deepestTravel;
  const isTravel = isDistance && millimetres > 0;
  switch (operation) {
    case op.travel:
    case op.liftTravel:
      return isTravel || !isPlain;
    case op.deadZone:
    case op.topDeadZone:
      return isDistance || !isPlain;
    case op.firePressTravel:
    case op.fireLiftTravel:
      return isTravel || !fire;
    case op.dynamicTravel:
      return isTravel || option !== 'dks';
    case op.mode:
      return modeOfCode(raw) !== undefined;
    case op.snapPartner:
      return raw < positionCount || option !== 'snap';
    case op.switchType:
      return SwitchType[raw] !== undefined;
    default:
      return true;
  }
}
