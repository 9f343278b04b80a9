/*
 * Runs the same first-visit trial once for each device protocol. One table supplies both the
 * models that the shared desk knows and the test cases, and the desk is cleared after each case
 * and stopped at the end.
 */
import { afterAll, afterEach, test, vi } from 'vitest';
import { tryFirstVisits } from '../testing/broken_roads';
import { Desk } from '../testing/desk';

vi.mock('../../common/sleep', () => import('../testing/fast_sleep'));

/** One of each protocol. */
const models = {
  CommonKbVq5088: { id: 2116, version: 0x400, radioVersion: 0x501 },
  CommonKbWangBaReset: { id: 2717 },
  CommonKbYc3121V300: { id: 2311 },
  CommonKbYc3123: { id: 2644 },
  CommonKbPan1086: { id: 2152 },
  CommonKbSharedLayout: { id: 2177 },
  CommonKbPrecision: { id: 3901 },
  CommonKbVq6609: { id: 3032 },
  CommonKbVq6602: { id: 3318 },
  CommonKbYc500: { id: 985 },
  CommonKbYc500ReportRate: { id: 1762 },
  CommonMSCH585: { id: 9998 },
  CommonMsPan1080: { id: 9997 },
  commonAudio: { id: -2 },
};

/**
 * The entry with id -2 is filtered out here, so the desk is started with thirteen ids while the
 * trial still runs for all fourteen entries.
 */
const desk = Desk.start({
  layers: 2,
  models: Object.values(models)
    .map(({ id }) => id)
    .filter((id) => id > 0),
});
afterEach(() => desk.clear());
afterAll(() => desk.stop());

test.each(Object.entries(models))(
  '%s: a device is known for what it is, whichever question it misses',
  async (_, options) => {
    await tryFirstVisits(desk, options);
  },
);
