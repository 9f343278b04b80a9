/** The four bytes of a cell, the name of a key or function, or "none". */
export type FactoryAction = readonly [number, number, number, number] | string;

/** What the keys of a keyboard do when it leaves the factory. */
export interface FactoryBoard {
  /** From the function row to the bottom row, with a dot where a column has no key. */
  rows: string[];
  /** What keys do while Fn is held, by the name or the position of the key. The others do nothing then. */
  fn: Record<string, FactoryAction>;
  /** What differs from that in the Mac mode. */
  macFn: Record<string, FactoryAction>;
}
