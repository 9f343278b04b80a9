import { fontArrivals } from '../theme/fonts';

const widths = new Map<string, number>();
let measuredAt = -1;
let pen: CanvasRenderingContext2D | null;

/** The width of a text's longest line in em, told without laying the page out. */
export function textWidth(text: string): number {
  if (measuredAt !== fontArrivals()) {
    widths.clear();
    measuredAt = fontArrivals();
  }
  let width = widths.get(text);
  if (width === undefined) {
    pen ??= document.createElement('canvas').getContext('2d')!;
    pen.font = '100px "Source Han Sans SC", sans-serif';
    width = Math.max(...text.split('\n').map((line) => pen!.measureText(line).width / 100));
    widths.set(text, width);
  }
  return width;
}
