/*
 * Puts Home, Delete, PageUp and PageDown at the right ends of the upper four rows.
 */
import { keyboardUiInfo } from './expand';
import { arrowShiftRow, arrowSpaceRow, escapeNumberRow, homeRow, qRow } from './rows';

export const keyboard_68_home_del_pgup_pgdn_keymappings_ui_info = keyboardUiInfo([
  `${escapeNumberRow} Home`,
  `${qRow} Delete`,
  `${homeRow} PageUp`,
  `${arrowShiftRow} PageDown`,
  arrowSpaceRow,
]);
