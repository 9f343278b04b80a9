/*
 * Ends the function row with two keys, Delete and Insert, and the next four rows with one each.
 */
import { keyboardUiInfo } from './expand';
import { arrowShiftRow, arrowSpaceRow, homeRow, numberRow, qRow, tightFunctionRow } from './rows';

export const keyboard_83_home_pgup_pgdn_end_keymappings_ui_info = keyboardUiInfo([
  `${tightFunctionRow} Delete Insert`,
  9,
  `${numberRow} Home`,
  `${qRow} PageUp`,
  `${homeRow} PageDown`,
  `${arrowShiftRow} End`,
  arrowSpaceRow,
]);
