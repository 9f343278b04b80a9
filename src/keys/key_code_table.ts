export interface KeyCodeEntry {
  /** The program's own label of the key; texts of key combinations are made of these. */
  value: string;
  scanCode?: number;
  /** Signed 32-bit code exchanged with devices. */
  hidCode: number;
  /** Windows virtual-key number of a keyboard event. */
  keyCode?: number;
  /** The key id used everywhere in the program. */
  htmlCode: string;
}

export const keyCodeTable: readonly KeyCodeEntry[] = [];
