/*
 * Describes a board with a knob and, at x 753, a separate last column of six keys.
 */
import { keyboardUiInfo } from './expand';
import { arrowSpaceRow, isoHomeRow, isoQRow, isoShiftKeys, numberRow, tightFunctionRow } from './rows';

/**
 * The knob spans 695 to 747, which leaves the usual 6 px before F19.
 */
export const keyboard_90_macro_keys_knob_keymappings_ui_info = keyboardUiInfo([
  `${tightFunctionRow} @649 Delete knob:AudioVolumeDown,AudioVolumeUp @753 F19`,
  9,
  `${numberRow} Home @753 F20`,
  `${isoQRow} End @753 F21`,
  `${isoHomeRow} @691 PageUp @753 F22`,
  `${isoShiftKeys} ShiftRight:79 ArrowUp PageDown @753 R_IntlBackslash`,
  `${arrowSpaceRow} @753 F23`,
]);
