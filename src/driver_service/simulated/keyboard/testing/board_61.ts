/*
 * Describes a board of 61 keys as plain data, with Fn actions that stand in for the function row
 * and the navigation keys it lacks. It is read by column and row like the other boards, and the
 * Mac entries replace Fn entries key by key.
 */
import type { FactoryBoard } from './factory_board';

/**
 * The empty first row keeps the numbering of the others: Escape is in row 1 and so at position 1,
 * and Digit1 at 1 * 6 + 1 = 7. In the Mac entries "none" is needed to clear an Fn action, since
 * leaving KeyT out would keep PrintScreen. Digit5 is left out and stays F5.
 */
export const board61: FactoryBoard = {
  rows: [
    '',
    'Escape Digit1 Digit2 Digit3 Digit4 Digit5 Digit6 Digit7 Digit8 Digit9 Digit0 Minus Equal Backspace',
    'Tab KeyQ KeyW KeyE KeyR KeyT KeyY KeyU KeyI KeyO KeyP BracketLeft BracketRight Backslash',
    'CapsLock KeyA KeyS KeyD KeyF KeyG KeyH KeyJ KeyK KeyL Semicolon Quote . Enter',
    'ShiftLeft . KeyZ KeyX KeyC KeyV KeyB KeyN KeyM Comma Period Slash ShiftRight',
    'ControlLeft MetaLeft AltLeft . . . Space . . . AltRight Fn ContextMenu ControlRight',
  ],
  // biome-ignore format: a line for each row of the keyboard
  fn: {
    Escape: 'Backquote', Digit1: 'F1', Digit2: 'F2', Digit3: 'F3', Digit4: 'F4', Digit5: 'F5', Digit6: 'F6',
    Digit7: 'F7', Digit8: 'F8', Digit9: 'F9', Digit0: 'F10', Minus: 'F11', Equal: 'F12', Backspace: 'Delete',
    KeyT: 'PrintScreen', KeyY: 'ScrollLock', KeyU: 'Pause', KeyI: 'assistant',
    BracketLeft: 'light darker', BracketRight: 'light brighter', Backslash: 'light effect',
    KeyF: 'Insert', KeyG: 'Home', KeyH: 'PageUp', Semicolon: [13, 3, 1, 0], Quote: [13, 3, 2, 0], Enter: 'power save',
    KeyZ: [10, 5, 0, 0], KeyX: [10, 5, 1, 0], KeyN: 'End', KeyM: 'PageDown', Comma: [13, 5, 1, 0], Period: [13, 5, 0, 0],
    ControlLeft: [10, 25, 0, 0], MetaLeft: [10, 3, 0, 0], Space: [10, 2, 0, 0],
  },
  // biome-ignore format: a line for each row of the keyboard
  macFn: {
    Digit1: 'screen darker', Digit2: 'screen brighter', Digit3: [3, 0, 159, 2], Digit4: [3, 0, 160, 2],
    Digit7: 'previous track', Digit8: 'play', Digit9: 'next track', Digit0: 'mute', Minus: 'quieter', Equal: 'louder',
    KeyT: 'none', KeyY: 'none', KeyU: 'none',
    KeyF: 'none', KeyG: 'none', KeyH: 'none',
    KeyN: 'none', KeyM: 'none',
    MetaLeft: 'none',
  },
};
