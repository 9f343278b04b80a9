/*
 * Runs three shared suites of trouble against one keyboard model on a desk with two layers: key
 * and magnetic edits, edits that are given up, and comebacks. The tests share that desk, which is
 * cleared after each.
 */
import { afterAll, afterEach, vi } from 'vitest';
import { tryComebacks, tryEdits, tryGivenUpEdits } from '../testing/broken_roads';
import { Desk } from '../testing/desk';
import { anotherKey, keyEdits, macroPlayedAnew, magneticEdits, otherLayer } from '../testing/edits';

vi.mock('../../common/sleep', () => import('../testing/fast_sleep'));

const model = 985;

const desk = Desk.start({ layers: 2, models: [model] });
afterEach(() => desk.clear());
afterAll(() => desk.stop());

tryEdits(desk, model, [...keyEdits, macroPlayedAnew, ...magneticEdits, otherLayer]);
tryGivenUpEdits(desk, model, magneticEdits, anotherKey);
tryComebacks(desk, model, magneticEdits[0]!, magneticEdits[2]!);
