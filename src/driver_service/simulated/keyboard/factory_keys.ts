import { CELL, POSITIONS } from './protocol';

type Cell = readonly [number, number, number, number];

/** Keyboard usages of the plain keys. */
const usages: Record<string, number> = {
  ...numbered(4, 'KeyA KeyB KeyC KeyD KeyE KeyF KeyG KeyH KeyI KeyJ KeyK KeyL KeyM KeyN KeyO KeyP KeyQ'),
  ...numbered(21, 'KeyR KeyS KeyT KeyU KeyV KeyW KeyX KeyY KeyZ'),
  ...numbered(30, 'Digit1 Digit2 Digit3 Digit4 Digit5 Digit6 Digit7 Digit8 Digit9 Digit0'),
  ...numbered(40, 'Enter Escape Backspace Tab Space Minus Equal BracketLeft BracketRight Backslash'),
  ...numbered(51, 'Semicolon Quote Backquote Comma Period Slash CapsLock'),
  ...numbered(58, 'F1 F2 F3 F4 F5 F6 F7 F8 F9 F10 F11 F12'),
  ...numbered(70, 'PrintScreen ScrollLock Pause Insert Home PageUp Delete End PageDown'),
  ...numbered(79, 'ArrowRight ArrowLeft ArrowDown ArrowUp'),
  ...numbered(224, 'ControlLeft ShiftLeft AltLeft MetaLeft ControlRight ShiftRight AltRight'),
};

function numbered(first: number, names: string): Record<string, number> {
  return Object.fromEntries(names.split(' ').map((name, at) => [name, first + at]));
}

/** The 85 keys as the firmware counts them: down each column, six positions a column. */
const columns = [
  ['Escape', 'Backquote', 'Tab', 'CapsLock', 'ShiftLeft', 'ControlLeft'],
  ['F1', 'Digit1', 'KeyQ', 'KeyA', '', ''],
  ['F2', 'Digit2', 'KeyW', 'KeyS', 'KeyZ', 'MetaLeft'],
  ['F3', 'Digit3', 'KeyE', 'KeyD', 'KeyX', 'AltLeft'],
  ['F4', 'Digit4', 'KeyR', 'KeyF', 'KeyC', ''],
  ['F5', 'Digit5', 'KeyT', 'KeyG', 'KeyV', ''],
  ['F6', 'Digit6', 'KeyY', 'KeyH', 'KeyB', 'Space'],
  ['F7', 'Digit7', 'KeyU', 'KeyJ', 'KeyN', ''],
  ['F8', 'Digit8', 'KeyI', 'KeyK', 'KeyM', ''],
  ['F9', 'Digit9', 'KeyO', 'KeyL', 'Comma', ''],
  ['F10', 'Digit0', 'KeyP', 'Semicolon', 'Period', 'AltRight'],
  ['F11', 'Minus', 'BracketLeft', 'Quote', 'Slash', 'Fn'],
  ['F12', 'Equal', 'BracketRight', '', 'ShiftRight', 'ControlRight'],
  ['', 'Backspace', 'Backslash', 'Enter', '', 'ArrowLeft'],
  ['PrintScreen', 'Insert', 'Delete', 'PageUp', 'ArrowUp', 'ArrowDown'],
  ['Pause', 'Home', 'End', 'PageDown', '', 'ArrowRight'],
];

/** What the keys do while Fn is held and the keyboard is in its Windows mode. */
const windowsFn: Record<string, Cell> = {
  Escape: [10, 2, 0, 0],
  F1: [3, 0, 112, 0], // screen darker
  F2: [3, 0, 111, 0], // screen brighter
  F3: [0, 0, 227, 43], // Windows + Tab
  F4: [3, 0, 148, 1], // file manager
  F5: [3, 0, 33, 2], // search
  F6: [0, 227, 225, 22], // Windows + Shift + S
  F7: [3, 0, 182, 0], // previous track
  F8: [3, 0, 205, 0], // play and pause
  F9: [3, 0, 181, 0], // next track
  F10: [3, 0, 226, 0], // mute
  F11: [3, 0, 234, 0], // quieter
  F12: [3, 0, 233, 0], // louder
  Equal: [0, 0, 71, 0], // scroll lock
  MetaLeft: [10, 3, 0, 0],
  Insert: [13, 1, 0, 0],
  Delete: [13, 5, 1, 0],
  ArrowUp: [13, 2, 1, 0],
  ArrowDown: [13, 2, 2, 0],
  ArrowLeft: [13, 3, 1, 0],
  ArrowRight: [13, 3, 2, 0],
};

const macFn: Record<string, Cell> = {
  ...windowsFn,
  F3: [3, 0, 159, 2],
  F4: [3, 0, 160, 2],
  F5: [10, 23, 0, 0],
  F6: [0, 231, 225, 33], // Command + Shift + 4
};

/** The name of the key at each position, empty where there is none. */
export const keyNames: readonly string[] = Array.from(
  { length: POSITIONS },
  (_, position) => columns.flat()[position] ?? '',
);

export const factoryKeyLayer = layer((name) => (name === 'Fn' ? [10, 1, 0, 0] : [0, 0, usages[name]!, 0]));
export const factoryWindowsFnLayer = layer((name) => windowsFn[name]);
export const factoryMacFnLayer = layer((name) => macFn[name]);

function layer(cellOf: (name: string) => Cell | undefined): Uint8Array {
  const bytes = new Uint8Array(POSITIONS * CELL);
  keyNames.forEach((name, position) => {
    if (name) bytes.set(cellOf(name) ?? [0, 0, 0, 0], position * CELL);
  });
  return bytes;
}
