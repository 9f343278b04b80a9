import { setTimeout as wait } from 'node:timers/promises';
import type { DeviceList } from '../device_list';
import { assemble } from './assemble';
import { type SimulatedDeviceOptions, withDefaults } from './device_options';
import { Faults } from './faults';
import type { Restart } from './firmware';
import { type DeviceMemories, pack, unpack } from './memories';
import type { SimulatedDevice } from './simulated_device';
import type { Unit } from './unit';

const SAVING_PAUSE = 200;
const RESTART_PAUSE = 20;
const NOTIFICATION_REPORT = 5;

/** The simulated devices, whether they are plugged in or lie beside the computer. */
export class SimulatedBench {
  readonly list: DeviceList;
  readonly #memories: DeviceMemories;
  /** By path. */
  readonly #devices = new Map<string, SimulatedDevice>();
  #places = 0;
  /** What changed since it was saved, by the name of its memory. */
  readonly #changed = new Map<string, Unit>();
  #timer: NodeJS.Timeout | undefined;

  constructor(list: DeviceList, memories: DeviceMemories) {
    this.list = list;
    this.#memories = memories;
  }

  /** Attaches one more device and gives its path. It still holds what it held under the last service. */
  async plug(options: SimulatedDeviceOptions = {}): Promise<string> {
    this.#places += 1;
    return this.#attach(options, this.#places);
  }

  /** Attaches one as the factory made it, whatever stood at its place under the last service. */
  async plugNew(options: SimulatedDeviceOptions = {}): Promise<string> {
    this.#places += 1;
    return this.#attach(options, this.#places, { isNew: true });
  }

  /** The device at a path; the first one without it. */
  at(path?: string): SimulatedDevice {
    const device = path ? this.#devices.get(path) : this.#devices.values().next().value;
    if (!device) throw new Error(`There is no simulated device ${path ?? ''}`);
    return device;
  }

  /** Takes a device away and brings it back at the same place as something else; gives its new path. */
  async restart(path: string, as: Restart): Promise<string> {
    const { units, options: before } = this.at(path);
    const { vid, pid, boot, ...options } = before;
    await this.save();
    this.list.remove(path);
    await wait(RESTART_PAUSE);
    const place = Number(path.split('#').at(-1));
    const ownIds = boot !== true && { vid, pid };
    // What is to go wrong with it still will, so that a test can break off an upgrade that has not begun.
    const { faults } = units.own;
    if (as === 'wireless boot loader')
      return this.#attach({ ...options, ...ownIds, boot: 'wireless' }, place, { faults });
    if ('bootLoader' in as)
      return this.#attach({ ...options, ...as.bootLoader, boot: true }, place, { faults });
    return this.#attach({ ...options, ...ownIds, ...as }, place, { faults });
  }

  /** Takes all of them away, under whatever path an upgrade has brought them. */
  removeAll(): void {
    for (const path of this.#devices.keys()) this.list.remove(path);
  }

  /** Tells the computer something, as a device does on its own. */
  notify(...data: number[]): void {
    this.list.notify(Uint8Array.of(NOTIFICATION_REPORT, ...data));
  }

  /** A memory that finds no room on the disk is tried again with the next change. */
  async save(): Promise<void> {
    clearTimeout(this.#timer);
    this.#timer = undefined;
    const changed = [...this.#changed];
    this.#changed.clear();
    await Promise.all(
      changed.map(async ([name, unit]) => {
        const memory = pack(unit);
        if (memory) await this.#memories.saveDevice(name, memory).catch(() => this.#changed.set(name, unit));
      }),
    );
  }

  async #attach(
    options: SimulatedDeviceOptions,
    place: number,
    { faults = new Faults(), isNew = false } = {},
  ): Promise<string> {
    const all = withDefaults(options);
    const hex = (id: number) => id.toString(16).toUpperCase().padStart(4, '0');
    const path = `simulated#VID_${hex(all.vid)}&PID_${hex(all.pid)}#${place}`;
    const device = await assemble(path, all, {
      notify: (...data) => this.notify(...data),
      restart: (as) => void this.restart(path, as),
    });
    for (const unit of Object.values(device.units)) this.#keepMemory(unit, path, isNew);
    device.units.own.faults = faults;
    this.#devices.set(path, device);
    this.list.add(device);
    return path;
  }

  /** A device of another model in the same place has another memory. */
  #keepMemory(unit: Unit, path: string, isNew: boolean): void {
    const name = `${unit.modelId} ${path}`;
    const memory = isNew ? undefined : this.#memories.loadDevice(name);
    if (memory) unpack(unit, memory);
    unit.changed = () => {
      this.#changed.set(name, unit);
      this.#timer ??= setTimeout(() => this.save(), SAVING_PAUSE);
    };
    if (isNew) unit.changed();
  }
}
