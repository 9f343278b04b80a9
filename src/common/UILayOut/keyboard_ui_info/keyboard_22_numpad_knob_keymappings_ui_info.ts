/*
 * Describes a number pad below a row of four keys and a knob that also presses.
 */
import { keyboardUiInfo } from './expand';
import { numLockRow, numpad0Row, numpad1Row, numpad4Row, numpad7Row } from './rows';

/**
 * Rounding gives the knob's three boxes widths of 17, 18 and 17 px.
 */
export const keyboard_22_numpad_knob_keymappings_ui_info = keyboardUiInfo([
  '@127 knob:AudioVolumeDown,MediaPlayPause,AudioVolumeUp',
  9,
  'Escape Fn LED_Mode Powersave',
  numLockRow,
  numpad7Row,
  numpad4Row,
  numpad1Row,
  numpad0Row,
]);
