/**
 * How the interface is drawn. Every sprite comes out of `svgArt` or `htmlArt`, in the art table of its family.
 *
 * Colours    only those of `palette`. Grey at rest, highlight when chosen, blue for the counterpart.
 * Corners    6 px for buttons and small faces, 12 px for cells, cards and fields, round ends for bars.
 * Lines      2 px for pictures of 24 px and more, 1.5 px for smaller ones, round caps and joins.
 * Edges      shapes lie on whole px (a frame of odd width on half px), so that they stay crisp.
 * Texts      "Source Han Sans SC", weight 400 or 500, through `svgText` and `textStyle`. A text that is
 *            centred later starts out empty, at its centre: then placing it needs no loaded font.
 * Symbols    each is drawn once, as bare paths on a 24 x 24 grid without colour (`ArtSymbol`); `drawSymbol`
 *            gives it place, size and colour, `symbolSheet` makes the sheet of one colour of a whole family.
 *            Plain pictograms are those of Tabler Icons, outline style (tabler_icons_license.txt).
 * Parts      an element with the id "#name" is the part `name`; the descriptor lists it by itself.
 * Gradients  through `gradient`, inside the state that uses them: what a hidden state defines does not paint.
 *            Their numbers count within their state, as those of masks do.
 *
 * The markup is parsed as HTML: only SVG elements may close themselves (`<rect />`, never `<div />`).
 */
import type { ArtDescriptor } from './art_descriptor';
import { palette } from './palette';

export const fontFamily = '&quot;Source Han Sans SC&quot;, sans-serif';

/** A picture on a 24 x 24 grid: paths to draw as lines, as finer lines (small letters), and paths to fill. */
export interface ArtSymbol {
  line?: string;
  fine?: string;
  fill?: string;
}

/** An SVG sprite from the markup of its states, in their order. */
export function svgArt<State extends string>(
  width: number,
  height: number,
  states: Record<State, string>,
): ArtDescriptor<State> {
  const size = `width="${width}" height="${height}" overflow="visible"`;
  const pictures = mapStates(states, (name, markup, index) => {
    const own = markup.replaceAll(/__id__(\d+)/g, (_, number) => `__id__${index * 100 + Number(number)}`);
    return `<svg id="${name}" ${size}>${own}</svg>`;
  });
  return { type: 'svg', str: `<svg ${size}>${pictures}</svg>`, id: partsOf(states) };
}

export interface HtmlState {
  /** style of the state's box, over flex display and centred content */
  style?: string;
  content: string;
}

/** An HTML sprite: one flex box for each state. */
export function htmlArt<State extends string>(states: Record<State, HtmlState>): ArtDescriptor<State> {
  const boxes = mapStates(states, (name, { style = '', content }) => {
    const centred = 'display:flex;align-items:center;justify-content:center;box-sizing:border-box;';
    return `<div id="${name}" style="${centred}${style}">${content}</div>`;
  });
  const contents = Object.entries<HtmlState>(states).map(([name, { content }]) => [name, content]);
  return {
    type: 'html',
    str: `<div style="display:flex">${boxes}</div>`,
    id: partsOf(Object.fromEntries(contents)),
  };
}

/** The sheet of a family of symbols in one colour, one state for each. */
export function symbolSheet<Name extends string>(
  size: number,
  symbols: Record<Name, ArtSymbol>,
  colour: string,
): ArtDescriptor<Name> {
  const pictures = Object.entries<ArtSymbol>(symbols).map(([name, symbol]) => [
    name,
    drawSymbol(symbol, { size, colour }),
  ]);
  return svgArt(size, size, Object.fromEntries(pictures));
}

export interface SymbolPlace {
  colour: string;
  size?: number;
  x?: number;
  y?: number;
  /** in px of the sprite, whatever the symbol's size */
  lineWidth?: number;
}

export function drawSymbol({ line, fine, fill }: ArtSymbol, place: SymbolPlace): string {
  const { colour, size = 24, x = 0, y = 0, lineWidth = size < 24 ? 1.5 : 2 } = place;
  const scale = size / 24;
  const strokeWidth = lineWidth / scale;
  const moves = [x || y ? `translate(${x} ${y})` : '', scale === 1 ? '' : `scale(${scale})`].filter(Boolean);
  const transform = moves.length > 0 ? ` transform="${moves.join(' ')}"` : '';
  const stroked = (path: string | undefined, width: number) =>
    path ? `<path d="${path}" fill="none" ${strokeOf(colour, width)} />` : '';
  const fills = fill ? `<path d="${fill}" fill="${colour}" />` : '';
  return `<g${transform}>${stroked(line, strokeWidth)}${stroked(fine, strokeWidth * 0.7)}${fills}</g>`;
}

export function strokeOf(colour: string, width: number) {
  return `stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"`;
}

export interface SvgTextLook {
  /** the part's name */
  part?: string;
  x: number;
  /** the baseline */
  y: number;
  size: number;
  weight?: 400 | 500;
  colour: string;
  text?: string;
  /** centred on x from the start; a text that a widget centres with `svg_text_middle` stays empty instead */
  anchor?: 'start' | 'middle' | 'end';
}

export function svgText({ part, x, y, size, weight = 400, colour, text = '', anchor }: SvgTextLook): string {
  const id = part ? ` id="#${part}"` : '';
  const anchored = anchor ? ` text-anchor="${anchor}"` : '';
  const look = `font-family="${fontFamily}" font-size="${size}" font-weight="${weight}" fill="${colour}"`;
  return `<text${id}${anchored} ${look}><tspan x="${x}" y="${y}">${text}</tspan></text>`;
}

/** The style of a text in an HTML sprite. */
export function textStyle(size: number, weight: 400 | 500, colour: string) {
  return `font-family:${fontFamily};font-size:${size}px;font-weight:${weight};line-height:normal;color:${colour};`;
}

/** A definition for `fill` or `stroke`: put `definition` into the state that uses `url`. Left to right by default. */
export function gradient(
  number: number,
  stops: [offset: string, colour: string][] = [
    ['0', palette.highlight],
    ['1', palette.lilac],
  ],
  direction = 'x1="0" y1="0" x2="1" y2="0"',
) {
  const id = `__id__${number}`;
  const colours = stops.map(([offset, colour]) => `<stop offset="${offset}" stop-color="${colour}" />`);
  return {
    definition: `<defs><linearGradient id="${id}" ${direction}>${colours.join('')}</linearGradient></defs>`,
    url: `url(#${id})`,
  };
}

function mapStates<State>(
  states: Record<string, State>,
  draw: (name: string, state: State, index: number) => string,
) {
  return Object.entries<State>(states)
    .map(([name, state], index) => draw(name, state, index))
    .join('');
}

function partsOf<State extends string>(states: Record<State, string>): ArtDescriptor<State>['id'] {
  const parts = Object.entries<string>(states).map(([name, markup]) => {
    const found = [...markup.matchAll(/<(\w+)[^>]*? id="#([^"]+)"/g)].map(([, tag, part]) => [part, tag]);
    return [name, Object.fromEntries(found)];
  });
  return Object.fromEntries(parts) as ArtDescriptor<State>['id'];
}
