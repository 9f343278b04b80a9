import type { KeyboardUiInfo, KeyboardUiKey } from '../../keys';
import { domHelper, fontArrivals, setAttribute } from '../../ui_kit';

const usualSize = 12;
const lineSpacing = 1.2;
/** Free on both sides of the label together. */
const margin = 8;

export interface CapLabel {
  size: number;
  lines: { text: string; y: number }[];
}

/** Keys of the number pad show all their lines. */
export function capText(key: string, { displayText }: KeyboardUiKey): string {
  const isOnPad = key.startsWith('Numpad') || key === 'NumLock';
  return (isOnPad ? displayText?.join('\n') : displayText?.[0]) || key;
}

/** The lines of a label, centred on a cap and as large as the cap allows. */
export function layOutCapLabel(label: string, width: number, height: number): CapLabel {
  const texts = label.split('\n');
  const widest = Math.max(...texts.map(widthAtUsualSize));
  const size = Math.min(
    usualSize,
    Math.floor((usualSize * (width - margin) * 10) / widest) / 10,
    (height - margin) / (texts.length * lineSpacing),
  );
  const lineHeight = size * lineSpacing;
  const firstLine =
    texts.length === 1 ? height / 2 + size / 2 : (height - lineHeight * texts.length) / 2 + size;
  return { size, lines: texts.map((text, index) => ({ text, y: firstLine + index * lineHeight })) };
}

/** Writes a label into the text that the art has for it. */
export function writeCapLabel(element: SVGTextElement, { size, lines }: CapLabel) {
  setAttribute(element, 'font-size', size);
  const x = element.querySelector('tspan')?.getAttribute('x') ?? '0';
  while (element.childElementCount > lines.length) element.lastElementChild!.remove();
  lines.forEach(({ text, y }, index) => {
    const line = element.children[index] ?? element.appendChild(domHelper.svg_create_element('tspan', { x }));
    setAttribute(line, 'y', y);
    domHelper.setText(line, text);
  });
}

/** Art measures the labels while it is drawn, once. A type face that cannot be had must not keep the board back. */
export async function capFontReady({ layout }: KeyboardUiInfo) {
  const texts = Object.values(layout).flatMap(({ displayText }) => displayText);
  await document.fonts.load(capFont, texts.join('')).catch(() => {});
}

const capFont = `400 ${usualSize}px "Source Han Sans SC"`;

let pen: CanvasRenderingContext2D | null | undefined;
const widths = new Map<string, number>();
let widthsOfArrival = 0;

/** Measured beside the page: a hidden state has no box, and asking the page would make it lay itself out. */
function widthAtUsualSize(text: string): number {
  if (widthsOfArrival !== fontArrivals()) {
    widths.clear();
    widthsOfArrival = fontArrivals();
  }
  let width = widths.get(text);
  if (width === undefined) {
    pen ??= document.createElement('canvas').getContext('2d');
    if (pen) pen.font = `${capFont}, sans-serif`;
    width = pen?.measureText(text).width ?? text.length * 7;
    widths.set(text, width);
  }
  return width;
}

/** The markup of a white label at x, with a dark edge that keeps it legible on a face of any colour. */
export function drawCapLabel({ size, lines }: CapLabel, x: number, top: number): string {
  const font = `font-family="&quot;Source Han Sans SC&quot;, sans-serif" font-size="${size}" font-weight="400"`;
  const edge = 'stroke="#1E2129" stroke-opacity="0.55" stroke-width="2.5" paint-order="stroke"';
  const spans = lines.map(({ text, y }) => `<tspan x="${x}" y="${top + y}">${escapeMarkup(text)}</tspan>`);
  return `<text fill="#FFFFFF" text-anchor="middle" xml:space="preserve" ${font} ${edge}>${spans.join('')}</text>`;
}

const escapeMarkup = (text: string) =>
  text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;');
