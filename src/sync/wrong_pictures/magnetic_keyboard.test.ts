/*
 * Runs first edits on one model in two groups that share a single desk, stopped once both are
 * done. The second group swaps key functions and configurations for advanced keys, travels, dead
 * zones and switch types.
 */
import { afterAll, describe, vi } from 'vitest';
import { Desk } from '../testing/desk';
import * as kinds from '../testing/kinds_of_edits';
import { tryFirstEdits } from '../testing/try_first_edits';

vi.mock('../../common/sleep', () => import('../testing/fast_sleep'));

const model = 2116;

const desk = Desk.start({ models: [model] });
afterAll(() => desk.stop());

describe('what keys do', () => {
  tryFirstEdits(desk, model, kinds.magneticOwners, [...kinds.functions, ...kinds.configurations]);
});

describe('how far they travel', () => {
  const { worn, other } = kinds.magneticOwners;
  // Builds a new owners object, so `kinds.magneticOwners` itself stays without `setByOthers`.
  tryFirstEdits(desk, model, { worn: [...worn, kinds.setByOthers], other }, [
    ...kinds.advancedKeys,
    ...kinds.travels,
    ...kinds.topDeadZones,
    ...kinds.switchTypes,
  ]);
});
