/*
 * Checks pageEntries through its output written as text, where an ellipsis is its first and last
 * hidden page in brackets. The rows cover no pages, the longest full list, and a current page near
 * the start, in the middle and near the end.
 */
import { expect, test } from 'vitest';
import { pageEntries } from './data_table_pages';

test.each([
  [1, 0, ''],
  [9, 9, '1 2 3 4 5 6 7 8 9'],
  [1, 10, '1 2 3 4 5 6 7 [8-9] 10'],
  [6, 20, '1 [2-3] 4 5 6 7 8 [9-19] 20'],
  [16, 20, '1 [2-13] 14 15 16 17 18 19 20'],
])('page %i of %i is among %s', (current, count, expected) => {
  const entries = pageEntries(current, count).map((entry) =>
    entry.type === 'page' ? entry.page : `[${entry.range.join('-')}]`,
  );
  expect(entries.join(' ')).toBe(expected);
});
