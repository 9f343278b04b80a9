/** One drawn key, or one position of a rotary knob. Measures are page pixels from the board's top left. */
export interface KeyboardUiKey {
  x: number;
  y: number;
  width: number;
  height: number;
  type: 'key' | 'knob';
  /** The cap's label, one text per line. It belongs to the board and does not follow the language. */
  displayText: string[];
}

/** A board as it is drawn; `layout` goes by key id, in reading order. Shared by everybody: never change it. */
export interface KeyboardUiInfo {
  width: number;
  height: number;
  layout: Record<string, KeyboardUiKey>;
}
