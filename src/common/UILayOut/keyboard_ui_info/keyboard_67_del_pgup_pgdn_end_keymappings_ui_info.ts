/*
 * Adds a right-hand column of Delete, PageUp, PageDown and End to shared rows; the bottom row adds
 * nothing.
 */
import { keyboardUiInfo } from './expand';
import { arrowShiftRow, escapeNumberRow, homeRow, qRow, shortArrowSpaceRow } from './rows';

export const keyboard_67_del_pgup_pgdn_end_keymappings_ui_info = keyboardUiInfo([
  `${escapeNumberRow} Delete`,
  `${qRow} PageUp`,
  `${homeRow} PageDown`,
  `${arrowShiftRow} End`,
  shortArrowSpaceRow,
]);
