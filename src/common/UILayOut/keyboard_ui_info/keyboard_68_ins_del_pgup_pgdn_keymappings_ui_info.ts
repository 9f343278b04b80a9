/*
 * Puts Insert, Delete, PageUp and PageDown at the right ends of the upper four rows.
 */
import { keyboardUiInfo } from './expand';
import { arrowShiftRow, arrowSpaceRow, escapeNumberRow, homeRow, qRow } from './rows';

export const keyboard_68_ins_del_pgup_pgdn_keymappings_ui_info = keyboardUiInfo([
  `${escapeNumberRow} Insert`,
  `${qRow} Delete`,
  `${homeRow} PageUp`,
  `${arrowShiftRow} PageDown`,
  arrowSpaceRow,
]);
