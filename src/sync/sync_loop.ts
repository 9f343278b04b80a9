import { deviceListEvents, devicePowerEvents, missedTimes } from '../driver_link';
import { followDeviceList } from './attach';
import { followDevicePower } from './device_power';
import { beginNextPass, passCalls } from './next_pass';
import { passEnds } from './passes';
import { deviceSyncEntries, doubt } from './sync_entries';
import { keepUnfinished, keepUnfinishedSoon } from './unwritten_changes';

/** Binds the attached devices to the pages. Called once, at the start of the page; it never ends. */
export function startDeviceSyncLoop(): Promise<never> {
  deviceListEvents.subscribe(followDeviceList);
  devicePowerEvents.subscribe(followDevicePower);
  missedTimes.subscribe(doubtAll);
  for (const moment of [passCalls, passEnds]) moment.subscribe(keepUnfinishedSoon);
  globalThis.addEventListener?.('pagehide', keepUnfinished);
  return new Promise(() => {});
}

function doubtAll(): void {
  for (const entry of deviceSyncEntries.values()) doubt(entry);
  beginNextPass();
}
