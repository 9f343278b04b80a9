/*
 * Puts one model through first edits of functions, travels and configurations on its own desk,
 * with `worn` and `other` owners taken from separate lists.
 */
import { afterAll, vi } from 'vitest';
import { Desk } from '../testing/desk';
import * as kinds from '../testing/kinds_of_edits';
import { tryFirstEdits } from '../testing/two_keyboards';

vi.mock('../../driver_link/sleep', () => import('../testing/fast_sleep'));

const model = 985;

const desk = Desk.start({ models: [model] });
afterAll(() => desk.stop());

tryFirstEdits(desk, model, { worn: kinds.onWorn, other: [...kinds.onOther, ...kinds.tunedOnOther] }, [
  ...kinds.functions,
  ...kinds.travels,
  ...kinds.configurations,
]);
