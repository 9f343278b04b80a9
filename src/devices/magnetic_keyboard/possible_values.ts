import { SwitchType } from '../../common';
import { number16 } from '../little_endian';
import { positionCount } from '../shared_operations/key_positions';
import { isIdle, type KeyMode, type MagneticForm, modeOfCode, magnetismOp as op } from './magnetism_values';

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

/** As far as the key has a use for it. */
function canHave(keyboard: MagneticForm, operation: number, key: ListedKey, raw: number): boolean {
  if (isIdle(operation, key)) return true;
  const millimetres = keyboard.toMillimetres(operation, raw);
  const isDistance = millimetres >= 0 && millimetres <= deepestTravel;
  switch (operation) {
    case op.travel:
    case op.liftTravel:
    case op.firePressTravel:
    case op.fireLiftTravel:
    case op.dynamicTravel:
      return isDistance && millimetres > 0;
    case op.deadZone:
    case op.topDeadZone:
      return isDistance;
    case op.mode:
      return modeOfCode(raw) !== undefined;
    case op.snapPartner:
      return raw < positionCount;
    case op.switchType:
      return SwitchType[raw] !== undefined;
    default:
      return true;
  }
}
