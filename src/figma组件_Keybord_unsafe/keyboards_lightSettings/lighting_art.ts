import type { KeyboardUiInfo, KeyboardUiKey } from '../../keys';
import { type ArtDescriptor, svgArt } from '../../ui_kit';
import { escapeMarkup, layOutCapLabel } from '../helpers/cap_label';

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
 * The keys of a board, each with its glow. The light editor finds a key as a group within a group and its colour
 * as the first rectangle there. Colours are written out, since previews are drawn outside the page.
 */
export function lightingArt({ width, height, layout }: KeyboardUiInfo): ArtDescriptor<LightingState> {
  const keys = Object.entries(layout).filter(([, entry]) => entry.type === 'key');
  let glows = 0;
  const states = Object.entries<LightingLook>(looks).map(([name, look]) => {
    const definitions: string[] = [];
    const drawings = keys.map(([key, entry]) => {
      const glow = `__id__${glows++}`;
      definitions.push(glowFilter(glow, entry));
      return `<g id="#${key}" filter="url(#${glow})">${drawKey(key, entry, look)}</g>`;
    });
    return [name, `<g>${drawings.join('')}</g><defs>${definitions.join('')}</defs>`];
  });
  return svgArt<LightingState>(width, height, Object.fromEntries(states));
}

/** Faces reach 1 px further than the geometry tells, which leaves 4 px between them. */
function drawKey(key: string, entry: KeyboardUiKey, { face, hasOutline }: LightingLook) {
  const [x, y, w, h] = [entry.x - 1, entry.y - 1, entry.width + 2, entry.height + 2];
  const text = entry.displayText[0] || key;
  const label = layOutCapLabel(text, w, h);
  const outline = `<rect x="${x + 0.5}" y="${y + 0.5}" width="${w - 1}" height="${h - 1}" rx="5.5" fill="none" stroke="#FFFFFF" />`;
  const font = `font-family="&quot;Source Han Sans SC&quot;, sans-serif" font-size="${label.size}" font-weight="400"`;
  return [
    `<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="6" fill="${face}" />`,
    hasOutline ? outline : '',
    `<text fill="#FFFFFF" text-anchor="middle" xml:space="preserve" ${font}>`,
    `<tspan x="${x + w / 2}" y="${y + label.lines[0].y}">${escapeMarkup(text)}</tspan></text>`,
  ].join('');
}

function glowFilter(id: string, { x, y, width, height }: KeyboardUiKey) {
  const region = `x="${x - 6}" y="${y - 6}" width="${width + 12}" height="${height + 12}"`;
  return [
    `<filter id="${id}" ${region} filterUnits="userSpaceOnUse" color-interpolation-filters="sRGB">`,
    '<feMorphology in="SourceAlpha" operator="dilate" radius="2" />',
    '<feGaussianBlur stdDeviation="1.5" result="grown" />',
    '<feFlood flood-color="#9FACE6" />',
    '<feComposite in2="grown" operator="in" />',
    '<feComposite in2="SourceAlpha" operator="out" />',
    '<feMerge><feMergeNode /><feMergeNode in="SourceGraphic" /></feMerge>',
    '</filter>',
  ].join('');
}
