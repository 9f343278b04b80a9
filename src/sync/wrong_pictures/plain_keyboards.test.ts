/*
 * Runs first edits on two plain models that share one desk, stopped after both groups.
 */
import { afterAll, describe, vi } from 'vitest';
import { Desk } from '../testing/desk';
import * as kinds from '../testing/kinds_of_edits';
import { tryFirstEdits } from '../testing/try_first_edits';

vi.mock('../../driver_link/sleep', () => import('../testing/fast_sleep'));

const [plain, older] = [2811, 853];

const desk = Desk.start({ models: [plain, older] });
afterAll(() => desk.stop());

/**
 * Serves both groups: the first takes it whole, the second takes what `oneOfEach` makes of it.
 */
const edits = [...kinds.functions, ...kinds.otherPairs, ...kinds.configurations];

describe('a plain keyboard', () => {
  tryFirstEdits(desk, plain, kinds.plainOwners, edits);
});

describe('an older keyboard', () => {
  tryFirstEdits(desk, older, kinds.plainOwners, kinds.oneOfEach(edits));
});
