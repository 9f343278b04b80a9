/*
 * Describes a number pad with a knob above it, and labels its Backspace "Back".
 */
import { keyboardUiInfo } from './expand';
import { numLockRow, numpad0Row, numpad1Row, numpad4Row, numpad7Row } from './rows';

/**
 * Two ids split the knob into halves of 26 px, from 127 to 179.
 */
export const keyboard_21_numpad_knob_keymappings_ui_info = keyboardUiInfo(
  [
    '@127 knob:AudioVolumeDown,AudioVolumeUp',
    9,
    'Escape Tab Fn Backspace',
    numLockRow,
    numpad7Row,
    numpad4Row,
    numpad1Row,
    numpad0Row,
  ],
  { Backspace: 'Back' },
);
