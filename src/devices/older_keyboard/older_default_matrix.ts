/** Factory layers of keyboards whose model brings none of its own, as cells by firmware position. */

/** Key usages; 0 where there is no key, or a key of its own below. */
const usages = [
  41, 53, 43, 57, 225, 224, 58, 30, 20, 4, 100, 0, 59, 31, 26, 22, 29, 227, 60, 32, 8, 7, 27, 226, 61, 33, 21,
  9, 6, 0, 62, 34, 23, 10, 25, 0, 63, 35, 28, 11, 5, 44, 64, 36, 24, 13, 17, 0, 65, 37, 12, 14, 16, 0, 66, 38,
  18, 15, 54, 230, 67, 39, 19, 51, 55, 0, 68, 45, 47, 52, 56, 228, 69, 46, 48, 50, 229, 80, 76, 42, 49, 40,
  82, 81, 0, 74, 75, 78, 0, 79,
];

/**
 * The entries after the spread win over the list of usages: 65 and 84 are 0 there, while 90 and 91
 * lie behind its end, which is position 89.
 */
const keyCells: Readonly<Record<number, readonly number[]>> = {
  ...Object.fromEntries(usages.map((usage, position) => [position, [0, 0, usage, 0]])),
  65: [10, 1, 0, 0],
  84: [3, 0, 226, 0],
  90: [3, 0, 234, 0],
  91: [3, 0, 233, 0],
};

/**
 * Uses the positions of the key layer, so cell 0 belongs to the key with usage 41. Positions not
 * named here stay empty.
 */
const fnCells: Readonly<Record<number, readonly number[]>> = {
  0: [10, 2, 0, 0],
  6: [3, 0, 112, 0],
  7: [14, 0, 0, 0],
  12: [3, 0, 111, 0],
  13: [14, 0, 1, 0],
  17: [10, 3, 0, 0],
  18: [0, 0, 227, 7],
  19: [14, 0, 2, 0],
  24: [0, 0, 227, 43],
  25: [14, 0, 5, 0],
  30: [0, 0, 227, 55],
  36: [0, 0, 70, 0],
  42: [3, 0, 182, 0],
  48: [3, 0, 205, 0],
  54: [3, 0, 181, 0],
  60: [3, 0, 226, 0],
  66: [3, 0, 234, 0],
  72: [3, 0, 233, 0],
  74: [10, 12, 0, 0],
  77: [13, 3, 1, 0],
  79: [10, 8, 0, 0],
  80: [13, 1, 0, 0],
  81: [13, 5, 1, 0],
  82: [13, 2, 1, 0],
  83: [13, 2, 2, 0],
  84: [19, 3, 0, 0],
  86: [0, 0, 70, 0],
  87: [0, 0, 77, 0],
  89: [13, 3, 2, 0],
};

/**
 * Lays the cells out flat, four bytes for each of 128 positions, with zeros where none is given.
 * The cell of position 9 thus starts at index 36, and a layer has 512 numbers.
 */
const layerOf = (cells: Readonly<Record<number, readonly number[]>>): readonly number[] =>
  Array.from({ length: 128 }, (_, position) => cells[position] ?? [0, 0, 0, 0]).flat();

export const olderDefaultMatrix = layerOf(keyCells);
export const olderDefaultFnMatrix = layerOf(fnCells);
