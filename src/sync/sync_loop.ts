import { reportFault } from '../common';
import { deviceListEvents, devicePowerEvents } from '../driver_link';
import { followDeviceList, forget } from './attach';
import { followDevicePower } from './device_power';
import { untilNextPass } from './next_pass';
import { deviceSyncEntries, type ServedDevice, type SyncEntry } from './sync_entries';

/**
 * Binds the attached devices to the pages. Called once, at the start of the page; it never ends. Once a second, and
 * at once when the user waits, it gives each device in turn a pass, in which its tasks write what the pages have
 * changed.
 */
export async function startDeviceSyncLoop(): Promise<never> {
  deviceListEvents.subscribe(followDeviceList);
  devicePowerEvents.subscribe(followDevicePower);
  for (;;) {
    await untilNextPass();
    for (const entry of deviceSyncEntries.values()) {
      if (entry.stage === 'ready' && entry.served) await serve(entry, entry.served);
    }
  }
}

async function serve(entry: SyncEntry, served: ServedDevice): Promise<void> {
  entry.isInPass = true;
  askForMissingRead(entry, served);
  for (const task of served.tasks) {
    if (served.dev.deviceType.isBoot && !task.servesBootMode) continue;
    try {
      await task.writeToDevice();
    } catch (fault) {
      // What was not written still differs in the next pass.
      reportFault(fault);
    }
    if (isLeaving(entry)) break;
  }
  entry.isInPass = false;
  if (isLeaving(entry)) forget(entry);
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
