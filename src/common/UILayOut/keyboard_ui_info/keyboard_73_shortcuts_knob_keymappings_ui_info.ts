/*
 * Describes a block from x 62 with a column of editing keys before it, Copy down to Undo.
 */
import { keyboardUiInfo } from './expand';
import { arrowShiftRow, escapeNumberRow, homeRow, qRow } from './rows';

/**
 * The two space bars need separate ids, since the layout holds one box per id.
 */
export const keyboard_73_shortcuts_knob_keymappings_ui_info = keyboardUiInfo([
  `Copy @62 ${escapeNumberRow} Delete knob:AudioVolumeDown,AudioVolumeMute,AudioVolumeUp`,
  `Paste @62 ${qRow} PageUp`,
  `SelectAll @62 ${homeRow} PageDown AI`,
  `Cut @62 ${arrowShiftRow}`,
  'Undo @62 ControlLeft:52 MetaLeft:52 AltLeft:51 Space:137 Space_index1:138 AltRight:63 Fn:63 ArrowLeft ArrowDown ArrowRight',
]);
