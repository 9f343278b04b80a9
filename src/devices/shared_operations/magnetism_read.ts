/*
 * Reads the magnetic settings as lists that hold one value for each key position, and joins them
 * into one record per key. The mode list comes first, because the modes found in it decide which
 * keys get a record and which further lists are worth asking for. A position is the common index
 * into the lists and the factory matrix, so it travels with each key as pos even after other keys
 * are dropped. One list that fails makes the whole read undefined.
 */
import { CheckSumType, type ExpectedAnswer } from '../../driver_link';
import { cellAt, codeOfCell, createOccurrenceCounter } from '../key_cells';
import { number16 } from '../little_endian';
import type { KeyIdentity, MagnetismMode } from '../types';
import { positionCount } from './key_positions';
import { type KeyMode, type MagneticKeyboard, modeOfCode, magnetismOp as op } from './magnetism_values';
import { packet, readPages } from './packets';

/** Three device functions that stand among the keys and have no magnetic mode. */
const keysWithoutMode: ReadonlySet<number> = new Set(
  [1, 2, 3].map((number) => codeOfCell([19, 3, number, 0])),
);

/**
 * Reads one value of every position. A list that misses a page also ends a running calibration: the
 * keyboard does not keep up.
 */
async function readList(
  keyboard: MagneticKeyboard,
  operation: number,
  pageCount: number,
  { delay, ...expected }: ExpectedAnswer & { delay?: number } = { doubtsZeros: true },
): Promise<Uint8Array | undefined> {
  // The default options are replaced whole, not merged: a caller that passes only a delay leaves
  // expected empty, so zeros are then not doubted.
  const list = await readPages(pageCount, (page) =>
    keyboard.commonMsg(
      packet([keyboard.FEA_CMD_GET_MULTI_MAGNETISM, operation, 1, page], 8),
      CheckSumType.Bit7,
      delay,
      delay,
      expected,
    ),
  );
  if (!list) keyboard._callbackJiaoZhunXinXiMark = false;
  return list;
}

/** Magnetic records name a key by the bytes of its factory cell alone, without the mouse table. */
function identifyKeys({
  defaultMatrix,
}: Pick<MagneticKeyboard, 'defaultMatrix'>): (KeyIdentity & { cell: number })[] {
  // The counter has to see every position in matrix order. Leaving out cells here, rather than
  // after counting, could shift the index of later equal cells.
  const countEqualCells = createOccurrenceCounter();
  return Array.from({ length: defaultMatrix.length / 4 }, (_, position) => {
    const [type, b1, b2, b3] = cellAt(defaultMatrix, position);
    const cell = codeOfCell([type, b1, b2, b3]);
    // A plain key goes by its third byte alone: [0, 0, 4, 0] gives original 4, while [0, 1, 4, 0]
    // keeps the code of the whole cell. Counting uses the cell in both cases.
    const isPlainKey = type === 0 && b1 === 0 && b3 === 0;
    return { cell, original: isPlainKey ? b2 : cell, index: countEqualCells(cell) };
  });
}

export function decodeMagnetismKeyModes(keyboard: MagneticKeyboard, modeCodes: ArrayLike<number>): KeyMode[] {
  // Dropped positions leave no gap in the result, so pos, not the place in the array, is what
  // finds a key's values later. Code 0x82 gives dks with fire; code 1 belongs to no option and
  // drops the key.
  return identifyKeys(keyboard).flatMap(({ cell, original, index }, pos) => {
    const mode = modeOfCode(modeCodes[pos]);
    return mode && !keysWithoutMode.has(cell) ? [{ original, index, pos, ...mode }] : [];
  });
}

export async function readCalibrationTravels(keyboard: MagneticKeyboard): Promise<number[] | undefined> {
  // Four pages make 256 bytes, two for each position. The numbers are returned raw, without
  // toMillimetres.
  const travels = await readList(keyboard, op.calibration, 4, { delay: 1 });
  return travels && Array.from({ length: positionCount }, (_, position) => number16(travels, position * 2));
}

type ValueLists = ReadonlyMap<number, Uint8Array>;

