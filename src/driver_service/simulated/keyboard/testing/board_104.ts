/*
 * Describes a board of 104 keys as plain data: the names of the keys row by row, and what they do
 * together with Fn. The reader in keys_of.ts turns it into bytes, so the column of a name within
 * its row matters as much as the name. The Mac entries are laid over the Fn entries, and a key
 * missing there keeps its Fn action.
 */
import type { FactoryBoard } from './factory_board';

/**
 * Positions count down the columns, six to each, so Delete in column 14 of row 2 is 14 * 6 + 2 =
 * 86. The dots keep later names in their columns. The numeric entries are such positions: 78 is
 * the dot in column 13 of the first row, and 102 is column 17, just past its end.
 */
export const board104: FactoryBoard = {
  rows: [
    'Escape F1 F2 F3 F4 F5 F6 F7 F8 F9 F10 F11 F12 . PrintScreen ScrollLock Pause',
    'Backquote Digit1 Digit2 Digit3 Digit4 Digit5 Digit6 Digit7 Digit8 Digit9 Digit0 Minus Equal Backspace Insert Home PageUp NumLock NumpadDivide NumpadMultiply NumpadSubtract',
    'Tab KeyQ KeyW KeyE KeyR KeyT KeyY KeyU KeyI KeyO KeyP BracketLeft BracketRight Backslash Delete End PageDown Numpad7 Numpad8 Numpad9 NumpadAdd',
    'CapsLock KeyA KeyS KeyD KeyF KeyG KeyH KeyJ KeyK KeyL Semicolon Quote . Enter . . . Numpad4 Numpad5 Numpad6',
    'ShiftLeft . KeyZ KeyX KeyC KeyV KeyB KeyN KeyM Comma Period Slash . ShiftRight ArrowUp . . Numpad1 Numpad2 Numpad3 NumpadEnter',
    'ControlLeft MetaLeft AltLeft . . . Space . . AltRight Fn ContextMenu ControlRight ArrowLeft ArrowDown ArrowRight . Numpad0 . NumpadDecimal',
  ],
  // biome-ignore format: a line for each row of the keyboard
  fn: {
    Escape: [10, 2, 0, 0], F1: 'screen darker', F2: 'screen brighter', F3: [3, 0, 146, 1], F4: [3, 0, 35, 2],
    F5: [3, 0, 131, 1], F6: 'previous track', F7: 'next track', F8: 'play', F9: [3, 0, 183, 0],
    F10: 'mute', F11: 'quieter', F12: 'louder',
    PageUp: 'light effect',
    Delete: 'power save', PageDown: [13, 5, 1, 0],
    KeyA: [10, 5, 0, 0], KeyS: [10, 5, 1, 0],
    ArrowUp: 'light brighter',
    MetaLeft: [10, 3, 0, 0], ArrowLeft: [13, 3, 1, 0], ArrowDown: 'light darker', ArrowRight: [13, 3, 2, 0],
    // Left over from a wider board: there is no key in these positions.
    78: [13, 5, 1, 0], 102: 'Pause',
  },
  // biome-ignore format: a line for each row of the keyboard
  macFn: {
    F3: [0, 0, 224, 82], F4: [18, 0, 227, 44], F5: [0, 0, 224, 81], F6: [0, 0, 227, 44], F7: 'previous track', F9: 'next track',
    MetaLeft: 'none',
  },
};
