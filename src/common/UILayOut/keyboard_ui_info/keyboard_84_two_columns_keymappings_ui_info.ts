/*
 * Describes a board with two further columns from x 707, left free beside the home row.
 */
import { keyboardUiInfo } from './expand';
import { homeRow, numberRow, qRow, shiftRow, tightFunctionRow, twoColumnSpaceRow } from './rows';

/**
 * ArrowUp takes the first column.
 */
export const keyboard_84_two_columns_keymappings_ui_info = keyboardUiInfo([
  `${tightFunctionRow} Delete @707 PrintScreen Pause`,
  9,
  `${numberRow} @707 Home PageUp`,
  `${qRow} @707 End PageDown`,
  homeRow,
  `${shiftRow} @707 ArrowUp`,
  twoColumnSpaceRow,
]);
