import { type ArtDescriptor, type ArtStateRecord, setAttribute, svgArt, svgText } from '../../ui_kit';

interface KeyLook {
  face: string;
  /** over the face */
  tint?: string;
  label: string;
}

const white = '#FFFFFF';
const dark = '#1E2129';
const red = '#FE4545';

/** What tells the states of a key apart. All keys are drawn once, and take the look of their state. */
const keyLooks = {
  default: { face: '#3E3E3E', label: white },
  invalid: { face: '#989898', label: white },
  systemKey: { face: '#575757', tint: red, label: white },
  hovered: { face: '#3E3E3E', label: white },
  selected_hovered: { face: '#3E3E3E', label: white },
  disabled: { face: '#575757', tint: '#FAFF00', label: dark },
  selected: { face: '#3E3E3E', label: white },
  changed: { face: '#575757', tint: '#74EBD5', label: dark },
} satisfies Record<string, KeyLook>;

export type KeyLookName = keyof typeof keyLooks;

const artBySize = new Map<string, ArtDescriptor<'default'>>();

/** The art of a key of that size, the same for all of them. The sprite is 1 px larger on each side. */
export function keyBoxArt(width: number, height: number): ArtDescriptor<'default'> {
  const size = `${width} ${height}`;
  let art = artBySize.get(size);
  if (!art) artBySize.set(size, (art = drawKeyBox(width, height)));
  return art;
}

function drawKeyBox(w: number, h: number) {
  const cap = (part: string, look: string) =>
    `<rect id="#${part}" x="1" y="1" width="${w}" height="${h}" rx="5" ${look} />`;
  const ring = `x="0.15" y="0.15" width="${w + 1.7}" height="${h + 1.7}" rx="5.85" stroke-width="1.7"`;
  const drawing = [
    `<rect x="1" y="3" width="${w}" height="${h}" rx="5" fill="#0B0C10" fill-opacity="0.55" />`,
    '<g id="#g_baseRect_and_keyCodeText">',
    cap('rect_face', 'stroke="#CFCFCF" stroke-width="2" stroke-opacity="0.28"'),
    cap('rect_tint', 'fill-opacity="0.6"'),
    `<rect x="4" y="3" width="${w - 6}" height="${h - 7}" rx="4" fill="#FFFFFF" fill-opacity="0.07" />`,
    svgText({ part: 'text_keyCode', x: 1 + w / 2, y: 1 + h / 2, size: 12, colour: white, anchor: 'middle' }),
    '</g>',
    `<rect id="#rect_border" fill="none" ${ring} />`,
    '<g id="#g_switchPath_and_switchNumberText">',
    '<path d="M1 6a5 5 0 0 1 5 -5h10l-15 15z" />',
    svgText({
      part: 'text_switchNumber',
      x: 5.5,
      y: 9,
      size: 8,
      weight: 500,
      colour: dark,
      anchor: 'middle',
    }),
    '</g>',
    ...travelTexts(w, h),
  ];
  return svgArt(w + 2, h + 2, { default: drawing.join('') });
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

/** The ring around a key, whatever else it looks like: a click must show while the pointer still rests on it. */
export type KeyRing = 'selected' | 'hovered' | undefined;

export function wearKeyLook(parts: ArtStateRecord['id'], name: KeyLookName, ring: KeyRing) {
  const { face, tint = 'none', label }: KeyLook = keyLooks[name];
  setAttribute(parts.rect_face, 'fill', face);
  setAttribute(parts.rect_tint, 'fill', tint);
  setAttribute(parts.text_keyCode, 'fill', label);
  setAttribute(parts.rect_border, 'stroke', ring ? red : 'none');
  setAttribute(parts.rect_border, 'stroke-opacity', ring === 'hovered' ? 0.5 : 1);
}
