import { keyboardUiInfo } from './expand';
import { arrowShiftRow, escapeNumberRow, homeRow, qRow } from './rows';

/** Keys beside the space bar repeat others, and come first in the keyboard. */
export const keyboard_72_keys_beside_space_keymappings_ui_info = keyboardUiInfo([
  `${escapeNumberRow} Home`,
  `${qRow} Delete`.replace(/Bracket\w+/g, '$&_index1'),
  `${homeRow} PageUp`,
  `${arrowShiftRow} PageDown`,
  `ControlLeft MetaLeft AltLeft ArrowLeft ArrowRight Space:132 BracketLeft BracketRight AltRight Fn ControlRight
  ArrowLeft_index1 ArrowDown ArrowRight_index1`.replace(/\s+/g, ' '),
]);
