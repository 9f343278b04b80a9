/*
 * Checks that overlapping exchanges share one rest of the wireless loop, with the driver call
 * replaced by a recorder of modes.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { DriverClient } from '../driver_link';
import { startWirelessLoop, whileWirelessLoopRests } from './wireless_loop';

afterEach(() => vi.restoreAllMocks());

test('the wireless loop runs again when the last exchange has ended, also with a failure', async () => {
  const changes: string[] = [];
  vi.spyOn(DriverClient, 'changeWirelessLoopStatus').mockImplementation(async (mode) => {
    changes.push(mode);
    return true;
  });
  // Holds the first exchange open until the test ends it.
  let endLong = () => {};
  const long = whileWirelessLoopRests(
    () =>
      new Promise<void>((resolve) => {
        endLong = resolve;
      }),
  );
  const failing = whileWirelessLoopRests(() => Promise.reject(new Error('no answer')));
  await expect(failing).rejects.toThrow('no answer');
  // The desktop program's window comes up in the middle of an upgrade.
  await startWirelessLoop();
  // One exchange has failed and a start was asked for, but the long one still counts, so no
  // 'start' goes out.
  expect(changes).toEqual(['stop']);
  endLong();
  await long;
  expect(changes).toEqual(['stop', 'start']);
});
