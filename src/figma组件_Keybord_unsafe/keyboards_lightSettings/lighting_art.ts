import type { KeyboardUiInfo, KeyboardUiKey } from '../../keys';
import { type ArtDescriptor, svgArt } from '../../ui_kit';
import { capText, drawCapLabel, layOutCapLabel } from '../helpers/cap_label';

interface LightingLook {
  face: string;
  hasOutline?: boolean;
}

/** "disable" is never shown, but belongs to every picture. */
const looks = {
  default: { face: '#3E3E3E' },
  hover: { face: '#575757' },
  current: { face: '#3E3E3E', hasOutline: true },
  current_hover: { face: '#575757', hasOutline: true },
  disable: { face: '#3E3E3E' },
} satisfies Record<string, LightingLook>;

export type LightingState = keyof typeof looks;

/**
 * The keys of a board. The light editor finds a key as a group within a group, and its colour as the first
 * rectangle there. Colours are written out, since previews are drawn outside the page.
 */
export function lightingArt({ width, height, layout }: KeyboardUiInfo): ArtDescriptor<LightingState> {
  const keys = Object.entries(layout).filter(([, entry]) => entry.type === 'key');
  const states = Object.entries<LightingLook>(looks).map(([name, look]) => {
    const drawings = keys.map(([key, entry]) => `<g id="#${key}">${drawKey(key, entry, look)}</g>`);
    return [name, `<g>${drawings.join('')}</g>`];
  });
  return svgArt<LightingState>(width, height, Object.fromEntries(states));
}

/** Faces reach 1 px further than the geometry tells, which leaves 4 px between them for their glow. */
function drawKey(key: string, entry: KeyboardUiKey, { face, hasOutline }: LightingLook) {
  const [x, y, w, h] = [entry.x - 1, entry.y - 1, entry.width + 2, entry.height + 2];
  const label = layOutCapLabel(capText(key, entry), w, h);
  /** A line around the face, `out` px from its edge. */
  const frame = (out: number, stroke: string) =>
    `<rect x="${x - out}" y="${y - out}" width="${w + 2 * out}" height="${h + 2 * out}" rx="${6 + out}" fill="none" ${stroke} />`;
  return [
    `<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="6" fill="${face}" />`,
    // Lines of growing faintness: a blur for each of five versions of a hundred keys takes a second to draw.
    frame(0.75, 'stroke="#9FACE6" stroke-width="1.5"'),
    frame(2.25, 'stroke="#9FACE6" stroke-width="1.5" stroke-opacity="0.45"'),
    frame(3.5, 'stroke="#9FACE6" stroke-opacity="0.15"'),
    hasOutline ? frame(-0.5, 'stroke="#FFFFFF"') : '',
    drawCapLabel(label, x + w / 2, y),
  ].join('');
}
