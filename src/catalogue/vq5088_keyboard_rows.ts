import type { CatalogueRow } from './catalogue_row';
import {
  further1mKeyboardRows,
  further3mKeyboardRows,
  furtherDmKeyboardRows,
} from './further_main_keyboard_rows';
import {
  cafeKeyboardRows,
  pan1086KeyboardRows,
  precisionKeyboardRows,
  sharedLayoutKeyboardRows,
} from './further_sub_base_keyboard_rows';
import { furtherYcKeyboardRows } from './further_yc_keyboard_rows';
import { mainKeyboardRows } from './main_keyboard_rows';

/** Keyboards on the main protocol, and the models that no other table takes. */
export const vq5088KeyboardRows: CatalogueRow[] = [
  ...mainKeyboardRows,
  ...further1mKeyboardRows,
  ...further3mKeyboardRows,
  ...furtherDmKeyboardRows,
  ...precisionKeyboardRows,
  ...cafeKeyboardRows,
  ...sharedLayoutKeyboardRows,
  ...pan1086KeyboardRows,
  ...furtherYcKeyboardRows,
];
