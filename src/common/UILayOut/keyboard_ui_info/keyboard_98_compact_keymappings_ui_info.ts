/*
 * Describes a board whose number pad follows the block with no jump.
 */
import { keyboardUiInfo } from './expand';
import {
  arrowShiftRow,
  arrowSpaceRow,
  functionRow,
  homeRow,
  numberRow,
  numLockRow,
  numpad1Row,
  numpad4Row,
  numpad7Row,
  qRow,
} from './rows';

/**
 * Four keys extend the function row; the last row adds just two pad keys.
 */
export const keyboard_98_compact_keymappings_ui_info = keyboardUiInfo([
  `${functionRow} Delete Insert PageUp PageDown`,
  9,
  `${numberRow} ${numLockRow}`,
  `${qRow} ${numpad7Row}`,
  `${homeRow} ${numpad4Row}`,
  `${arrowShiftRow} ${numpad1Row}`,
  `${arrowSpaceRow} Numpad0 NumpadDecimal`,
]);
