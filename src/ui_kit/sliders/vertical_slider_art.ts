import { svgArt, svgText } from '../art/drawing';
import { palette } from '../art/palette';
import { thumb } from './horizontal_slider_art';

/** Where the pictures draw the thumb; widgets move what belongs to it from there. */
export const thumbY = 60;
export const lineHeight = 18;

interface VerticalLook {
  width: number;
  height: number;
  /** left edge of the track, which is 12 px wide */
  trackX: number;
  textSide: 'left' | 'right';
  /** where the lines begin; on the left side they end there, unless they are `leftAligned` */
  textX: number;
  leftAligned?: boolean;
  colour: string;
  textColour: string;
}

function text({ textX: x, textSide, leftAligned }: VerticalLook, colour: string) {
  const anchor = textSide === 'left' && !leftAligned ? 'end' : 'start';
  const first = svgText({ part: 'text', x, y: thumbY, size: 15, weight: 500, colour, anchor });
  return first.replace('</text>', `<tspan x="${x}" y="${thumbY + lineHeight}"></tspan></text>`);
}

/** The triangle between the thumb and the text. */
function pointer({ trackX, textSide }: VerticalLook, colour: string) {
  const [tip, back] = textSide === 'left' ? [trackX - 5, -5] : [trackX + 17, 5];
  const shape = `M${tip} ${thumbY}l${back} -4v8z`;
  return `<path id="#pointer" d="${shape}" fill="${colour}" stroke="${colour}" stroke-linejoin="round" />`;
}

const track = ({ trackX, height }: VerticalLook) =>
  `<rect id="#track" x="${trackX}" width="12" height="${height}" rx="6" fill="${palette.lightGrey}" />`;

const fill = ({ trackX }: VerticalLook, colour: string) =>
  `<rect id="#fill" x="${trackX}" width="12" height="${thumbY}" rx="6" fill="${colour}" />`;

const deadZone = (id = 'deadzone') => `<path id="#${id}" d="" fill="${palette.deadZone}" />`;

const thumbOf = ({ trackX }: VerticalLook, colour: string, isDragged: boolean) =>
  thumb(trackX + 6, thumbY, colour, isDragged);

/** How far the grip reaches beyond the track on all sides: the thumb stands out as much at both ends. */
export const gripMargin = 10;

/** Where a press takes the thumb along: what stands beside the track is no part of it. */
const grip = ({ trackX }: VerticalLook) =>
  `<rect id="#grip" x="${trackX - gripMargin}" y="${-gripMargin}" width="${12 + 2 * gripMargin}" fill="transparent" />`;

/** A square with the sign cut out of it. It is small, so its surroundings take the pointer too. */
function stepButton(id: string, x: number, sign: string) {
  const square = `M${x + 3} ${thumbY + 1}h8a3 3 0 0 1 3 3v8a3 3 0 0 1 -3 3h-8a3 3 0 0 1 -3 -3v-8a3 3 0 0 1 3 -3z`;
  return `<path id="#${id}" d="${square}${sign}" fill="${palette.grey}" fill-rule="evenodd" ${surroundings} />`;
}

const surroundings = 'stroke="transparent" stroke-width="24"';

function travelArt(look: VerticalLook, buttonX: number) {
  const left = buttonX + 3;
  const middle = thumbY + 8;
  const minus = `M${left} ${middle - 0.75}h8v1.5h-8z`;
  const plus = `M${left} ${middle - 0.75}h3.25v-3.25h1.5v3.25h3.25v1.5h-3.25v3.25h-1.5v-3.25h-3.25z`;
  const buttons =
    stepButton('button_increase', buttonX, plus) + stepButton('button_decrease', buttonX, minus);
  const draw = (colour: string, textColour: string, isDragged = false) =>
    track(look) +
    fill(look, colour) +
    deadZone() +
    deadZone('top_deadzone') +
    thumbOf(look, colour, isDragged) +
    pointer(look, colour) +
    text(look, textColour) +
    grip(look) +
    buttons;
  return svgArt(look.width, look.height, {
    default: draw(look.colour, look.textColour),
    drag: draw(look.colour, look.textColour, true),
    disabled: draw(palette.grey, palette.grey),
  });
}

/** The dead zones themselves: the bar that is filled is the zone. */
function deadZoneArt(look: VerticalLook, bar: string) {
  const draw = (isDragged = false) =>
    track(look) +
    bar +
    thumbOf(look, look.colour, isDragged) +
    pointer(look, look.textColour) +
    text(look, look.textColour);
  return svgArt(look.width, look.height, { default: draw(), drag: draw(true) });
}

function plainArt(look: VerticalLook) {
  const draw = (colour: string, isDragged = false) =>
    track(look) +
    fill(look, colour) +
    deadZone() +
    thumbOf(look, colour, isDragged) +
    pointer(look, colour) +
    text(look, colour);
  return svgArt(look.width, look.height, {
    default: draw(look.colour),
    disable: draw(palette.grey),
    drag: draw(look.colour, true),
  });
}

const press: VerticalLook = {
  width: 93,
  height: 182,
  trackX: 75,
  textSide: 'left',
  textX: 63,
  colour: palette.highlight,
  textColour: palette.dark,
};
const release: VerticalLook = {
  ...press,
  width: 92,
  trackX: 6,
  textSide: 'right',
  textX: 30,
  colour: palette.blue,
};

const onDark = { width: 90, height: 183, colour: palette.deadZone, textColour: palette.white };
const bottomZone: VerticalLook = { ...onDark, height: 184, trackX: 12, textSide: 'right', textX: 36 };
const topZone: VerticalLook = { ...onDark, trackX: 67, textSide: 'left', textX: 2, leftAligned: true };

export const verticalSliderArtTable = {
  Slider_TopDown_WithIncreaseDecreaseButtons_TopDeadzone: travelArt(press, 0),
  Slider_BottomUp_WithIncreaseDecreaseButtos_TopDeadzone: travelArt(release, 78),
  Slider_死区: deadZoneArt(bottomZone, deadZone()),
  Slider_TopDeadzone: deadZoneArt(topZone, fill(topZone, palette.deadZone)),
  Slider_上下: plainArt({ ...topZone, textX: 57, leftAligned: false, colour: palette.highlight }),
  Slider_下上: plainArt({ ...bottomZone, height: 183, textX: 33, colour: palette.blue }),
};
