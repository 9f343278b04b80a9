import { symbolSheet } from '../art/drawing';
import { palette } from '../art/palette';
import { keySymbols } from '../special_keys/symbols';

const { 鼠标右键, 鼠标左键, 鼠标滚轮点击, 鼠标前进, 鼠标后退 } = keySymbols;

/** The mouse buttons of the macro editor's cells. */
export const macroMouseIconArtTable = {
  icon_macro_mouse: symbolSheet(32, { 鼠标右键, 鼠标左键, 鼠标滚轮点击, 鼠标前进, 鼠标后退 }, palette.dark),
};
