/*
 * Draws the faces of the drop-down buttons and of a square menu entry as SVG, one drawing for each
 * state. Small helpers compose a ground, a symbol and an empty part `title`, which is filled in
 * later by whoever shows the art.
 */
import { drawSymbol, svgArt, svgText } from '../art/drawing';
import { palette } from '../art/palette';

const globe = {
  line: 'M3 12a9 9 0 1 0 18 0a9 9 0 0 0 -18 0M3.6 9h16.8M3.6 15h16.8M11.5 3a17 17 0 0 0 0 18M12.5 3a17 17 0 0 1 0 18',
};
const chevronDown = { line: 'M6 9l6 6l6 -6' };

/** Every title starts out empty at its centre, so that centring it asks for no font. */
function title(x: number, y: number, colour: string = palette.dark) {
  return svgText({ part: 'title', x, y, size: 16, colour });
}

/**
 * The side of 42 repeats the size given to `svgArt` below; the two must change together.
 */
function squareFace(colour: string, corner: number) {
  return `<rect width="42" height="42" rx="${corner}" fill="${colour}" />`;
}

/**
 * The triangle is a path in the coordinates of the whole 138 by 24 drawing. It points down in
 * `default` and up in `current`.
 */
function languageButton(colour: string, triangle: string) {
  const mark = `<path d="${triangle}" fill="${colour}" />`;
  return drawSymbol(globe, { colour, lineWidth: 1.5 }) + title(72, 17.5, colour) + mark;
}

/**
 * On the layer button the chevron is 12 wide and starts at 15, so its middle is at 21, the title's
 * centre. The title sits higher there than in the menu square, 23 against 27, to leave room for
 * it.
 */
export const dropDownArtTable = {
  dropDownButton_layerSelection: svgArt(42, 42, {
    default:
      squareFace(palette.highlight, 6) +
      title(21, 23) +
      drawSymbol(chevronDown, { colour: palette.dark, size: 12, x: 15, y: 26 }),
  }),
  dropDownButton_语言切换: svgArt(138, 24, {
    default: languageButton(
      palette.dark,
      'M121 9h10a1 1 0 0 1 .75 1.66l-5 5.3a1 1 0 0 1 -1.5 0l-5 -5.3a1 1 0 0 1 .75 -1.66z',
    ),
    current: languageButton(
      palette.highlight,
      'M121 16h10a1 1 0 0 0 .75 -1.66l-5 -5.3a1 1 0 0 0 -1.5 0l-5 5.3a1 1 0 0 0 .75 1.66z',
    ),
  }),
  menu_dropdown_square: svgArt(42, 42, {
    default: squareFace(palette.nearWhite, 0) + title(21, 27),
    hover: squareFace(palette.highlight, 0) + title(21, 27),
  }),
};
