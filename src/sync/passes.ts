import { EventSubject, inTurn, reportFault } from '../common';
import { GivenWay } from './given_way';
import { callsForPasses, untilNextPass } from './next_pass';
import { readAgainAfterGap } from './read_device';
import type { ServedDevice, SyncEntry } from './sync_entries';

/** Whoever waits for a device may look again: one has just had its pass. */
export const passEnds = new EventSubject<void>();

/**
 * Gives a device its passes, in which its tasks write what the pages have changed: once a second, and at once when
 * the user waits. Each device has its own, so that a long transfer to one holds up no other. Only those that share
 * an address, as a receiver and the devices behind it do, take turns.
 */
export async function serveUntilItLeaves(entry: SyncEntry, served: ServedDevice): Promise<void> {
  while (!isLeaving(entry)) {
    const calls = callsForPasses();
    const isCalled = () => callsForPasses() !== calls;
    const hasMore = await inTurn(`passes at ${served.wj.deviceType.devAddr}`, async () => {
      await pass(entry, served);
      passEnds.next();
      return readOn(entry, served, isCalled);
    });
    if (!hasMore) await untilNextPass(calls);
  }
}

async function pass(entry: SyncEntry, served: ServedDevice): Promise<void> {
  askForMissingRead(entry, served);
  await askForMissingVersion(entry, served).catch(reportFault);
  for (const task of served.tasks) {
    if (isLeaving(entry)) return;
    if (served.dev.deviceType.isBoot && !task.servesBootMode) continue;
    // What the user wants is laid over what it holds, and that has to be told first.
    if (served.wj.isSleep && entry.doubted.has(task)) continue;
    try {
      await readAgainAfterGap(entry, served, task);
      await task.writeToDevice();
    } catch (fault) {
      // What was not written still differs in the next pass. That a device is gone is no fault.
      if (!isLeaving(entry)) reportFault(fault);
    }
  }
}

/** What no page waits for comes last, a piece at a time, so that every change of the user has its turn in between. */
async function readOn(entry: SyncEntry, { tasks, wj }: ServedDevice, isCalled: () => boolean) {
  let hasMore = false;
  for (const task of tasks) {
    if (isLeaving(entry) || wj.isSleep || wj.deviceType.isBoot) return false;
    try {
      hasMore ||= (await task.readOn?.(isCalled)) ?? false;
    } catch (fault) {
      if (!isLeaving(entry) && !(fault instanceof GivenWay)) reportFault(fault);
    }
  }
  return hasMore;
}

const isLeaving = ({ stage }: SyncEntry) => stage === 'leaving';

/** A read that broke off at the attach is asked for again, while the device is awake to answer. */
function askForMissingRead(entry: SyncEntry, { dev, wj }: ServedDevice): void {
  // Receivers have no task that serves the request.
  if (entry.readsLeft === 0 || dev.type === 'dongle' || wj.isSleep) return;
  if (wj.读取设备状态事件 !== 'none_调用结束') return;
  entry.readsLeft -= 1;
  wj.读取设备状态事件 = 'start_开始调用';
}

/** Without its version nobody can tell whether there is newer firmware. Some devices have none to tell. */
async function askForMissingVersion(entry: SyncEntry, { dev, wj }: ServedDevice): Promise<void> {
  const { version } = dev.deviceType;
  // Before, it was never asked.
  if (!entry.hasVersions || version.usb !== undefined) return;
  if (wj.isSleep || entry.versionQuestionsLeft === 0) return;
  entry.versionQuestionsLeft -= 1;
  version.usb = await dev.getUSBVersion();
}
