/*
 * Draws the battery picture in a 32 by 32 box, one state for each charge step plus two with a
 * leaf. The states are built from strings: an outline, a number of bars and, for the leaf, two
 * masks. batteryState in status_icons.tsx picks the state by its key, so the keys here and the
 * steps there must change together.
 */
import { svgArt } from '../art/drawing';
import { palette } from '../art/palette';
import { cutOut } from './solid_shapes';

const emptyRed = '#FE4545';

function outline(colour: string) {
  const line = `fill="none" stroke="${colour}" stroke-width="2"`;
  return `<rect x="2" y="9" width="25" height="14" rx="2.86" ${line} stroke-linecap="square" /><path d="M30 13.67V18.33" ${line} stroke-linecap="round" />`;
}

function bars(count: number) {
  // Each bar is 3.4 wide with a gap of 1, hence steps of 4.4. The fifth ends at x 25, 1 short of
  // the inner edge of the outline at 26. A count of 3 gives bars at 4, 8.4 and 12.8.
  const lefts = [4, 8.4, 12.8, 17.2, 21.6].slice(0, count);
  return lefts
    .map((x) => `<rect x="${x}" y="11" width="3.4" height="10" rx="1" fill="${palette.highlight}" />`)
    .join('');
}

const level = (count: number) => outline(palette.nearWhite) + bars(count);

/** The battery with a leaf across it. The leaf leaves a gap around itself, and its vein is cut out of it. */
function leaf(content = '') {
  const blade = 'M8.5 24.5C6.2 14.5 11.5 7.5 23.5 6.5C25 17.5 19.5 25.5 8.5 24.5z';
  const vein = 'M9 24C11 20 14 16.5 18.5 13';
  const line = 'fill="none" stroke-width="1.5" stroke-linecap="round"';
  // The blade has no fill of its own here, so SVG fills it black; with half of the 3.5 stroke, the
  // mask hides the blade and 1.75 around it.
  const around = cutOut(1, `<path d="${blade}" stroke="#000" stroke-width="3.5" />`);
  // Number 2, since both masks stand in one state and the number makes the id.
  const inside = cutOut(2, `<path d="${vein}" stroke="#000" ${line} />`);
  // The bars go inside the masked group, so the leaf cuts them along with the outline. The stem
  // stays outside, or the gap would swallow its upper end.
  const battery = `<g mask="${around.url}">${outline(palette.highlight)}${content}</g>`;
  const stem = `<path d="M9 24L6.8 27.5" stroke="${palette.highlight}" ${line} />`;
  return `${around.definition}${inside.definition}${battery}${stem}<path d="${blade}" fill="${palette.highlight}" mask="${inside.url}" />`;
}

export const batteryArt = svgArt(32, 32, {
  EQ_0: outline(emptyRed),
  EQ_20: level(1),
  EQ_40: level(2),
  EQ_60: level(3),
  EQ_80: level(4),
  EQ_100: level(5),
  ico_leaf: leaf(),
  ico_leaf_full_charge: leaf(bars(5)),
});
