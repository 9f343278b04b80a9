/*
 * Turns a hand-typed board into key names by position and three layers of cells: the plain keys,
 * Fn, and Fn in the Mac mode. The rows are first spread over the positions, and those names then
 * tell where each action's cell goes. An action is either four ready bytes or a name that is
 * looked up in the tables of functions and usages.
 */
import { CELL, POSITIONS } from '../../protocol';
import type { FactoryKeys } from '../factory_keys';
import type { FactoryAction, FactoryBoard } from './factory_board';

type Cell = readonly [number, number, number, number];

const ROWS = 6;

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
  ...numbered(83, 'NumLock NumpadDivide NumpadMultiply NumpadSubtract NumpadAdd NumpadEnter'),
  ...numbered(89, 'Numpad1 Numpad2 Numpad3 Numpad4 Numpad5 Numpad6 Numpad7 Numpad8 Numpad9 Numpad0'),
  ...numbered(99, 'NumpadDecimal'),
  ...numbered(101, 'ContextMenu'),
  ...numbered(224, 'ControlLeft ShiftLeft AltLeft MetaLeft ControlRight ShiftRight AltRight'),
};

/**
 * These names are looked up before the usages. That is how the plain layer gets a cell of its own
 * for Fn, which has no usage.
 */
const functions: Record<string, Cell> = {
  none: [0, 0, 0, 0],
  Fn: [10, 1, 0, 0],
  'power save': [10, 12, 0, 0],
  assistant: [10, 24, 0, 0],
  'screen brighter': [3, 0, 111, 0],
  'screen darker': [3, 0, 112, 0],
  'next track': [3, 0, 181, 0],
  'previous track': [3, 0, 182, 0],
  play: [3, 0, 205, 0],
  mute: [3, 0, 226, 0],
  louder: [3, 0, 233, 0],
  quieter: [3, 0, 234, 0],
  'light effect': [13, 1, 0, 0],
  'light brighter': [13, 2, 1, 0],
  'light darker': [13, 2, 2, 0],
};

function numbered(first: number, names: string): Record<string, number> {
  // Numbers the names upwards from the first, so 4 with "KeyA KeyB" gives KeyA 4 and KeyB 5. A
  // name put in the middle would shift all that follow it.
  return Object.fromEntries(names.split(' ').map((name, at) => [name, first + at]));
}

/** The cells of a board that was typed by hand, to check the board files and their reader against. */
export function keysOf({ rows, fn, macFn }: FactoryBoard): FactoryKeys {
  const names = namesByPosition(rows);
  const layer = (actions: Record<string, FactoryAction>) => {
    // Starts as zeros, so a position without an action equals "none".
    const bytes = new Uint8Array(POSITIONS * CELL);
    for (const [key, action] of Object.entries(actions)) {
      // A key that is no name on this board is read as a position, such as "78". A misspelt name
      // would become NaN, which set takes as offset 0, so the first cell would be overwritten.
      const position = names.includes(key) ? names.indexOf(key) : Number(key);
      bytes.set(cellOf(action), position * CELL);
    }
    return bytes;
  };
  // Empty positions are dropped here, since the plain layer looks up each name as its own action.
  const keys = names.filter((name) => name !== '');
  return {
    names,
    keyLayer: layer(Object.fromEntries(keys.map((name) => [name, name]))),
    windowsFnLayer: layer(fn),
    macFnLayer: layer({ ...fn, ...macFn }),
  };
}

/** The firmware counts down each column. */
function namesByPosition(rows: string[]): string[] {
  const names = new Array<string>(POSITIONS).fill('');
  rows.forEach((row, rowNumber) => {
    row.split(' ').forEach((name, column) => {
      // KeyQ in column 1 of row 2 lands at 1 * 6 + 2 = 8. A dot leaves the empty string that the
      // array was filled with.
      if (name !== '.') names[column * ROWS + rowNumber] = name;
    });
  });
  return names;
}

function cellOf(action: FactoryAction): Cell {
  if (typeof action !== 'string') return action as Cell;
  // A plain key has its usage in the third byte: KeyQ is the 17th name from 4 on, which gives [0,
  // 0, 20, 0].
  return functions[action] ?? [0, 0, usages[action]!, 0];
}
