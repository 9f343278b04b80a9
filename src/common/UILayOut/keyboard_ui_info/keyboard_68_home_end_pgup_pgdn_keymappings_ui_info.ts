/*
 * Puts Home, End, PageUp and PageDown at the right ends of the upper four rows.
 */
import { keyboardUiInfo } from './expand';
import { arrowShiftRow, arrowSpaceRow, escapeNumberRow, homeRow, qRow } from './rows';

export const keyboard_68_home_end_pgup_pgdn_keymappings_ui_info = keyboardUiInfo([
  `${escapeNumberRow} Home`,
  `${qRow} End`,
  `${homeRow} PageUp`,
  `${arrowShiftRow} PageDown`,
  arrowSpaceRow,
]);
