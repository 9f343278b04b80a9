import type { DeviceList } from '../device_list';
import { type SimulatedDeviceOptions, withDefaults } from './device_options';
import { SimulatedDevice } from './simulated_device';

/** The simulated devices, whether they are plugged in or lie beside the computer. */
export class SimulatedBench {
  readonly list: DeviceList;
  readonly #devices: SimulatedDevice[] = [];

  constructor(list: DeviceList) {
    this.list = list;
  }

  /** Attaches a new device, fresh from the factory, and gives its path. */
  plug(options: SimulatedDeviceOptions = {}): string {
    const all = withDefaults(options);
    const hex = (id: number) => id.toString(16).toUpperCase().padStart(4, '0');
    const path = `simulated#VID_${hex(all.vid)}&PID_${hex(all.pid)}#${this.#devices.length + 1}`;
    const device = new SimulatedDevice(path, all, (report) => this.list.notify(report));
    this.#devices.push(device);
    this.list.add(device);
    return path;
  }

  /** The device at a path; the first one without it. */
  at(path?: string): SimulatedDevice {
    const device = path ? this.#devices.find((candidate) => candidate.path === path) : this.#devices[0];
    if (!device) throw new Error(`There is no simulated device ${path ?? ''}`);
    return device;
  }
}
