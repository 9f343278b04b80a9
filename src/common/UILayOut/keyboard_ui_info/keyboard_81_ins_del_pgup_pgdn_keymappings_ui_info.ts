/*
 * Runs a right-hand column from Insert in the function row to PageDown; the last two rows add
 * nothing.
 */
import { keyboardUiInfo } from './expand';
import { arrowShiftRow, arrowSpaceRow, functionRow, homeRow, numberRow, qRow } from './rows';

export const keyboard_81_ins_del_pgup_pgdn_keymappings_ui_info = keyboardUiInfo([
  `${functionRow} Insert`,
  9,
  `${numberRow} Delete`,
  `${qRow} PageUp`,
  `${homeRow} PageDown`,
  arrowShiftRow,
  arrowSpaceRow,
]);
