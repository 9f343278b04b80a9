/*
 * Checks the order of a feed's items and the limit on those that wait, with a single reader.
 */
import { expect, test } from 'vitest';
import { Feed } from './feed';

test('who follows gets everything in order, and one who stopped reading costs no more than the newest', async () => {
  const feed = new Feed<number>();
  const ending = new AbortController();
  const reader = feed.follow(ending.signal);
  feed.send(-1);
  expect((await reader.next()).value).toBe(-1);
  const next = reader.next();
  // Nothing is awaited in this loop, so the reader wakes after it: 4000 to 4999 are left, and
  // `next` gets 4000.
  for (let item = 0; item < 5000; item += 1) feed.send(item);
  expect((await next).value).toBeLessThanOrEqual(4000);
  const kept: number[] = [];
  while (kept.at(-1) !== 4999) kept.push((await reader.next()).value);
  expect(kept.length).toBeLessThanOrEqual(1000);
  expect(kept).toEqual(kept.map((_, at) => kept[0]! + at));
  const last = reader.next();
  ending.abort();
  expect((await last).done).toBe(true);
});
