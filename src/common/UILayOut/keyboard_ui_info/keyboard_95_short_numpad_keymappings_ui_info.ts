/*
 * Describes a board whose reduced number pad directly follows a column of further keys.
 */
import { keyboardUiInfo } from './expand';
import { arrowShiftRow, arrowSpaceRow, escapeNumberRow, homeRow, qRow } from './rows';

/**
 * The height 86 covers two rows, 40 + 6 + 40, so the row below omits that place.
 */
export const keyboard_95_short_numpad_keymappings_ui_info = keyboardUiInfo([
  '@78 F1 F2 F3 F4 @293 F5 F6 F7 F8 @507 F9 F10 F11 F12 Open_website PrintScreen',
  9,
  `${escapeNumberRow} LED_Mode NumpadDivide NumpadMultiply NumpadSubtract`,
  `${qRow} Insert Numpad8 Numpad9 NumpadAdd:40x86`,
  `${homeRow} PageUp Numpad5 Numpad6`,
  `${arrowShiftRow} PageDown Numpad2 Numpad3 NumpadEnter:40x86`,
  `${arrowSpaceRow} Numpad0 NumpadDecimal`,
]);
