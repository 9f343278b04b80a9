/*
 * Adds two keys to the first row, Backquote and LED_Mode, and one to the next three.
 */
import { keyboardUiInfo } from './expand';
import { arrowShiftRow, arrowSpaceRow, escapeNumberRow, homeRow, qRow } from './rows';

export const keyboard_69_grave_led_keymappings_ui_info = keyboardUiInfo([
  `${escapeNumberRow} Backquote LED_Mode`,
  `${qRow} Delete`,
  `${homeRow} PageUp`,
  `${arrowShiftRow} PageDown`,
  arrowSpaceRow,
]);
