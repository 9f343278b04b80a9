/*
 * Describes a board with two further columns from x 707, filled beside the home row too, with
 * ArrowUp in the first.
 */
import { keyboardUiInfo } from './expand';
import { functionRow, homeRow, numberRow, qRow, shiftRow, twoColumnSpaceRow } from './rows';

export const keyboard_85_two_columns_keymappings_ui_info = keyboardUiInfo([
  `${functionRow} @707 PrintScreen Pause`,
  9,
  `${numberRow} @707 Insert Home`,
  `${qRow} @707 Delete End`,
  `${homeRow} @707 PageUp PageDown`,
  `${shiftRow} @707 ArrowUp`,
  twoColumnSpaceRow,
]);
