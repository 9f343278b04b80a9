/*
 * Stacks five shared rows with no space added between them.
 */
import { keyboardUiInfo } from './expand';
import { escapeNumberRow, homeRow, qRow, shiftRow, wideSpaceRow } from './rows';

export const keyboard_61_fn_menu_keymappings_ui_info = keyboardUiInfo([
  escapeNumberRow,
  qRow,
  homeRow,
  shiftRow,
  wideSpaceRow,
]);
