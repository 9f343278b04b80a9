/*
 * Like the plain five-row board, but with the iso variants of the middle three rows.
 */
import { keyboardUiInfo } from './expand';
import { escapeNumberRow, isoHomeRow, isoQRow, isoShiftRow, wideSpaceRow } from './rows';

export const keyboard_62_iso_keymappings_ui_info = keyboardUiInfo([
  escapeNumberRow,
  isoQRow,
  isoHomeRow,
  isoShiftRow,
  wideSpaceRow,
]);
