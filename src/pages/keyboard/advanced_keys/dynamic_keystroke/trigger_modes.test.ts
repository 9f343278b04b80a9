/*
 * Checks, on a strip of 322 px, that a drawn bar gives the expected modes, that withoutAction
 * undoes it completely, and that drawing it again at the width from barWidths changes nothing.
 */
import { describe, expect, it } from 'vitest';
import { barWidths, dotSize, withBar, withoutAction } from './trigger_modes';

// 100 px from one point to the next
const strip = 322;

describe('the bar of a point', () => {
  // The spacing is (322 - 22) / 3 = 100 px, so the limits lie at 22, 122 and 222 px. A width has
  // to exceed its limit, hence the pairs 122/123 and 222/223.
  it.each([
    [0, 22, [1, 0, 0, 0]],
    [0, 23, [2, 0, 0, 0]],
    [0, 122, [2, 0, 0, 0]],
    [0, 123, [3, 2, 0, 0]],
    [0, 222, [3, 2, 0, 0]],
    [0, 223, [3, 3, 2, 0]],
    [1, 122, [0, 2, 0, 0]],
    [1, 200, [0, 3, 2, 0]],
    [2, 100, [0, 0, 2, 0]],
  ])('at point %i, drawn %i px wide, means %j and is taken back by a click', (point, width, modes) => {
    const drawn = withBar([0, 0, 0, 0], point, width, strip);
    expect(drawn).toEqual(modes);
    expect(withoutAction(drawn, point)).toEqual([0, 0, 0, 0]);
    // Released and drawn anew it keeps its meaning.
    expect(withBar(drawn, point, barWidths(drawn, strip)[point]!, strip)).toEqual(modes);
    expect(withBar(drawn, point, dotSize, strip)).toEqual([0, 0, 0, 0].with(point, 1));
  });
});
