import { afterAll, afterEach, describe, vi } from 'vitest';
import { tryComebacks, tryEdits } from '../testing/broken_roads';
import { Desk } from '../testing/desk';
import { volume } from '../testing/edits';

vi.mock('../../driver_link/sleep', () => import('../testing/fast_sleep'));

const desk = Desk.start({ models: [] });
afterEach(() => desk.clear());
afterAll(() => desk.stop());

describe('a headset', () => {
  const headset = -2;
  tryEdits(desk, headset, [volume]);
  tryComebacks(desk, headset, volume, volume);
});
