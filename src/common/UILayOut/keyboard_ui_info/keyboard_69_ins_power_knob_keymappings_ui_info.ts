/*
 * Describes a compact board with a knob in its first row.
 */
import { keyboardUiInfo } from './expand';
import { arrowShiftRow, arrowSpaceRow, escapeNumberRow, homeRow, qRow } from './rows';

/**
 * The knob ends at y 53; the extra 3 px start the next row at 56.
 */
export const keyboard_69_ins_power_knob_keymappings_ui_info = keyboardUiInfo([
  `${escapeNumberRow} Insert knob:AudioVolumeDown,AudioVolumeMute,AudioVolumeUp`,
  3,
  `${qRow} Delete Powersave`,
  `${homeRow} PageUp`,
  `${arrowShiftRow} PageDown`,
  arrowSpaceRow,
]);
