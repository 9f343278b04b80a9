/*
 * Runs the shared suites of trouble against two keyboards, a plain one and an older one, with the
 * same list of edits for both and no magnetic ones.
 */
import { afterAll, afterEach, describe, vi } from 'vitest';
import { tryComebacks, tryEdits, tryGivenUpEdits } from '../testing/broken_roads';
import { Desk } from '../testing/desk';
import {
  anotherKey,
  debounce,
  halfPair,
  keyEdits,
  light,
  macroPlayedAnew,
  otherLayer,
  sideLight,
  sleepTime,
} from '../testing/edits';

vi.mock('../../common/sleep', () => import('../testing/fast_sleep'));

const [plain, older] = [2811, 853];

const desk = Desk.start({ layers: 2, models: [plain, older] });
afterEach(() => desk.clear());
afterAll(() => desk.stop());

describe.each([
  ['a plain keyboard', plain],
  ['an older keyboard', older],
])('%s', (_, id) => {
  tryEdits(desk, id, [
    ...keyEdits,
    macroPlayedAnew,
    halfPair,
    light,
    sideLight,
    sleepTime,
    debounce,
    otherLayer,
  ]);
  tryGivenUpEdits(desk, id, keyEdits.slice(1), anotherKey);
  // The first key edit, left out of the suite above, is given here as the second of two edits.
  tryComebacks(desk, id, anotherKey, keyEdits[0]!);
});
