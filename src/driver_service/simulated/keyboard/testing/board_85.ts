/*
 * Describes a board of 85 keys as plain data for the same reader, with a function row but no
 * number pad. Its Mac entries replace just F3 to F6, so the other Fn actions, that of MetaLeft
 * included, hold in both modes.
 */
import type { FactoryBoard } from './factory_board';

/**
 * Dots stand for columns without a key and must be kept when a row is edited. Two of them put
 * Space in column 6, at 6 * 6 + 5 = 41, and one puts ArrowUp in column 14, at 14 * 6 + 4 = 88.
 */
export const board85: FactoryBoard = {
  rows: [
    'Escape F1 F2 F3 F4 F5 F6 F7 F8 F9 F10 F11 F12 . PrintScreen Pause',
    'Backquote Digit1 Digit2 Digit3 Digit4 Digit5 Digit6 Digit7 Digit8 Digit9 Digit0 Minus Equal Backspace Insert Home',
    'Tab KeyQ KeyW KeyE KeyR KeyT KeyY KeyU KeyI KeyO KeyP BracketLeft BracketRight Backslash Delete End',
    'CapsLock KeyA KeyS KeyD KeyF KeyG KeyH KeyJ KeyK KeyL Semicolon Quote . Enter PageUp PageDown',
    'ShiftLeft . KeyZ KeyX KeyC KeyV KeyB KeyN KeyM Comma Period Slash ShiftRight . ArrowUp',
    'ControlLeft . MetaLeft AltLeft . . Space . . . AltRight Fn ControlRight ArrowLeft ArrowDown ArrowRight',
  ],
  // biome-ignore format: a line for each row of the keyboard
  fn: {
    Escape: [10, 2, 0, 0], F1: 'screen darker', F2: 'screen brighter', F3: [0, 0, 227, 43], F4: [3, 0, 148, 1],
    F5: [3, 0, 33, 2], F6: [0, 227, 225, 22], F7: 'previous track', F8: 'play', F9: 'next track',
    F10: 'mute', F11: 'quieter', F12: 'louder',
    Equal: 'ScrollLock', Insert: 'light effect',
    Delete: [13, 5, 1, 0],
    ArrowUp: 'light brighter',
    MetaLeft: [10, 3, 0, 0], ArrowLeft: [13, 3, 1, 0], ArrowDown: 'light darker', ArrowRight: [13, 3, 2, 0],
  },
  macFn: { F3: [3, 0, 159, 2], F4: [3, 0, 160, 2], F5: [10, 23, 0, 0], F6: [0, 231, 225, 33] },
};
