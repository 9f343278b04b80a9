/*
 * Sets F1 to F12 above shared rows, and spells out the keys right of the space bar, ending with
 * ControlRight.
 */
import { keyboardUiInfo } from './expand';
import { escapeNumberRow, homeRow, qRow, shiftRow, spaceRow } from './rows';

export const keyboard_73_menu_fn_keymappings_ui_info = keyboardUiInfo([
  '@78 F1 F2 F3 F4 @293 F5 F6 F7 F8 @507 F9 F10 F11 F12',
  9,
  escapeNumberRow,
  qRow,
  homeRow,
  shiftRow,
  `${spaceRow} AltRight:52 ContextMenu:51 Fn:52 ControlRight:51`,
]);
