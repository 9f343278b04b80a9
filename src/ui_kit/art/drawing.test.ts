/*
 * Checks that `svgArt` renumbers gradients for each state and keeps references in step.
 */
import { expect, test } from 'vitest';
import { gradient, svgArt } from './drawing';

test('the states of a picture keep definitions of their own: those of a hidden state do not paint', () => {
  const shade = gradient(1);
  const state = `${shade.definition}<rect fill="${shade.url}" />`;
  // Both states use number 1: `off` keeps `__id__1`, `on` gets 1 * 100 + 1, `__id__101`.
  const { str } = svgArt(8, 8, { off: state, on: state });
  const defined = [...str.matchAll(/<linearGradient id="(\w+)"/g)].map(([, id]) => id);
  const used = [...str.matchAll(/url\(#(\w+)\)/g)].map(([, id]) => id);
  expect(new Set(defined).size).toBe(2);
  expect(used).toEqual(defined);
});
