/*
 * Checks the usual bounds of a window and the choice of its display on plain rectangles. The table
 * covers the scaling of low displays and the cap, which is reached at 1106 pixels: 829.5 rounds to
 * 830, a scale of 1.
 */
import { expect, test } from 'vitest';
import { displayOf, usualBounds } from './window_size';

test.each([
  { height: 720, size: [1038, 540] },
  { height: 768, size: [1107, 576] },
  { height: 900, size: [1297, 675] },
  { height: 1080, size: [1557, 810] },
  { height: 1106, size: [1595, 830] },
  { height: 2160, size: [1595, 830] },
])('a display $height px high gets a window of $size', ({ height, size }) => {
  const { width, height: windowHeight } = usualBounds(height, { x: 0, y: 0, width: 1920, height });
  expect([width, windowHeight]).toEqual(size);
});

test('the position reckons with the size before it was rounded', () => {
  // Down the screen, 40 + (701 - 576) / 2 is 102.5, which is floored to 102.
  const area = { x: 7, y: 40, width: 1367, height: 701 };
  // 1595 and 830 times 576 / 830 are 1106.89 and 576.
  expect(usualBounds(768, area)).toEqual({ x: 137, y: 102, width: 1107, height: 576 });
});

test('a window belongs to the display that shows most of it', () => {
  const display = (x: number, isPrimary: boolean) => {
    const area = { x, y: 0, width: 1000, height: 800 };
    return { ...area, workArea: area, isPrimary, scaleFactor: 1 };
  };
  const displays = [display(0, true), display(1000, false)];
  const windowAt = (x: number) => ({ x, y: 100, width: 400, height: 300 });
  // From 700 to 1100, 300 pixels lie on the first display and 100 on the second.
  expect(displayOf(windowAt(700), displays).x).toBe(0);
  expect(displayOf(windowAt(900), displays).x).toBe(1000);
  // It touches neither display, so the primary one stays the best.
  expect(displayOf(windowAt(5000), displays).x).toBe(0);
});
