/*
 * Puts Delete, PageUp, PageDown and End at the right, over the bottom row arrowSpaceRow.
 */
import { keyboardUiInfo } from './expand';
import { arrowShiftRow, arrowSpaceRow, escapeNumberRow, homeRow, qRow } from './rows';

export const keyboard_68_del_pgup_pgdn_end_keymappings_ui_info = keyboardUiInfo([
  `${escapeNumberRow} Delete`,
  `${qRow} PageUp`,
  `${homeRow} PageDown`,
  `${arrowShiftRow} End`,
  arrowSpaceRow,
]);
