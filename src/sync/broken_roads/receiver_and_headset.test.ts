/*
 * Tries a headset with the shared suites, and receivers by disturbing one report at a time while
 * they are read. An undisturbed comeback first gives the list of reports; then each place in it is
 * met with one trouble after another, and the version must come out the same.
 */
import { afterAll, afterEach, describe, expect, test, vi } from 'vitest';
import { answerTroubles, inTrouble, tryComebacks, tryEdits } from '../testing/broken_roads';
import { Desk, soon } from '../testing/desk';
import { volume } from '../testing/edits';

vi.mock('../../common/sleep', () => import('../testing/fast_sleep'));

const desk = Desk.start({ models: [] });
afterEach(() => desk.clear());
afterAll(() => desk.stop());

describe('a headset', () => {
  const headset = -2;
  tryEdits(desk, headset, [volume]);
  tryComebacks(desk, headset, volume, volume);
});

test.each([
  ['PAN1080', 2726],
  ['CH585', 2379],
])('a %s receiver tells its versions in spite of trouble with any report', async (_, id) => {
  const receiver = await desk.plugKnown(id);
  const { version } = structuredClone(receiver.wj.deviceType);
  const comeBack = async () => {
    await receiver.pullOut();
    await soon(() => expect(receiver.wj.isOnline).toBe(false));
    await receiver.plugIn();
    await receiver.isReady();
  };
  await receiver.forgetReports();
  await comeBack();
  const reports = await receiver.commands();
  for (const place of reports.keys()) {
    // `comeBack` already pulls the receiver out by itself.
    for (const how of answerTroubles.filter((trouble) => trouble !== 'pulled')) {
      await inTrouble(receiver, how, [place, reports], comeBack);
      expect(receiver.wj.deviceType.version, `report ${place} is ${how}`).toEqual(version);
    }
  }
  // Shows that a real version was compared in the rounds above, not an empty one.
  expect(version!.usb).toBe(0x24);
});
