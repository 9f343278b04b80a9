/** The two bytes of a number as devices take them, the low one first. */
export const lowHigh = (value: number): number[] => [value & 0xff, (value >> 8) & 0xff];

export const number16 = (bytes: ArrayLike<number>, position: number): number =>
  (bytes[position] ?? 0) + 256 * (bytes[position + 1] ?? 0);
