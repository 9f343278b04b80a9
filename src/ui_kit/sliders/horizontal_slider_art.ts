/*
 * Builds the drawings of the horizontal sliders as SVG text, one for each of the states drag,
 * default and disable. Thumb and fill start at the middle, and `drawValue` later moves them by
 * their ids, so the ids must stay as they are.
 */
import { svgArt, svgText } from '../art/drawing';
import { palette } from '../art/palette';

/**
 * The value slider passes the same 360 when it places its thumb; change both together.
 */
const width = 360;
export function thumb(x: number, y: number, colour: string, isDragged: boolean) {
  // Half of the 2.5 stroke lies outside the radius, so the thumb reaches 12 while dragged and 10
  // otherwise.
  const r = isDragged ? 10.75 : 8.75;
  const ring = `fill="${palette.white}" stroke="${colour}" stroke-width="2.5"`;
  return `<g id="#thumb"><circle cx="${x}" cy="${y}" r="${r}" ${ring} /></g>`;
}

function bars(y: number, colour: string) {
  const bar = (id: string, length: number, fill: string) =>
    `<rect id="#${id}" y="${y}" width="${length}" height="12" rx="6" fill="${fill}" />`;
  return bar('track', width, palette.lightGrey) + bar('fill', width / 2, colour);
}

function sliderArt(y: number, colour: string) {
  const draw = (shown: string, isDragged = false) => {
    const text = svgText({
      part: 'thumb_text',
      x: width / 2,
      y: 55,
      size: 14,
      colour: palette.dark,
      anchor: 'middle',
    });
    // A bar is 12 high, so `y + 6` is its middle: 29 for a bar at 23.
    return bars(y, shown) + thumb(width / 2, y + 6, shown, isDragged) + text;
  };
  return svgArt(width, 60, {
    drag: draw(colour, true),
    default: draw(colour),
    disable: draw(palette.grey),
  });
}

function steppedSliderArt() {
  // Eight marks, from x 40 to x 320.
  const marks = Array.from({ length: 8 }, (_, index) => {
    return `<rect x="${(index + 1) * 40}" y="19" width="6" height="20" rx="2" fill="${palette.lightGrey}" />`;
  });
  // The marks come first, so the bars cover their middle: they span 19 to 39 and the bar 23 to 35,
  // which leaves 4 showing above and below.
  const draw = (colour: string, isDragged = false) =>
    `<g id="#ticks">${marks.join('')}</g>${bars(23, colour)}${thumb(width / 2, 29, colour, isDragged)}`;
  return svgArt(width, 60, {
    default: draw(palette.highlight),
    drag: draw(palette.highlight, true),
    disable: draw(palette.grey),
  });
}

export const horizontalSliderArtTable = {
  slider: sliderArt(23, palette.highlight),
  slider2: sliderArt(24, palette.blue),
};

/** For sliders of few steps, which draw their own marks into `ticks`. */
export const quantizedSliderArtTable = { quantized_slider: steppedSliderArt() };
