/*
 * Draws one picture as SVG markup and offers it in two states, `default` and `press`, which differ
 * only in the colour of the outlines. Movement is not drawn here: the parts that go down stand in
 * a group of their own, so that they can be shifted together while housing and spring stay.
 */
import { strokeOf, svgArt } from '../art/drawing';
import { palette } from '../art/palette';

/** A magnetic switch cut open. The part `switch` (cap, stem and magnet) goes down 14 px over the whole travel. */
function cutSwitch(edge: string, signal: string) {
  const line = strokeOf(edge, 2);
  // At rest the lower edge of the cap is at y 57; after 14 px it is at 71, still above the
  // housing, which begins at 82.
  const cap =
    'M54 6h79a9 9 0 0 1 8.8 7.1l8 36.7a6 6 0 0 1 -5.9 7.2h-100.8a6 6 0 0 1 -5.9 -7.2l8 -36.7a9 9 0 0 1 8.8 -7.1z';
  const housing = 'M48 82h91a8 8 0 0 1 8 7l6 49a8 8 0 0 1 -8 9h-103a8 8 0 0 1 -8 -9l6 -49a8 8 0 0 1 8 -7z';
  const spring = 'M84 112l19 5l-19 5l19 5l-19 5l19 5l-19 5';
  return `
    <path d="${housing}" fill="${palette.night}" ${line} />
    <path d="M66 82v48a6 6 0 0 0 6 6h43a6 6 0 0 0 6 -6v-48z" fill="${palette.dark}" />
    <path d="${spring}" fill="none" ${strokeOf(palette.grey, 2)} />
    <g id="#switch">
      <path d="M76 56h35v54a4 4 0 0 1 -4 4h-27a4 4 0 0 1 -4 -4z" fill="${palette.darkGrey}" />
      <rect x="82" y="94" width="23" height="14" rx="3" fill="${signal}" />
      <path d="${cap}" fill="${palette.nearWhite}" ${line} />
      <path d="M60 16h67" fill="none" ${strokeOf(palette.lightGrey, 2)} />
    </g>
    <rect x="14" y="157" width="159" height="9" rx="4.5" fill="${palette.grey}" />
    <rect x="80" y="150" width="27" height="8" rx="2" fill="${palette.blue}" />`;
}

export const pressTestArtTable = {
  按压测试图2: svgArt(187, 178, {
    default: cutSwitch(palette.grey, palette.highlight),
    press: cutSwitch(palette.highlight, palette.highlight),
  }),
};
