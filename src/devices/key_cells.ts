import { bytesToUint32, type KeyActionCell } from '../keys';

/** A matrix holds one cell of four bytes for each key position of the firmware. */
export const cellAt = (
  matrix: ArrayLike<number>,
  position: number,
): [type: number, number, number, number] => {
  const start = position * 4;
  const byteAt = (place: number) => matrix[start + place] ?? 0;
  return [byteAt(0), byteAt(1), byteAt(2), byteAt(3)];
};

/** The four bytes of a cell as one number, by which cells are compared and looked up. */
export const codeOfCell = (cell: KeyActionCell): number => bytesToUint32(cell);

/** Numbers equal values 0, 1, 2... in the order in which they come. */
export function createOccurrenceCounter(): (value: number) => number {
  const seen = new Map<number, number>();
  return (value) => {
    const earlier = seen.get(value) ?? 0;
    seen.set(value, earlier + 1);
    return earlier;
  };
}
