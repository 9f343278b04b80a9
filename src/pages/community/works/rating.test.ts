/*
 * Checks the arithmetic of ratings without a server: scoreAfter gives the score to send, and rated
 * gives the entry to show once that score is accepted. Each row of the table feeds the first
 * result into the second.
 */
import { expect, test } from 'vitest';
import type { BitImageListEntry } from '../../../cloud';
import { rated, scoreAfter } from './rating';

const entry = (my_score: number, like_count = 5, dislike_count = 5) =>
  ({ my_score, like_count, dislike_count }) as BitImageListEntry;

test.each([
  // before, pressed, among the own likes; sent, likes, dislikes
  [0, 1, false, 1, 6, 5],
  [1, 1, false, 0, 4, 5],
  [-1, 1, false, 1, 6, 4],
  [0, -1, false, -1, 5, 6],
  [-1, -1, false, 0, 5, 4],
  [1, -1, false, -1, 4, 6],
  [0, 1, true, 0, 5, 5],
] as const)(
  'rated %i and pressed %i, own likes: %s',
  (before, pressed, isInMyLikes, sent, likes, dislikes) => {
    expect(scoreAfter(entry(before), pressed, isInMyLikes)).toBe(sent);
    expect(rated(entry(before), sent)).toEqual(entry(sent, likes, dislikes));
  },
);

test('no count falls below zero, and none appears that the server has not told', () => {
  // The old like is taken from a count of 0, which stays 0, while the dislikes rise from 0 to 1.
  expect(rated(entry(1, 0, 0), -1)).toEqual(entry(-1, 0, 1));
  expect(rated({ my_score: 0 } as BitImageListEntry, 1)).toEqual({ my_score: 1 });
});
