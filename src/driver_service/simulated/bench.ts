import type { DeviceList } from '../device_list';
import { type SimulatedDeviceOptions, withDefaults } from './device_options';
import { loadMemory, saveMemory } from './keyboard/keyboard_memory';
import { SimulatedDevice } from './simulated_device';

/** Where the memories of simulated devices outlive the service, as those of real devices do. */
export interface DeviceMemories {
  saveDevice(name: string, memory: Uint8Array): Promise<void>;
  loadDevice(name: string): Uint8Array | undefined;
}

const SAVING_PAUSE = 200;

/** The simulated devices, whether they are plugged in or lie beside the computer. */
export class SimulatedBench {
  readonly list: DeviceList;
  readonly #memories: DeviceMemories;
  readonly #devices: SimulatedDevice[] = [];
  readonly #changed = new Set<SimulatedDevice>();
  #timer: NodeJS.Timeout | undefined;

  constructor(list: DeviceList, memories: DeviceMemories) {
    this.list = list;
    this.#memories = memories;
  }

  /** Attaches one more device and gives its path. It still holds what it held under the last service. */
  plug(options: SimulatedDeviceOptions = {}): string {
    const all = withDefaults(options);
    const hex = (id: number) => id.toString(16).toUpperCase().padStart(4, '0');
    const path = `simulated#VID_${hex(all.vid)}&PID_${hex(all.pid)}#${this.#devices.length + 1}`;
    const device = new SimulatedDevice(path, all, (report) => this.list.notify(report));
    const memory = this.#memories.loadDevice(nameOf(device));
    if (memory) loadMemory(device.firmware, memory);
    device.changed = () => this.#saveSoon(device);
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

  /** What cannot be saved, on a full disk perhaps, is tried again at the next change. */
  async save(): Promise<void> {
    clearTimeout(this.#timer);
    this.#timer = undefined;
    const changed = [...this.#changed];
    this.#changed.clear();
    const save = (device: SimulatedDevice) =>
      this.#memories
        .saveDevice(nameOf(device), saveMemory(device.firmware))
        .catch(() => this.#changed.add(device));
    await Promise.all(changed.map(save));
  }

  #saveSoon(device: SimulatedDevice): void {
    this.#changed.add(device);
    this.#timer ??= setTimeout(() => this.save(), SAVING_PAUSE);
  }
}

/** A keyboard of another model in the same place has another memory. */
function nameOf({ path, options }: SimulatedDevice): string {
  return `${options.id} ${path}`;
}
