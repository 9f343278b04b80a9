/*
 * Describes a board with an adjoining number pad, whose function row holds four further keys and a
 * knob.
 */
import { keyboardUiInfo } from './expand';
import {
  arrowShiftRow,
  arrowSpaceRow,
  homeRow,
  numberRow,
  numLockRow,
  numpad1Row,
  numpad4Row,
  numpad7Row,
  qRow,
} from './rows';

/**
 * Narrow gaps of 16 and 18 px between groups let the knob end at x 869.
 */
export const keyboard_98_compact_knob_keymappings_ui_info = keyboardUiInfo([
  'Escape @57 F1 F2 F3 F4 @253 F5 F6 F7 F8 @449 F9 F10 F11 F12 Delete Insert PageUp PageDown knob:AudioVolumeDown,AudioVolumeMute,AudioVolumeUp',
  9,
  `${numberRow} ${numLockRow}`,
  `${qRow} ${numpad7Row}`,
  `${homeRow} ${numpad4Row}`,
  `${arrowShiftRow} ${numpad1Row}`,
  `${arrowSpaceRow} Numpad0 NumpadDecimal`,
]);
