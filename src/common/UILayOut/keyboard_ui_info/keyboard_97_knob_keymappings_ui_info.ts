/*
 * Describes a board whose number pad follows the block with no jump, below three further keys and
 * a knob.
 */
import { keyboardUiInfo } from './expand';
import {
  arrowShiftRow,
  arrowSpaceRow,
  homeRow,
  knobFunctionRow,
  numberRow,
  numLockRow,
  numpad1Row,
  numpad4Row,
  numpad7Row,
  qRow,
} from './rows';

/**
 * The last row names its two pad keys itself instead of using numpad0Row.
 */
export const keyboard_97_knob_keymappings_ui_info = keyboardUiInfo([
  `${knobFunctionRow} Delete PageUp PageDown knob:AudioVolumeDown,MediaPlayPause,AudioVolumeUp`,
  9,
  `${numberRow} ${numLockRow}`,
  `${qRow} ${numpad7Row}`,
  `${homeRow} ${numpad4Row}`,
  `${arrowShiftRow} ${numpad1Row}`,
  `${arrowSpaceRow} Numpad0 NumpadDecimal`,
]);
