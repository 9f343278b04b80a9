/*
 * Adds a right-hand column of Insert, Delete, PageUp and PageDown to shared rows; the bottom row
 * adds nothing.
 */
import { keyboardUiInfo } from './expand';
import { arrowShiftRow, escapeNumberRow, homeRow, qRow, shortArrowSpaceRow } from './rows';

export const keyboard_67_ins_del_pgup_pgdn_keymappings_ui_info = keyboardUiInfo([
  `${escapeNumberRow} Insert`,
  `${qRow} Delete`,
  `${homeRow} PageUp`,
  `${arrowShiftRow} PageDown`,
  shortArrowSpaceRow,
]);
