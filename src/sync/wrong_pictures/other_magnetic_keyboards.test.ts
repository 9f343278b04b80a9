/*
 * Runs first edits on two models with magnetic owners that share one desk, stopped after both
 * groups. Each group passes its list of edits through `oneOfEach` first.
 */
import { afterAll, describe, vi } from 'vitest';
import { Desk } from '../testing/desk';
import * as kinds from '../testing/kinds_of_edits';
import { tryFirstEdits } from '../testing/try_first_edits';

vi.mock('../../driver_link/sleep', () => import('../testing/fast_sleep'));

const [older, soldered] = [985, 2311];

const desk = Desk.start({ models: [older, soldered] });
afterAll(() => desk.stop());

describe('an older keyboard', () => {
  tryFirstEdits(
    desk,
    older,
    kinds.magneticOwners,
    kinds.oneOfEach([...kinds.functions, ...kinds.advancedKeys, ...kinds.travels, ...kinds.configurations]),
  );
});

// Takes the same kinds as the group above except `kinds.functions`.
describe('a keyboard with soldered switches', () => {
  tryFirstEdits(
    desk,
    soldered,
    kinds.magneticOwners,
    kinds.oneOfEach([...kinds.advancedKeys, ...kinds.travels, ...kinds.configurations]),
  );
});
