/*
 * Describes a block moved right to x 62, with Escape and Fn in a column before it.
 */
import { keyboardUiInfo } from './expand';
import { homeRow, numberRow, qRow } from './rows';

/**
 * The suffix _index1 keeps a repeated key from replacing its twin in the layout; the label drops
 * it.
 */
export const keyboard_66_two_spaces_keymappings_ui_info = keyboardUiInfo([
  `Escape @62 ${numberRow}`,
  `Fn @62 ${qRow}`,
  `@62 ${homeRow}`,
  '@62 ShiftLeft:86 KeyZ KeyX KeyC KeyV KeyB KeyB_index1 KeyN KeyM Comma Period Slash ArrowUp ShiftRight',
  '@62 ControlLeft:52 MetaLeft:52 AltLeft:51 Space:150 Space_index1:150 AltRight:61 ArrowLeft ArrowDown ArrowRight',
]);
