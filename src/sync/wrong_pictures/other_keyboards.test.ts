/*
 * Runs first edits on four models that share one desk, stopped after the last group. Two lists of
 * edits serve them: the models with magnetic owners draw on one, those with plain owners on the
 * other. Only 2811 gets its list whole, the rest pass theirs through `oneOfEach`.
 */
import { afterAll, describe, vi } from 'vitest';
import { Desk } from '../testing/desk';
import * as kinds from '../testing/kinds_of_edits';
import { tryFirstEdits } from '../testing/try_first_edits';

vi.mock('../../common/sleep', () => import('../testing/fast_sleep'));

const [olderMagnetic, soldered, plain, olderPlain] = [985, 2311, 2811, 853];

const desk = Desk.start({ models: [olderMagnetic, soldered, plain, olderPlain] });
afterAll(() => desk.stop());

const ofMagnetic = [...kinds.advancedKeys, ...kinds.travels, ...kinds.configurations];
const ofPlain = [...kinds.functions, ...kinds.otherPairs, ...kinds.configurations];

describe('an older magnetic keyboard', () => {
  // Functions are added here, not in `ofMagnetic`, because the soldered group uses that list
  // without them.
  const edits = kinds.oneOfEach([...kinds.functions, ...ofMagnetic]);
  tryFirstEdits(desk, olderMagnetic, kinds.magneticOwners, edits);
});

describe('a keyboard with soldered switches', () => {
  tryFirstEdits(desk, soldered, kinds.magneticOwners, kinds.oneOfEach(ofMagnetic));
});

describe('a plain keyboard', () => {
  tryFirstEdits(desk, plain, kinds.plainOwners, ofPlain);
});

describe('an older plain keyboard', () => {
  tryFirstEdits(desk, olderPlain, kinds.plainOwners, kinds.oneOfEach(ofPlain));
});
