/*
 * Checks the stroke and zoom arithmetic with cells written as "x,y" and a box of 480 by 240.
 */
import { expect, test } from 'vitest';
import { cellsBetween, wholeView, zoom } from './stroke';

// From 0,0 to 6,3 each step adds half a cell to y, and 0.5 is rounded up to 1.
test.each([
  ['6,3', '0,0 1,1 2,1 3,2 4,2 5,3 6,3'],
  ['0,-3', '0,0 0,-1 0,-2 0,-3'],
  ['1,1', '1,1'],
])('a fast stroke from 0,0 to %s has no gaps', (to, cells) => {
  const [x, y] = to.split(',').map(Number);
  const between = cellsBetween({ x: 0, y: 0 }, { x: x!, y: y! });
  expect(between.map((cell) => `${cell.x},${cell.y}`).join(' ')).toBe(cells);
});

test('zooming keeps the point under the pointer, and ends with the whole board', () => {
  const box = { width: 480, height: 240 };
  const at = { x: 100, y: 50 };
  let view = wholeView;
  for (let turn = 0; turn < 5; turn += 1) view = zoom(view, 1, at, box);
  // The fifth turn would pass the largest scale and changes nothing. x is 100 - 100 * 5 = -400.
  expect(view).toEqual({ scale: 5, x: -400, y: -200 });
  for (let turn = 0; turn < 5; turn += 1) view = zoom(view, -1, { x: 480, y: 0 }, box);
  expect(view.scale).toBe(1);
  expect([Math.abs(view.x), Math.abs(view.y)]).toEqual([0, 0]);
});
