/*
 * Checks the sizes of preview and dialog, first as exact numbers in a large window and then as
 * upper bounds in a small one.
 */
import { expect, test } from 'vitest';
import { importBoxSize } from './import_box';

const window = { width: 1920, height: 1080 };

test.each([
  [160, 80, 400, 200, 560, 440],
  [128, 128, 384, 384, 544, 624],
  [240, 135, 600, 337.5, 760, 577.5],
  [60, 9, 900, 135, 1060, 400],
  [9, 7, 135, 105, 500, 400],
  [80, 160, 300, 400, 500, 640],
])('a screen of %i x %i is shown in %i x %i', (kbW, kbH, width, height, dialogWidth, dialogHeight) => {
  expect(importBoxSize(kbW, kbH, window)).toEqual({
    box: { width, height },
    dialog: { width: dialogWidth, height: dialogHeight },
  });
});

// The two long shapes take the branches for extreme ratios, the square one is simply tripled to
// 384 and then cut down.
test.each([
  [428, 142],
  [142, 428],
  [128, 128],
])('a screen of %i x %i fits into a small window', (kbW, kbH) => {
  const { box } = importBoxSize(kbW, kbH, { width: 1024, height: 640 });
  // The window less its margins: 1024 - 240 = 784, and 640 - 320 = 320 for the height.
  expect(box.width).toBeLessThanOrEqual(784);
  expect(box.height).toBeLessThanOrEqual(320);
});
