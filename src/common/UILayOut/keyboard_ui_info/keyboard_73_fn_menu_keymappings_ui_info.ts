/*
 * Sets a row of F1 to F12, starting at x 78 without Escape, above five shared rows.
 */
import { keyboardUiInfo } from './expand';
import { escapeNumberRow, homeRow, qRow, shiftRow, wideSpaceRow } from './rows';

export const keyboard_73_fn_menu_keymappings_ui_info = keyboardUiInfo([
  '@78 F1 F2 F3 F4 @293 F5 F6 F7 F8 @507 F9 F10 F11 F12',
  9,
  escapeNumberRow,
  qRow,
  homeRow,
  shiftRow,
  wideSpaceRow,
]);
