/*
 * Composes the pictures of the key cells as markup strings, one for each state of a cell. The
 * components hand the table to `artCellFactory`, choose a state by its name and write the label
 * into the part called `text` or `title`, so these names must change on both sides together.
 */
import { htmlArt, svgArt, textStyle } from '../art/drawing';
import { palette } from '../art/palette';
import { centredText } from '../text/centred_text';

/** A key seen from above: its face on a slightly lower rim. */
function keyFace(fill: string, edge: string, rim: string) {
  // Drawn before the face, which covers all of it but a strip at the bottom: the rim ends at 121,
  // the face at 115.
  const base = `<rect x="1" y="7" width="116" height="114" rx="12" fill="${rim}" />`;
  const face = `<rect x="1" y="1" width="116" height="114" rx="12" fill="${fill}" stroke="${edge}" stroke-width="2" />`;
  return base + face + centredText({ part: 'text', x: 59, y: 58, size: 36, colour: palette.dark });
}

function slot(height: number, colour: string) {
  // The inset of 1 leaves room for the outer half of the stroke, which would otherwise be cut off
  // at the left and top.
  const frame = `<rect x="1" y="1" width="118" height="${height - 2}" rx="12" fill="${palette.night}" stroke="${colour}" stroke-width="2" />`;
  return frame + centredText({ part: 'title', x: 60, y: height / 2, size: 14, colour });
}

function characterBox(background: string, colour: string) {
  // `text-align` follows without a separator, so the result of `textStyle` has to end with a
  // semicolon. `CharacterKeyCell` replaces the font size when it builds its cell.
  const text = `<div id="#text" style="${textStyle(18, 400, colour)}text-align:center"></div>`;
  return { style: `width:48px;border-radius:12px;background:${background};`, content: text };
}

export const keyCellArtTable = {
  cell_高级键: svgArt(118, 122, {
    default: keyFace(palette.white, palette.lightGrey, palette.lightGrey),
    press: keyFace(palette.white, palette.highlight, palette.highlight),
    hover: keyFace(palette.lightGrey, palette.grey, palette.grey),
  }),
  cell_动态键程功能按键: svgArt(120, 38, {
    unselected: slot(38, palette.lightGrey),
    selected: slot(39, palette.highlight),
  }),
  cell_基本字符: htmlArt({
    default: characterBox(palette.white, palette.dark),
    press: characterBox(palette.highlight, palette.dark),
    disable: characterBox(palette.lightGrey, palette.dark),
    hover: characterBox(palette.white, palette.highlightHover),
  }),
};
