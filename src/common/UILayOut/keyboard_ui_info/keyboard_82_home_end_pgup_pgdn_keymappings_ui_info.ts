/*
 * Runs a right-hand column through five rows, from Delete in the function row down to PageDown
 * beside the shift row.
 */
import { keyboardUiInfo } from './expand';
import { arrowShiftRow, arrowSpaceRow, functionRow, homeRow, numberRow, qRow } from './rows';

export const keyboard_82_home_end_pgup_pgdn_keymappings_ui_info = keyboardUiInfo([
  `${functionRow} Delete`,
  9,
  `${numberRow} Home`,
  `${qRow} End`,
  `${homeRow} PageUp`,
  `${arrowShiftRow} PageDown`,
  arrowSpaceRow,
]);
