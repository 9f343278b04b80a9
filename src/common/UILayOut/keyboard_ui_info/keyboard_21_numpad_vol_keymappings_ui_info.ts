/*
 * Describes a number pad under four single keys, set off from them by 9 px.
 */
import { keyboardUiInfo } from './expand';
import { numLockRow, numpad0Row, numpad1Row, numpad4Row, numpad7Row } from './rows';

export const keyboard_21_numpad_vol_keymappings_ui_info = keyboardUiInfo([
  'AudioVolumeMute AudioVolumeUp AudioVolumeDown KeyC',
  9,
  numLockRow,
  numpad7Row,
  numpad4Row,
  numpad1Row,
  numpad0Row,
]);
