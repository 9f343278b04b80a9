/*
 * Puts Insert, Delete, PageUp and PageDown at the right, and a knob after Insert.
 */
import { keyboardUiInfo } from './expand';
import { arrowShiftRow, arrowSpaceRow, homeRow, numberRow, qRow } from './rows';

/**
 * The knob lowers all rows by 6 px.
 */
export const keyboard_68_grave_ins_knob_keymappings_ui_info = keyboardUiInfo([
  `${numberRow} Insert knob:AudioVolumeDown,AudioVolumeMute,AudioVolumeUp`,
  `${qRow} Delete`,
  `${homeRow} PageUp`,
  `${arrowShiftRow} PageDown`,
  arrowSpaceRow,
]);
