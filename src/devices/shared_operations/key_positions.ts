import { KeyActionCodec } from '../key_action_codec';
import type { KeyIdentity } from '../types';

export const positionCount = 128;

export interface HasKeyPositions {
  findIndexInDefaultMatrix(hidCode: number, index?: number): number | undefined;
}

/**
 * The firmware position of a key, found by its factory cell: keyboards differ in the order of their keys.
 * Code 0 finds the empty positions.
 */
export function findIndexInDefaultMatrix(
  defaultMatrix: ArrayLike<number>,
  hidCode: number,
  index: number,
): number | undefined {
  const wanted = KeyActionCodec.hidToMatrix(hidCode);
  if (wanted.length !== 4) return undefined;
  let equalCells = 0;
  for (let position = 0; position * 4 < defaultMatrix.length; position++) {
    const start = position * 4;
    const isEqual = wanted.every((byte, i) => defaultMatrix[start + i] === byte);
    if (isEqual && equalCells++ === index) return position;
  }
  return undefined;
}

/** Tells the pages, of so many positions each, on which these keys stand. */
export function pagesWith(
  keyboard: HasKeyPositions,
  keys: readonly KeyIdentity[],
  positionsOfPage: number,
): (page: number) => boolean {
  const pages = new Set(
    keys.map(({ original, index }) => {
      return Math.floor((keyboard.findIndexInDefaultMatrix(original, index) ?? -1) / positionsOfPage);
    }),
  );
  return (page) => pages.has(page);
}

/**
 * Tells the pages, of so many positions each, on which the board has keys. What a keyboard tells of other positions is
 * nothing to anybody.
 */
export const pagesOfBoard =
  (defaultMatrix: ArrayLike<number>, positionsOfPage: number) =>
  (page: number): boolean =>
    Array.from({ length: positionsOfPage * 4 }, (_, byte) => page * positionsOfPage * 4 + byte).some(
      (place) => defaultMatrix[place],
    );

/** As `findIndexInDefaultMatrix`, for commands that carry the position in one byte. */
export function findWritablePosition(
  keyboard: HasKeyPositions,
  { original, index }: KeyIdentity,
): number | undefined {
  const position = keyboard.findIndexInDefaultMatrix(original, index);
  return position !== undefined && position < positionCount ? position : undefined;
}
