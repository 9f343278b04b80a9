import type { DeviceList } from '../device_list';
import type { SimulatedBench } from '../simulated/bench';
import type { HidLibrary } from './hid_device';
import { HidWatcher } from './hid_watcher';

/** Lists the devices that are plugged in, and a simulated keyboard for as long as there is none. */
export async function watchRealDevices(
  devices: DeviceList,
  bench: SimulatedBench,
  loadLibrary: () => Promise<HidLibrary>,
  report: (problem: string) => void,
  pause = 1000,
): Promise<HidWatcher | undefined> {
  const standIn = await bench.plug();
  let library: HidLibrary;
  try {
    library = await loadLibrary();
  } catch (error) {
    report(`Only a simulated keyboard is offered, since HID access is missing: ${(error as Error).message}`);
    return undefined;
  }
  const watcher = new HidWatcher(devices, library, report);
  let isOffered = true;
  await watcher.watch(pause, (count) => {
    if (isOffered === (count === 0)) return;
    isOffered = count === 0;
    if (isOffered) devices.add(bench.at(standIn));
    else bench.removeAll();
  });
  return watcher;
}
