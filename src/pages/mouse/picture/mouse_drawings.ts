/*
 * Builds the picture of a mouse as an SVG inside a data address, from a shell rectangle and the
 * middles of its buttons. drawMouse scales the outline, the seams and the light strip as fractions
 * of the shell, while the wheel and the smaller buttons stand at the px of their places and take
 * just their size from the shell. The left and right buttons and both scroll directions get no
 * shape of their own. box turns a middle and a size into the attributes of a rounded rectangle.
 */
import { MouseButton } from '../../../keys';

/** Where the middle of each button lies, in px of the picture. */
export type ButtonPlaces = Partial<Record<MouseButton, readonly [x: number, y: number]>>;

export interface MouseDrawing {
  width: number;
  height: number;
  /** The shell: its middle from left to right, its top, its width and its height. */
  shell: readonly [middle: number, top: number, width: number, height: number];
  places: ButtonPlaces;
}

const { Left, Right, Middle, Forward, Back, SCROLLUP, SCROLLDOWN } = MouseButton;

/** The picture of a mouse as an address. What it shows stands where the numbers of its buttons will stand. */
export function drawMouse({ width, height, shell, places }: MouseDrawing): string {
  const [middle, top, shellWidth, shellHeight] = shell;
  // Parts across count from the middle, -0.5 to 0.5: with the shell [155, 14, 240, 432], x(0.5) is
  // 155 + 120 = 275.0.
  const x = (part: number) => (middle + part * shellWidth).toFixed(1);
  // Parts down count from the top, 0 to 1, so y(1) is 14 + 432 = 446.0 for the same shell.
  const y = (part: number) => (top + part * shellHeight).toFixed(1);
  const at = (...parts: number[]) =>
    parts.map((part, index) => (index % 2 === 0 ? x(part) : y(part))).join(' ');

  // Four curves from the top middle to the bottom middle. Each starts where the one before ended,
  // so their order matters, and side mirrors them.
  const half = (side: 1 | -1) => [
    `C${at(side * 0.3, 0, side * 0.45, 0.03, side * 0.48, 0.15)}`,
    `C${at(side * 0.5, 0.28, side * 0.47, 0.36, side * 0.47, 0.48)}`,
    `C${at(side * 0.47, 0.58, side * 0.5, 0.64, side * 0.5, 0.75)}`,
    `C${at(side * 0.5, 0.92, side * 0.28, 1, 0, 1)}`,
  ];
  // Both halves start at the top. Filling closes each along the middle, but a stroke does not, so
  // no line runs down the shell.
  const outline = `M${at(0, 0)}${half(1).join('')}M${at(0, 0)}${half(-1).join('')}`;
  const seams = `M${at(0, 0.01)}V${y(0.42)}M${at(-0.47, 0.45)}C${at(-0.25, 0.4, 0.25, 0.4, 0.47, 0.45)}`;

  // A drawing must have a place for Middle; without one this line throws.
  const [wheelX, wheelY] = places[Middle]!;
  const wheel = { width: shellWidth * 0.15, height: shellHeight * 0.2 };
  const ridges = Array.from({ length: 9 }, (_, ridge) => {
    const height = wheelY + (ridge - 4) * wheel.height * 0.1;
    return `M${wheelX - wheel.width * 0.28} ${height.toFixed(1)}h${(wheel.width * 0.56).toFixed(1)}`;
  });

  const small = Object.entries(places).flatMap(([id, place]) => {
    // Object.entries gives the keys as strings, and includes would match none of the numbers.
    const button = Number(id) as MouseButton;
    if ([Left, Right, Middle, SCROLLUP, SCROLLDOWN].includes(button)) return [];
    const isAtSide = button === Forward || button === Back;
    const [w, h] = isAtSide
      ? [shellWidth * 0.075, shellHeight * 0.125]
      : [shellWidth * 0.19, shellHeight * 0.062];
    return [`<rect ${box(place, w, h)} fill="url(#button)" stroke="#191b22" stroke-width="1.5"/>`];
  });

  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">
<defs>
<linearGradient id="shell" x1="0" y1="0" x2="1" y2="1"><stop offset="0" stop-color="#4b5162"/><stop offset=".5" stop-color="#2f3440"/><stop offset="1" stop-color="#1e2129"/></linearGradient>
<linearGradient id="button" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#6d7589"/><stop offset="1" stop-color="#444a5a"/></linearGradient>
<linearGradient id="light" x1="0" y1="0" x2="1" y2="1"><stop offset="0" stop-color="#74ebd5"/><stop offset="1" stop-color="#71a4f1"/></linearGradient>
<filter id="shadow" x="-20%" y="-20%" width="140%" height="140%"><feDropShadow dx="0" dy="6" stdDeviation="7" flood-color="#20242e" flood-opacity=".35"/></filter>
</defs>
<path d="${outline}" fill="url(#shell)" filter="url(#shadow)"/>
<path d="${outline}" fill="none" stroke="#646c80" stroke-width="1"/>
<path d="${seams}" fill="none" stroke="#14161b" stroke-width="2"/>
<path d="M${at(-0.07, 0.83)}L${at(0, 0.8, 0.07, 0.83)}" fill="none" stroke="url(#light)" stroke-width="4" stroke-linecap="round" stroke-linejoin="round"/>
<rect ${box([wheelX, wheelY], wheel.width, wheel.height)} fill="#14161b" stroke="url(#light)" stroke-width="2"/>
<path d="${ridges.join('')}" stroke="#5a6174" stroke-width="3" stroke-linecap="round"/>
${small.join('\n')}
</svg>`;
  // Encoding is needed because the # of the colours and of url(#shell) would otherwise begin the
  // fragment of the address.
  return `data:image/svg+xml,${encodeURIComponent(svg)}`;
}

function box([x, y]: readonly [number, number], width: number, height: number): string {
  const [left, top] = [x - width / 2, y - height / 2].map((edge) => edge.toFixed(1));
  // Half the shorter side rounds the ends fully.
  const round = (Math.min(width, height) / 2).toFixed(1);
  return `x="${left}" y="${top}" width="${width.toFixed(1)}" height="${height.toFixed(1)}" rx="${round}"`;
}
