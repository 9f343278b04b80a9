import { symbolSheet } from '../art/drawing';
import { palette } from '../art/palette';
import { keySymbols } from './symbols';

export const specialKeyArtTable = {
  特殊按键_default: symbolSheet(32, keySymbols, palette.grey),
  特殊按键_hover: symbolSheet(32, keySymbols, palette.dark),
  特殊按键_current: symbolSheet(32, keySymbols, palette.highlight),
};
