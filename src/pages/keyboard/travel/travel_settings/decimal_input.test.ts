/*
 * Pins how typed text becomes a distance within its limits.
 */
import { expect, test } from 'vitest';
import { readDecimal } from './decimal_input';

const limits = { min: 0.1, max: 2, step: 0.01 };

// In '1,2.5' the comma is dropped, so 12.5 is capped at 2; '1.2.3' is no number and gives the
// minimum.
test.each([
  ['0.25', 0.25],
  ['0,25', 0.25],
  ['0.25mm', 0.25],
  ['.5', 0.5],
  ['1.2345', 1.23],
  ['7', 2],
  ['-1', 0.1],
  ['1,2.5', 2],
  ['1.2.3', 0.1],
  ['', 0.1],
  ['abc', 0.1],
])('%j is read as %f mm', (text, mm) => {
  expect(readDecimal(text, limits)).toBe(mm);
});

test('the step says how many decimals count', () => {
  expect(readDecimal('1.235', { ...limits, step: 0.005 })).toBe(1.235);
  expect(readDecimal('1.26', { ...limits, step: 0.1 })).toBe(1.3);
});
