/** Key usages by firmware position; 0 where there is no key, or a key of its own below. */
const usages = [
  41, 53, 43, 57, 225, 224, 30, 20, 4, 0, 58, 31, 26, 22, 29, 227, 59, 32, 8, 7, 27, 226, 60, 33, 21, 9, 6,
  61, 34, 23, 10, 25, 62, 35, 28, 11, 5, 44, 63, 36, 24, 13, 17, 64, 37, 12, 14, 16, 0, 0, 0, 0, 0, 0, 0, 0,
  0, 0, 0, 0, 0, 0, 0, 0, 65, 38, 18, 15, 54, 0, 66, 39, 19, 51, 55, 0, 67, 45, 47, 52, 56, 228, 68, 46, 48,
  0, 229, 80, 69, 42, 49, 40, 82, 81, 73, 76, 75, 78, 0, 79, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
  0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
];

const specialCells: Readonly<Record<number, readonly number[]>> = {
  75: [10, 1, 0, 0], // Fn
  100: [3, 0, 226, 0], // mute
  101: [3, 0, 233, 0], // volume up
  102: [3, 0, 234, 0], // volume down
};

/** Factory key layer of keyboards whose model brings none of its own: 128 cells of four bytes. */
export const mainDefaultMatrix: readonly number[] = usages.flatMap(
  (usage, position) => specialCells[position] ?? [0, 0, usage, 0],
);
