import { svgArt } from '../art/drawing';
import { palette } from '../art/palette';

/** The frame is a path, since every rectangle takes the colour that was chosen. */
function swatch(frameColour: string) {
  const frame = 'M6 1h32a5 5 0 0 1 5 5v32a5 5 0 0 1 -5 5h-32a5 5 0 0 1 -5 -5v-32a5 5 0 0 1 5 -5z';
  const line = `fill="none" stroke="${frameColour}" stroke-width="2"`;
  return `<path d="${frame}" ${line} /><g id="#fill"><rect x="5" y="5" width="34" height="34" rx="4" /></g>`;
}

export const colourArtTable = {
  colorPicker: svgArt(44, 44, {
    hover: swatch(palette.lightGrey),
    default: swatch(palette.nearWhite),
    press: swatch(palette.lightGrey),
  }),
};
