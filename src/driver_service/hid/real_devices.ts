import type { DeviceList } from '../device_list';
import type { SimulatedBench } from '../simulated/bench';
import type { DeviceMemories } from '../simulated/memories';
import { demandFutureRight } from './future_right';
import type { HidLibrary } from './hid_device';
import { HidWatcher } from './hid_watcher';

/** Its entry stands among the memories of simulated devices, which are named by model and path. */
const REAL_DEVICE_SEEN = 'real device seen';

/**
 * Lists the devices that are plugged in. Who has never had one here is offered a simulated keyboard; in place of a real
 * one that is out for a moment, or away as its boot loader, it would take the edits that were meant for that.
 */
export async function watchRealDevices(
  devices: DeviceList,
  bench: SimulatedBench,
  memories: DeviceMemories,
  loadLibrary: () => Promise<HidLibrary>,
  report: (problem: string) => void,
  pause = 1000,
): Promise<HidWatcher | undefined> {
  let isStandInOffered = !memories.loadDevice(REAL_DEVICE_SEEN);
  if (isStandInOffered) await bench.plug();
  let library: HidLibrary;
  try {
    library = await loadLibrary();
  } catch (error) {
    report(`Real devices cannot be reached, since HID access is missing: ${(error as Error).message}`);
    return undefined;
  }
  const watcher = new HidWatcher(devices, library, report);
  devices.demandAccess = async (path) => {
    if (watcher.whyBlind) throw new Error(watcher.whyBlind);
    await demandFutureRight(path);
  };
  await watcher.watch(pause, (count) => {
    if (!isStandInOffered || count === 0) return;
    isStandInOffered = false;
    bench.removeAll();
    // On a full disk only the next start knows nothing of it.
    memories.saveDevice(REAL_DEVICE_SEEN, Uint8Array.of(1)).catch(() => {});
  });
  return watcher;
}
