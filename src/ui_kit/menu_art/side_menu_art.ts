import { drawSymbol, svgArt, svgText } from '../art/drawing';
import { palette } from '../art/palette';
import { sideMenuSymbols } from './side_menu_symbols';

/** The side menu and the mode menu as the frame draws them. Loaded with the menu: see `loadMenuButton`. */

/** A plain shape in the icon's place: the menu measures where it lies, then puts the pictures there. */
function placeholder(x: number, y: number, width: number, height: number) {
  return `<g id="#icon"><rect x="${x}" y="${y}" width="${width}" height="${height}" fill="${palette.grey}" /></g>`;
}

function entry(background: string, colour: string) {
  const ground = background === 'none' ? '' : `<rect width="265" height="50" fill="${background}" />`;
  const look = { size: 14, weight: 500, colour } as const;
  return `${ground}${placeholder(19, 17, 20, 16)}${svgText({ part: 'text', x: 55, y: 30.104, ...look })}`;
}

export const _menu_侧边导航栏 = {
  menu_侧边导航栏: svgArt(265, 50, {
    default: entry('none', palette.nearWhite),
    current: entry(palette.highlight, palette.dark),
    hover: entry(palette.blue, palette.white),
    current_hover: entry(palette.blue, palette.white),
  }),
};

/** The placeholder begins 2 px right of and 4 px below the place of a picture's frame: the pictures make up for it. */
function sideMenuSheet(colour: string) {
  const pictures = Object.entries(sideMenuSymbols).map(([name, symbol]) => [
    name,
    drawSymbol(symbol, { colour, x: -2, y: -4 }),
  ]);
  return svgArt<keyof typeof sideMenuSymbols>(24, 24, Object.fromEntries(pictures));
}

export const _menu_侧边导航栏_icon_default = { menu_侧边导航栏_icon_default: sideMenuSheet(palette.white) };
export const _menu_侧边导航栏_icon_current = { menu_侧边导航栏_icon_current: sideMenuSheet(palette.dark) };

function mode(background: string, colour: string, bar = '') {
  const ground = background === 'none' ? '' : `<rect width="116" height="40" rx="6" fill="${background}" />`;
  const [iconX, textX] = bar ? [14, 46] : [16, 44];
  const text = svgText({ part: 'text', x: textX, y: 26.104, size: 14, colour });
  return `${ground}${bar}${placeholder(iconX, 8, 24, 24)}${text}`;
}

export const _menu_模式 = {
  menu_模式: svgArt(116, 40, {
    current: mode(palette.highlight, palette.dark),
    current_hover: mode(palette.blue, palette.white),
    default: mode('none', palette.grey),
    hover: mode('none', palette.grey, `<rect width="3" height="40" rx="1.5" fill="${palette.grey}" />`),
  }),
};
