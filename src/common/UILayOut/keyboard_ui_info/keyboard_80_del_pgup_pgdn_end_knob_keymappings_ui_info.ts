/*
 * Describes a board with a function row that ends in a knob, and a column from Delete to End.
 */
import { keyboardUiInfo } from './expand';
import { arrowShiftRow, homeRow, knobFunctionRow, numberRow, qRow, shortArrowSpaceRow } from './rows';

/**
 * The knob ends at y 53, the next row starts at 62.
 */
export const keyboard_80_del_pgup_pgdn_end_knob_keymappings_ui_info = keyboardUiInfo([
  `${knobFunctionRow} knob:AudioVolumeDown,AudioVolumeMute,AudioVolumeUp`,
  9,
  `${numberRow} Delete`,
  `${qRow} PageUp`,
  `${homeRow} PageDown`,
  `${arrowShiftRow} End`,
  shortArrowSpaceRow,
]);
