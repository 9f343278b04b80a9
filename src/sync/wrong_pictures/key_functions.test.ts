/*
 * Runs the first-edit tests for function and configuration edits on one simulated device model.
 */
import { afterAll, vi } from 'vitest';
import { Desk } from '../testing/desk';
import * as kinds from '../testing/kinds_of_edits';
import { tryFirstEdits } from '../testing/try_first_edits';

// Vitest hoists this above the imports, so the modules they load get the replaced sleep too.
vi.mock('../../driver_link/sleep', () => import('../testing/fast_sleep'));

const desk = Desk.start();
afterAll(() => desk.stop());

tryFirstEdits(desk, 2116, kinds.magneticOwners, [...kinds.functions, ...kinds.configurations]);
