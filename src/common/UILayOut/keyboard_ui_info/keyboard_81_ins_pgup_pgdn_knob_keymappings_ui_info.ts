/*
 * Describes a board whose function row has no gaps between its groups and ends in a knob.
 */
import { keyboardUiInfo } from './expand';
import { homeRow, numberRow, qRow, shiftKeys, spaceRow } from './rows';

/**
 * The knob starts at 691; keys at 697 stand centred below it.
 */
export const keyboard_81_ins_pgup_pgdn_knob_keymappings_ui_info = keyboardUiInfo([
  `Escape F1 F2 F3 F4 F5 F6 F7 F8 F9 F10 F11 F12 PrintScreen Delete knob:AudioVolumeDown,AudioVolumeMute,AudioVolumeUp`,
  9,
  `${numberRow} @697 Insert`,
  `${qRow} @697 PageUp`,
  `${homeRow} @697 PageDown`,
  `${shiftKeys} ShiftRight:85 ArrowUp`,
  `${spaceRow} AltRight:66 Fn:66 ArrowLeft ArrowDown ArrowRight`,
]);
