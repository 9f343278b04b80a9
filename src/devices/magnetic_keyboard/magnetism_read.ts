import { cellAt, codeOfCell, createOccurrenceCounter } from '../key_cells';
import { positionCount } from '../shared_operations/key_positions';
import type { KeyIdentity, MagnetismMode } from '../types';
import { type KeyMode, type MagneticForm, magnetismOp as op } from './magnetism_values';

/** Magnetic records name a key by the bytes of its factory cell alone, without the mouse table. */
export function identifyKeys(defaultMatrix: ArrayLike<number>): (KeyIdentity & { cell: number })[] {
  const countEqualCells = createOccurrenceCounter();
  return Array.from({ length: defaultMatrix.length / 4 }, (_, position) => {
    const [type, b1, b2, b3] = cellAt(defaultMatrix, position);
    const cell = codeOfCell([type, b1, b2, b3]);
    const isPlainKey = type === 0 && b1 === 0 && b3 === 0;
    return { cell, original: isPlainKey ? b2 : cell, index: countEqualCells(cell) };
  });
}

/** The other key of a pair, by its position. */
export function partnerAt(defaultMatrix: ArrayLike<number>, position: number): Partial<MagnetismMode> {
  const partner = identifyKeys(defaultMatrix)[position];
  return { bindKeyOriginal: partner?.original ?? 0, bindKeyIndex: partner?.index ?? 0 };
}

/** The lists that the modes of the keys have a use for, with their pages; all without keys. */
export function wantedLists(
  keyboard: MagneticForm,
  keys?: readonly Partial<KeyMode>[],
): [operation: number, pageCount: number][] {
  const has = (option: MagnetismMode['option']) => !keys || keys.some((key) => key.option === option);
  const hasFire = !keys || keys.some(({ fire }) => fire);
  const distancePages = 2 * keyboard.bytesPerDistance;
  const lists: [operation: number, pageCount: number, isWanted: boolean][] = [
    [op.travel, distancePages, true],
    [op.liftTravel, distancePages, true],
    [op.deadZone, distancePages, true],
    [op.firePressTravel, distancePages, hasFire],
    [op.fireLiftTravel, distancePages, hasFire],
    [op.dynamicTravel, distancePages, has('dks')],
    [op.triggerTable, 8, has('dks')],
    [op.holdTime, 2, has('mt')],
    [op.snapPartner, 2, has('snap')],
    [op.switchType, 2, keyboard.支持更换轴体],
    [op.topDeadZone, 2, keyboard.get支持顶部死区() || (!keys && keyboard.isAfterReset)],
  ];
  return lists.flatMap(([operation, pageCount, isWanted]) => (isWanted ? [[operation, pageCount]] : []));
}

/** By their operation. */
type ValueLists = ReadonlyMap<number, Uint8Array>;

/** Makes the record of a key, with the fields that its option has. */
export function recordsFrom(keyboard: MagneticForm, lists: ValueLists): (key: KeyMode) => MagnetismMode {
  // A list that no key needs counts as zeros.
  const byte = (operation: number, place: number) => lists.get(operation)?.[place] ?? 0;
  const rawDistance = (operation: number, pos: number) =>
    keyboard.bytesPerDistance === 2
      ? byte(operation, pos * 2) + 256 * byte(operation, pos * 2 + 1)
      : byte(operation, pos);
  const travel = (operation: number, pos: number) =>
    keyboard.toMillimetres(operation, rawDistance(operation, pos));

  const travelFields = (pos: number): Partial<MagnetismMode> => ({
    travel: travel(op.travel, pos),
    liftTravel: travel(op.liftTravel, pos),
    deadZoneTravel: travel(op.deadZone, pos),
    ...(lists.has(op.topDeadZone) && {
      topDeadZoneTravel: keyboard.toMillimetres(op.topDeadZone, byte(op.topDeadZone, pos)),
    }),
  });
  const optionFields = ({ option, pos }: KeyMode): Partial<MagnetismMode> => {
    switch (option) {
      case 'snap':
        return partnerAt(keyboard.defaultMatrix, byte(op.snapPartner, pos));
      case 'dks':
        return {
          dynamicTravel: travel(op.dynamicTravel, pos),
          triggerModes: [0, 1, 2, 3].map((stage) => byte(op.triggerTable, stage * positionCount + pos)),
        };
      case 'mt':
        return { mt_time: byte(op.holdTime, pos) * 10 };
      default:
        return {};
    }
  };
  /** Those of an advanced key rest. Zeros mean that it never had any. */
  const hasTravels = ({ option, pos }: KeyMode) =>
    option === 'normal' || option === 'snap' || rawDistance(op.travel, pos) > 0;

  return (key) => ({
    mode: 'normal',
    original: key.original,
    index: key.index,
    option: key.option,
    fire: key.fire,
    firePressTravel: travel(op.firePressTravel, key.pos),
    fireLiftTravel: travel(op.fireLiftTravel, key.pos),
    ...(lists.has(op.switchType) && { 轴体: keyboard._解码轴体(byte(op.switchType, key.pos)) }),
    ...(hasTravels(key) && travelFields(key.pos)),
    ...optionFields(key),
  });
}
