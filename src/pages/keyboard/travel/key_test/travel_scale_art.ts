/*
 * Builds the SVG for the travel scale: a track, a fill bar, a dead zone shape without an outline
 * yet, and ticks with labels on both sides. The exported name functions give the parts their ids,
 * and the chart finds them again through the same functions.
 */
import { palette, svgArt, svgText } from '../../../../ui_kit';

/** The bar that fills as a key goes down. */
export const track = { x: 12, y: 5, width: 30, height: 172 };
/** One tick line stands for a tenth of a millimetre. */
export const tickCount = 35;
/** Every fifth line is a long one, with its depth beside it. */
export const ticksPerLabel = 5;

export const nameOfTick = (side: 'left' | 'right', tick: number) =>
  `scale_line_${side}_${String(tick).padStart(2, '0')}`;
export const nameOfLabel = (tick: number) => `scale_text_${String(tick).padStart(2, '0')}`;

function drawTick(tick: number): string {
  // Ticks are 5 px apart: tick 10 is at y 56, and the last, 34, at y 176, just inside the height
  // of 177.
  const y = 6 + tick * 5;
  const length = tick % ticksPerLabel === 0 ? 10 : 5;
  const line = (side: 'left' | 'right', x: number) =>
    `<rect id="#${nameOfTick(side, tick)}" x="${x}" y="${y - 0.5}" width="${length}" height="1" />`;
  // Both sides keep 2 px from the track, so a long left tick starts at x 0.
  return line('left', track.x - 2 - length) + line('right', track.x + track.width + 2);
}

const drawLabel = (tick: number) =>
  svgText({
    part: nameOfLabel(tick),
    x: track.x + track.width + 14,
    y: 6 + tick * 5 + 4,
    size: 11,
    colour: palette.grey,
    text: (tick / 10).toFixed(2),
  });

function drawScale(): string {
  const { x, y, width, height } = track;
  const bar = (id: string, fill: string) =>
    `<rect id="#${id}" x="${x}" y="${y}" width="${width}" height="${height}" rx="6" fill="${fill}" />`;
  const ticks = Array.from({ length: tickCount }, (_, tick) => tick);
  return [
    bar('track', palette.lightGrey),
    bar('fill', palette.highlight),
    `<path id="#deadzone" fill="${palette.deadZone}" />`,
    ...ticks.map(drawTick),
    ...ticks.filter((tick) => tick % ticksPerLabel === 0).map(drawLabel),
  ].join('');
}

export const travelScaleArtTable = { 按压测试图_带刻度: svgArt(79, 177, { default: drawScale() }) };