export async function getMultiMagnetismInfo(
  keyboard: MagneticKeyboard,
): Promise<MagnetismMode[] | undefined> {
  const modeCodes = await readList(keyboard, op.mode, 2);
  if (!modeCodes) return undefined;
  // This calls the keyboard's own method instead of the function above, so a keyboard that decodes
  // modes differently is respected.
  const keys = keyboard._decodeMagnetismKeyModes(modeCodes);
  const lists = await readValueLists(keyboard, keys);
  return lists && keys.map(recordsFrom(keyboard, lists));
}

/** The values that the modes of the keys have a use for, by their operation. */
async function readValueLists(
  keyboard: MagneticKeyboard,
  keys: readonly KeyMode[],
): Promise<ValueLists | undefined> {
  const has = (option: MagnetismMode['option']) => keys.some((key) => key.option === option);
  const hasFire = keys.some(({ fire }) => fire);
  // With one byte per distance a list takes 2 pages, or 128 bytes; with two bytes it takes 4
  // pages, or 256.
  const distancePages = 2 * keyboard.bytesPerDistance;
  const wantedLists: [operation: number, pageCount: number, isWanted: boolean][] = [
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
    [op.topDeadZone, 2, keyboard.get支持顶部死区()],
  ];
  const lists = new Map<number, Uint8Array>();
  // Lists are asked for one after another. A failed one gives up everything, because a list absent
  // from the map is later read as zeros and would pass for real settings.
  for (const [operation, pageCount, isWanted] of wantedLists) {
    if (!isWanted) continue;
    const list = await readList(keyboard, operation, pageCount);
    if (!list) return undefined;
    lists.set(operation, list);
  }
  return lists;
}

/** Makes the record of a key, with the fields that its option has. */
function recordsFrom(keyboard: MagneticKeyboard, lists: ValueLists): (key: KeyMode) => MagnetismMode {
  // A list that no key needs counts as zeros.
  const byte = (operation: number, place: number) => lists.get(operation)?.[place] ?? 0;
  // Two-byte distances lie low byte first: bytes 44 and 1 give 44 + 256 = 300.
  const rawDistance = (operation: number, pos: number) =>
    keyboard.bytesPerDistance === 2
      ? byte(operation, pos * 2) + 256 * byte(operation, pos * 2 + 1)
      : byte(operation, pos);
  const travel = (operation: number, pos: number) =>
    keyboard.toMillimetres(operation, rawDistance(operation, pos));

  // The top dead zone is read as a single byte even where other distances take two, which matches
  // how it is written. Its field is left out when the list was not fetched.
  const travelFields = (pos: number): Partial<MagnetismMode> => ({
    travel: travel(op.travel, pos),
    liftTravel: travel(op.liftTravel, pos),
    deadZoneTravel: travel(op.deadZone, pos),
    ...(lists.has(op.topDeadZone) && {
      topDeadZoneTravel: keyboard.toMillimetres(op.topDeadZone, byte(op.topDeadZone, pos)),
    }),
  });
  // Partner bytes count positions of the full matrix, so they must index this list and not the
  // filtered keys.
  const allKeys = identifyKeys(keyboard);
  const partnerFields = (pos: number): Partial<MagnetismMode> => {
    // A byte beyond the end of the matrix finds no partner and gives original 0 and index 0.
    const partner = allKeys[byte(op.snapPartner, pos)];
    return { bindKeyOriginal: partner?.original ?? 0, bindKeyIndex: partner?.index ?? 0 };
  };
  // The trigger table holds all positions of stage 0, then all of stage 1, and so on, so the four
  // modes of one key lie positionCount bytes apart.
  const optionFields = ({ option, pos }: KeyMode): Partial<MagnetismMode> => {
    switch (option) {
      case 'snap':
        return partnerFields(pos);
      case 'dks':
        return {
          dynamicTravel: travel(op.dynamicTravel, pos),
          triggerModes: [0, 1, 2, 3].map((stage) => byte(op.triggerTable, stage * positionCount + pos)),
        };
      case 'mt':
        // The byte counts steps of 10 ms, so 20 becomes 200.
        return { mt_time: byte(op.holdTime, pos) * 10 };
      default:
        return {};
    }
  };
  /** Those of an advanced key rest. Zeros mean that it never had any. */
  const hasTravels = ({ option, pos }: KeyMode) =>
    option === 'normal' || option === 'snap' || rawDistance(op.travel, pos) > 0;

  // When no key has fire, its two lists were never fetched and both fire distances are converted
  // from raw 0.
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
