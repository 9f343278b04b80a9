/*
 * Checks the wording of sinceThen against a fixed present. Parts of a unit are dropped: 26 hours
 * count as one day, hence "yesterday".
 */
import { expect, test } from 'vitest';
import { sinceThen } from './since_then';

const now = 1_700_000_000;

test.each([
  [50, 'en', 'now'],
  [90, 'en', '1 minute ago'],
  [26 * 3600, 'en', 'yesterday'],
  [3 * 86_400, 'zh-CN', '3天前'],
  [400 * 86_400, 'de', 'letztes Jahr'],
  // The clock of another computer may be ahead.
  [-120, 'en', 'in 2 minutes'],
])('%i seconds ago in %s is "%s"', (passed, language, text) => {
  expect(sinceThen(now - passed, now, language)).toBe(text);
});
