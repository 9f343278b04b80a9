/*
 * Walks the size warning through its states by feeding each result back into `checkSize`, with no
 * window or timer needed.
 */
import { expect, test } from 'vitest';
import { checkSize, dismiss, noWarning } from './size_check';

const size = (width: number, height: number) => ({ width, height });

test('a window that is too small is warned of once, and again when it shrinks further in either direction', () => {
  const first = checkSize(noWarning, size(1200, 800));
  expect(first.shown).toBe('first');
  expect(checkSize(first, size(1100, 700)).shown).toBe('first');

  const dismissed = dismiss(size(1200, 800));
  // Wider than the dismissed 1200 and equally high: only a strictly smaller side counts as
  // shrinking.
  expect(checkSize(dismissed, size(1250, 800)).shown).toBe('none');
  for (const smaller of [size(1250, 700), size(1100, 800)]) {
    const second = checkSize(dismissed, smaller);
    expect(second.shown).toBe('second');
    expect(checkSize(second, size(1000, 600)).shown).toBe('second');
    // Reaching 1280 × 720 forgets the dismissal too, so one pixel less starts over with the first
    // warning.
    expect(checkSize(checkSize(second, size(1280, 720)), size(1279, 720)).shown).toBe('first');
  }
});
