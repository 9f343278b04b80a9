export interface BoardSize {
  /** Of the screen, in pixels. */
  kbW: number;
  kbH: number;
  /** Of a painted cell, and of the gap beside it, in canvas pixels. */
  pxSize: number;
  space: number;
}

/** Gaps take a part of their cell's colour: free, they would make every picture look dull. */
export const colourOfGaps = 0.7;

/** Each pixel as a square cell on the canvas. */
export function cellsOf(pixels: ImageData, { kbW, kbH, pxSize, space }: BoardSize): ImageData {
  const step = pxSize + space;
  const cells = new ImageData(kbW * step, kbH * step);
  const from = new Uint32Array(pixels.data.buffer);
  const to = new Uint32Array(cells.data.buffer);
  for (let y = 0; y < kbH; y += 1) {
    for (let x = 0; x < kbW; x += 1) {
      const pixel = from[y * kbW + x]!;
      const gap = (pixel & 0xffffff) + Math.round(255 * colourOfGaps) * 0x1000000;
      for (let line = 0; line < step; line += 1) {
        const start = (y * step + line) * cells.width + x * step;
        to.fill(gap, start, start + step);
        if (line < pxSize) to.fill(pixel, start, start + pxSize);
      }
    }
  }
  return cells;
}

/** One pixel for each cell. */
export function pixelsOf(cells: ImageData, { kbW, kbH, pxSize, space }: BoardSize): ImageData {
  const step = pxSize + space;
  const pixels = new ImageData(kbW, kbH);
  const from = new Uint32Array(cells.data.buffer);
  const to = new Uint32Array(pixels.data.buffer);
  for (let y = 0; y < kbH; y += 1)
    for (let x = 0; x < kbW; x += 1) to[y * kbW + x] = from[y * step * cells.width + x * step]!;
  return pixels;
}

/** Black and white alone, by how bright each pixel is. */
export function makeGray({ data }: ImageData): void {
  for (let at = 0; at < data.length; at += 4) {
    const luma = 0.299 * data[at]! + 0.587 * data[at + 1]! + 0.114 * data[at + 2]!;
    data.fill(luma >= 128 ? 255 : 0, at, at + 3);
  }
}
