import { type ArtSymbol, drawSymbol, palette, svgArt } from '../../../ui_kit';

const down: ArtSymbol = { line: 'M12 5l0 14M18 13l-6 6M6 13l6 6' };
const up: ArtSymbol = { line: 'M12 5l0 14M18 11l-6 -6M6 11l6 -6' };

/** The face of a key or mouse button in a macro; the arrow tells whether it goes down or up. */
function strokeFace(arrowColour: string) {
  const face = `<rect width="70" height="70" rx="12" fill="${palette.highlight}" fill-opacity="0.5" />`;
  const arrow = (part: string, symbol: ArtSymbol) =>
    `<g id="#${part}">${drawSymbol(symbol, { x: 26, y: 46, size: 18, colour: arrowColour })}</g>`;
  return face + arrow('dn', down) + arrow('up', up);
}

const faces = svgArt(70, 70, { default: strokeFace(palette.dark), hover: strokeFace(palette.white) });

export const macroCellArtTable = { cell_macro_按键: faces, cell_macro_按键_鼠标: faces };
