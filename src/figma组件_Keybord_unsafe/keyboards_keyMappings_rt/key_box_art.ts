import { type ArtDescriptor, svgArt, svgText } from '../../ui_kit';

interface KeyLook {
  face: string;
  /** over the face */
  tint?: string;
  label: string;
  /** around the face */
  ring?: string;
  ringOpacity?: number;
}

const white = '#FFFFFF';
const dark = '#1E2129';
const red = '#FE4545';

/** A key shows the look of its state, whatever its size. */
export const keyLooks = {
  default: { face: '#3E3E3E', label: white },
  invalid: { face: '#989898', label: white },
  systemKey: { face: '#575757', tint: red, label: white },
  hovered: { face: '#3E3E3E', label: white, ring: red, ringOpacity: 0.5 },
  // A click must show while the pointer still rests on the key.
  selected_hovered: { face: '#3E3E3E', label: white, ring: red },
  disabled: { face: '#575757', tint: '#FAFF00', label: dark },
  selected: { face: '#3E3E3E', label: white, ring: red },
  changed: { face: '#575757', tint: '#74EBD5', label: dark },
} satisfies Record<string, KeyLook>;

export type KeyLookName = keyof typeof keyLooks;

const artBySize = new Map<string, ArtDescriptor<KeyLookName>>();

/** The art of a key of that size, the same for all of them. The sprite is 1 px larger on each side. */
export function keyBoxArt(width: number, height: number): ArtDescriptor<KeyLookName> {
  const size = `${width} ${height}`;
  let art = artBySize.get(size);
  if (!art) artBySize.set(size, (art = drawKeyBox(width, height)));
  return art;
}

function drawKeyBox(w: number, h: number) {
  const states = Object.entries<KeyLook>(keyLooks).map(([name, look]) => [name, drawState(w, h, look)]);
  return svgArt<KeyLookName>(w + 2, h + 2, Object.fromEntries(states));
}

function drawState(w: number, h: number, { face, tint, label, ring = 'none', ringOpacity = 1 }: KeyLook) {
  const cap = (fill: string, more = '') =>
    `<rect x="1" y="1" width="${w}" height="${h}" rx="5" fill="${fill}" ${more} />`;
  const edge = 'stroke="#CFCFCF" stroke-width="2" stroke-opacity="0.28"';
  const ringBox = `x="0.15" y="0.15" width="${w + 1.7}" height="${h + 1.7}" rx="5.85"`;
  return [
    `<rect x="1" y="3" width="${w}" height="${h}" rx="5" fill="#0B0C10" fill-opacity="0.55" />`,
    '<g id="#g_baseRect_and_keyCodeText">',
    cap(face, edge),
    tint ? cap(tint, 'fill-opacity="0.6"') : '',
    svgText({ part: 'text_keyCode', x: 1 + w / 2, y: 1 + h / 2, size: 12, colour: label, anchor: 'middle' }),
    '</g>',
    `<rect id="#rect_border" ${ringBox} fill="none" stroke="${ring}" stroke-opacity="${ringOpacity}" stroke-width="1.7" />`,
    '<g id="#g_switchPath_and_switchNumberText">',
    '<path d="M1 6a5 5 0 0 1 5 -5h10v10a5 5 0 0 1 -5 5h-10z" fill="none" />',
    svgText({ part: 'text_switchNumber', x: 8.5, y: 12.5, size: 12, colour: dark, anchor: 'middle' }),
    '</g>',
    ...travelTexts(w, h),
  ].join('');
}

/** Press travel bottom left, the others on the right; the legend of the page names their colours. */
function travelTexts(w: number, h: number) {
  const places = [
    { part: 'text_travelPress', x: 4, y: h - 2, colour: '#FE4545', anchor: 'start' },
    { part: 'text_travelLift', x: w - 2, y: h - 2, colour: '#00B2FF', anchor: 'end' },
    { part: 'text_rtPress', x: w - 2, y: h - 2, colour: '#F8EA29', anchor: 'end' },
    { part: 'text_rtLift', x: w - 2, y: 10, colour: '#F8EA29', anchor: 'end' },
  ] as const;
  return places.map((place) => svgText({ size: 8, ...place }));
}
