/*
 * Checks how a picture is fitted to a screen, how the bounds of its content are found, and which
 * bytes the pixels become.
 */
import { expect, test } from 'vitest';
import {
  calculateAutoSize,
  calculateDataPos,
  cImageDataToScreenData,
  type ScreenPixel,
} from './screen_pixels';

/**
 * Lists pixels row by row; `lit` is keyed by "x,y", and what it leaves out is black.
 */
const raster = (w: number, h: number, lit: Record<string, number>): ScreenPixel[] =>
  Array.from({ length: w * h }, (_, at) => {
    const [x, y] = [at % w, Math.floor(at / w)];
    return { x, y, rgb: lit[`${x},${y}`] ?? 0 };
  });

// First case: the picture's ratio of 2 exceeds the screen's 1, so the width fills 128, the height
// becomes 64, and (128 - 64) / 2 puts it at y 32.
test.each([
  [320, 160, 128, 128, { x: 0, y: 32, w: 128, h: 64 }],
  [100, 200, 160, 80, { x: 60, y: 0, w: 40, h: 80 }],
  [65, 7, 65, 7, { x: 0, y: 0, w: 65, h: 7 }],
  [428, 142, 428, 142, { x: 0, y: 0, w: 428, h: 142 }],
])('a picture of %i x %i on a screen of %i x %i', (width, height, W, H, box) => {
  expect(calculateAutoSize({ width, height }, W, H)).toEqual(box);
});

test('the pixels of a picture in the order and colours of a screen', () => {
  // 0x070307 is not black, yet 16 bits drop the low three, two and three bits of its channels,
  // leaving 0. Only the 24-bit check below sees it.
  const pixels = raster(4, 3, { '1,0': 0xff0000, '2,2': 0xffffff, '2,1': 0x070307 });
  const rect = calculateDataPos(pixels);
  expect(rect).toEqual({ left: 1, top: 0, right: 3, bottom: 3 });
  // High byte first: red is 0xf800.
  const [red, white] = [
    [0xf8, 0],
    [0xff, 0xff],
  ];
  const black = [0, 0];
  expect(cImageDataToScreenData(pixels, rect, '16')).toEqual([red, black, black, black, black, white].flat());
  expect(cImageDataToScreenData(pixels, rect, '16', 'row')).toEqual(
    [red, black, black, black, black, white].flat(),
  );
  const column = { left: 2, top: 0, right: 3, bottom: 3 };
  expect(cImageDataToScreenData(pixels, column, '24')).toEqual([0, 0, 0, 7, 3, 7, 255, 255, 255]);
  // A mode without an encoder yields no bytes.
  expect(cImageDataToScreenData(pixels, rect, 'single')).toEqual([]);
});

test('what the eraser leaves counts as content, black does not', () => {
  // The far edges lie one past the pixel, so a single one at 5, 7 ends at 6, 8.
  expect(calculateDataPos(raster(9, 9, { '5,7': 1 }))).toEqual({ left: 5, top: 7, right: 6, bottom: 8 });
  expect(calculateDataPos(raster(9, 9, {}))).toEqual({ left: 0, top: 0, right: 0, bottom: 0 });
});
