/*
 * Plugs in two keyboards of one model, edits one key's travel on the second, and checks that
 * knownKeysOf reports each keyboard's own value.
 */
import { afterAll, afterEach, expect, test, vi } from 'vitest';
import { knownKeysOf } from './known_keys';
import { Desk } from './testing/desk';
import { travel } from './testing/edits';

vi.mock('../common/sleep', () => import('./testing/fast_sleep'));

const desk = Desk.start();
afterEach(() => desk.clear());
afterAll(() => desk.stop());

test('of two keyboards of one model each has its own travels', async () => {
  const [first, second] = [await desk.plugKnown(), await desk.plugKnown()];
  await second.edit(() => travel(1, 'KeyA'));
  const travelsOfA = [first, second].map(
    ({ wj }) => knownKeysOf(wj)!.磁轴[0]!.modes.find(({ original }) => original === 4)!.travel,
  );
  // The first keeps 2 while the second has the edited 1.
  expect(travelsOfA).toEqual([2, 1]);
});
