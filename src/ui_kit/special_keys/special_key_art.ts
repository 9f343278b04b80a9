import { type ArtSymbol, symbolSheet } from '../art/drawing';
import { palette } from '../art/palette';
import { keySymbols } from './symbols';

/**
 * The three sheets of the special keys, cut down to the one symbol that a tile shows: a page has dozens of
 * tiles, and each would carry all 49 symbols three times.
 */
export function specialKeyArt(name: string) {
  let table = tables.get(name);
  if (!table) tables.set(name, (table = drawTable(name)));
  return table;
}

const tables = new Map<string, ReturnType<typeof drawTable>>();

function drawTable(name: string) {
  const symbol = (keySymbols as Record<string, ArtSymbol>)[name];
  const sheet = (colour: string) => symbolSheet<string>(32, symbol ? { [name]: symbol } : {}, colour);
  return {
    特殊按键_default: sheet(palette.grey),
    特殊按键_hover: sheet(palette.dark),
    特殊按键_current: sheet(palette.highlight),
  };
}
