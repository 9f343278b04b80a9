/*
 * Describes a board with ControlLeft where others have CapsLock, and Backspace at the end of the
 * Tab row.
 */
import { keyboardUiInfo } from './expand';
import { shiftKeys } from './rows';

/**
 * The first three rows all end at x 685.
 */
export const keyboard_60_no_caps_keymappings_ui_info = keyboardUiInfo([
  'Escape Digit1 Digit2 Digit3 Digit4 Digit5 Digit6 Digit7 Digit8 Digit9 Digit0 Minus Equal Backslash Backquote',
  'Tab:66 KeyQ KeyW KeyE KeyR KeyT KeyY KeyU KeyI KeyO KeyP BracketLeft BracketRight Backspace:60',
  'ControlLeft:72 KeyA KeyS KeyD KeyF KeyG KeyH KeyJ KeyK KeyL Semicolon Quote Enter:100',
  `${shiftKeys} ShiftRight:79 Fn`,
  '@73 AltLeft MetaLeft:52 Space:325 MetaRight:52 AltRight',
]);
