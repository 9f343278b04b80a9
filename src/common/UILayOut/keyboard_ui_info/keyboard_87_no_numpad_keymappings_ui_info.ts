/*
 * Describes a board with three further columns from x 707 and no number pad.
 */
import { keyboardUiInfo } from './expand';
import { functionRow, homeRow, numberRow, qRow, shiftRow, wideSpaceRow } from './rows';

/**
 * ArrowUp at 753 stands above ArrowDown.
 */
export const keyboard_87_no_numpad_keymappings_ui_info = keyboardUiInfo([
  `${functionRow} @707 PrintScreen ScrollLock Pause`,
  9,
  `${numberRow} @707 Insert Home PageUp`,
  `${qRow} @707 Delete End PageDown`,
  homeRow,
  `${shiftRow} @753 ArrowUp`,
  `${wideSpaceRow} @707 ArrowLeft ArrowDown ArrowRight`,
]);
