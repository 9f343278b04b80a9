/*
 * Stacks shared rows, but spells out the keys right of the space bar, ending with Fn.
 */
import { keyboardUiInfo } from './expand';
import { escapeNumberRow, homeRow, qRow, shiftRow, spaceRow } from './rows';

export const keyboard_61_menu_fn_keymappings_ui_info = keyboardUiInfo([
  escapeNumberRow,
  qRow,
  homeRow,
  shiftRow,
  `${spaceRow} AltRight:52 ContextMenu:51 ControlRight:52 Fn:51`,
]);
