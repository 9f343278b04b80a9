/*
 * Draws one set of travel mode symbols in three colours, giving a sheet for each look of a mode
 * entry. The sheets share their shapes and differ in colour alone, so a changed symbol changes in
 * all of them.
 */
import { type ArtSymbol, symbolSheet } from '../art/drawing';
import { palette } from '../art/palette';

/** The preset travel modes. */
const modeSymbols = {
  舒适模式: {
    fill: 'M17 3.34a10 10 0 1 1 -14.995 8.984l-.005 -.324l.005 -.324a10 10 0 0 1 14.995 -8.336zm-1.8 10.946a1 1 0 0 0 -1.414 .014a2.5 2.5 0 0 1 -3.572 0a1 1 0 0 0 -1.428 1.4a4.5 4.5 0 0 0 6.428 0a1 1 0 0 0 -.014 -1.414zm-6.19 -5.286l-.127 .007a1 1 0 0 0 .117 1.993l.127 -.007a1 1 0 0 0 -.117 -1.993zm6 0l-.127 .007a1 1 0 0 0 .117 1.993l.127 -.007a1 1 0 0 0 -.117 -1.993z',
  },
  灵敏模式: { line: 'M13 3l0 7l6 0l-8 11l0 -7l-6 0l8 -11z', fill: 'M13 3l0 7l6 0l-8 11l0 -7l-6 0l8 -11z' },
  自定义模式: {
    line: 'M12 17.75l-6.172 3.245l1.179 -6.873l-5 -4.867l6.9 -1l3.086 -6.253l3.086 6.253l6.9 1l-3 2.9M18.42 15.61a2.1 2.1 0 0 1 2.97 2.97l-3.39 3.42h-3v-3z',
  },
  游戏模式: {
    fill: 'M15.5 4a6 6 0 0 1 5.945 5.187l1.532 7.883a3.3 3.3 0 0 1 -5.632 2.903l-3.776 -3.974l-3.14 .001l-3.719 3.916a3.3 3.3 0 0 1 -5.629 -2.92l1.634 -8.173a6 6 0 0 1 5.885 -4.823zm-7.5 3a1 1 0 0 0 -1 1v1h-1a1 1 0 1 0 0 2h1v1a1 1 0 0 0 2 0v-1h1a1 1 0 0 0 0 -2h-1v-1a1 1 0 0 0 -1 -1m10 2h-4a1 1 0 0 0 0 2h4a1 1 0 0 0 0 -2',
  },
} satisfies Record<string, ArtSymbol>;

/**
 * Grey is also the text colour of an entry that is not current, hovered or not. The 24 matches the
 * square that the entry's placeholder keeps free.
 */
export const _menu_模式_icon_default = { menu_模式_icon_default: symbolSheet(24, modeSymbols, palette.grey) };
/**
 * Dark stands on the highlight ground of the current entry; white, below, stands on its blue
 * ground under the pointer.
 */
export const _menu_模式_icon_current = { menu_模式_icon_current: symbolSheet(24, modeSymbols, palette.dark) };
export const _menu_模式_icon_current_hover = {
  menu_模式_icon_current_hover: symbolSheet(24, modeSymbols, palette.white),
};
