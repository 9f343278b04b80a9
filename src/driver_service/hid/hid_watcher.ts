import type { DeviceList } from '../device_list';
import { HidDevice, type HidHandle, type HidLibrary, openCollection } from './hid_device';
import { type Collection, isNotificationChannel, kindOf } from './known_devices';
import { notificationReader } from './notification_reports';
import { placeOf, visitOf } from './place';

/** Keeps the device list in line with what is plugged in. */
export class HidWatcher {
  readonly #list: DeviceList;
  readonly #library: HidLibrary;
  readonly #report: (problem: string) => void;
  /** By the system's own path. */
  readonly #devices = new Map<string, HidDevice>();
  readonly #channels = new Map<string, HidHandle>();
  /** Which visit of a device each path stood for at the last look. */
  #visits = new Map<string, string>();
  /** What came since the look before. The right to a device follows its file, and its firmware may still start. */
  #newcomers = new Set<string>();
  /** What is wrong now, by the path concerned. Each problem is told once, not at every look. */
  readonly #problems = new Map<string, string>();
  #timer: NodeJS.Timeout | undefined;
  #stopped = false;

  constructor(list: DeviceList, library: HidLibrary, report: (problem: string) => void) {
    this.#list = list;
    this.#library = library;
    this.#report = report;
  }

  /** Why no device at all can be found now. */
  get whyBlind(): string | undefined {
    return this.#problems.get('');
  }

  /** Looks again and again, and calls back after each look with the number of devices. */
  async watch(pause: number, seen: (devices: number) => void): Promise<void> {
    try {
      await this.look();
      this.#problems.delete('');
    } catch (error) {
      this.#tell('', `Devices cannot be listed: ${(error as Error).message}`);
    }
    if (this.#stopped) return;
    seen(this.#devices.size);
    this.#timer = setTimeout(() => this.watch(pause, seen), pause);
  }

  async look(): Promise<void> {
    const collections = await this.#library.devicesAsync();
    const served = collections.filter(
      (collection) => isNotificationChannel(collection) || kindOf(collection),
    );
    const visits = new Map<string, string>();
    for (const collection of served) visits.set(collection.path!, await visitOf(collection));
    const before = this.#visits;
    const hasChanged = (path: string) => visits.get(path) !== before.get(path);
    for (const path of this.#problems.keys()) if (path && hasChanged(path)) this.#problems.delete(path);
    for (const [path, device] of this.#devices) {
      if (!hasChanged(path)) continue;
      this.#devices.delete(path);
      this.#list.remove(device.path);
      device.close();
    }
    for (const path of this.#channels.keys()) if (hasChanged(path)) this.#hangUp(path);
    this.#newcomers = new Set([...visits.keys()].filter(hasChanged));
    this.#visits = visits;
    for (const collection of served) {
      if (isNotificationChannel(collection)) await this.#listen(collection, collections);
      else await this.#meet(collection);
    }
    // A busy one may miss the question for its id.
    const strangers = [...this.#devices].filter(([, device]) => !device.isIdentified);
    await Promise.all(strangers.map(([path, device]) => this.#identify(path, device)));
  }

  stop(): void {
    this.#stopped = true;
    clearTimeout(this.#timer);
    for (const channel of this.#channels.values()) channel.close().catch(() => {});
  }

  async #meet(collection: Collection): Promise<void> {
    const path = collection.path!;
    if (this.#devices.has(path)) return;
    let place = await placeOf(collection);
    const taken = new Set([...this.#devices.values()].map((device) => device.path));
    // Some systems tell two equal devices apart by nothing that lasts.
    while (taken.has(place) || this.#list.has(place)) place += '+';
    this.#devices.set(path, new HidDevice(place, kindOf(collection)!, collection, this.#library));
  }

  /** A device that still cannot be opened at the second look is listed all the same: every call tells why. */
  async #identify(path: string, device: HidDevice): Promise<void> {
    let hasChanged = false;
    try {
      hasChanged = await device.identify();
      this.#problems.delete(path);
    } catch (error) {
      this.#tell(path, (error as Error).message);
    }
    if (!device.isIdentified && this.#newcomers.has(path)) return;
    if (!this.#list.has(device.path)) this.#list.add(device);
    else if (hasChanged) this.#list.changed();
  }

  async #listen(collection: Collection, all: Collection[]): Promise<void> {
    const path = collection.path!;
    if (this.#channels.has(path)) return;
    const read = await notificationReader(collection, all);
    try {
      const handle = await openCollection(collection, this.#library);
      this.#channels.set(path, handle);
      this.#problems.delete(path);
      handle.on('data', (data) => {
        const notification = read(data);
        if (notification) this.#list.notify(notification);
      });
      // The device is gone, or was for a moment: then the next look listens to it again.
      handle.on('error', () => this.#hangUp(path));
    } catch (error) {
      this.#tell(path, (error as Error).message);
    }
  }

  #hangUp(path: string): void {
    this.#channels
      .get(path)
      ?.close()
      .catch(() => {});
    this.#channels.delete(path);
  }

  #tell(path: string, problem: string): void {
    if (this.#newcomers.has(path)) return;
    const isTold = [...this.#problems.values()].includes(problem);
    this.#problems.set(path, problem);
    if (!isTold) this.#report(problem);
  }
}
