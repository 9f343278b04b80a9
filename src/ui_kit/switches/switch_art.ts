/*
 * Holds the SVG drawings of the on/off switch and the radio button, one for each state, built from
 * shared shapes so that the states differ only in colour and position.
 */
import { svgArt } from '../art/drawing';
import { palette } from '../art/palette';

const width = 51;
const height = 31;

/**
 * The knob keeps 2 units from the track's edge: at 15.5 it spans 2 to 29, at 51 - 15.5 = 35.5 it
 * spans 22 to 49.
 */
function pill(track: string, knobX: number) {
  const knob = `<circle cx="${knobX}" cy="15.5" r="13.5" fill="${palette.white}" style="filter:drop-shadow(0 2px 3px rgb(0 0 0 / 22%))" />`;
  return `<rect width="${width}" height="${height}" rx="15.5" fill="${track}" />${knob}`;
}

export const switchArtTable = {
  switch: svgArt(width, height, {
    on: pill(palette.highlight, width - 15.5),
    off: pill(palette.lightGrey, 15.5),
  }),
};

/**
 * Radius 7 and half of the stroke make 7.5, which just fills the 15-unit drawing.
 */
const disc = (colour: string, edge = colour) =>
  `<circle cx="7.5" cy="7.5" r="7" fill="${colour}" stroke="${edge}" stroke-width="1" />`;

export const radioArtTable = {
  radioButton: svgArt(15, 15, {
    selected: `${disc(palette.highlight)}<circle cx="7.5" cy="7.5" r="4.5" fill="${palette.white}" />`,
    default: disc('#F0F0F0', palette.grey),
    disable: disc(palette.lightGrey),
  }),
};
