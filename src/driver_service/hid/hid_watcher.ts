import type { DeviceList } from '../device_list';
import { HidDevice, type HidHandle, type HidLibrary, openCollection } from './hid_device';
import { type Collection, isNotificationChannel, kindOf } from './known_devices';
import { notificationReader } from './notification_reports';
import { placeOf } from './place';

/** Keeps the device list in line with what is plugged in. */
export class HidWatcher {
  readonly #list: DeviceList;
  readonly #library: HidLibrary;
  readonly #report: (problem: string) => void;
  /** By the system's own path. */
  readonly #devices = new Map<string, HidDevice>();
  readonly #channels = new Map<string, HidHandle | undefined>();
  #timer: NodeJS.Timeout | undefined;
  /** Told once, not at every look. */
  #problem = '';
  #stopped = false;

  constructor(list: DeviceList, library: HidLibrary, report: (problem: string) => void) {
    this.#list = list;
    this.#library = library;
    this.#report = report;
  }

  /** Looks again and again, and calls back after each look with the number of devices. */
  async watch(pause: number, seen: (devices: number) => void): Promise<void> {
    try {
      await this.look();
      this.#problem = '';
    } catch (error) {
      const problem = `Devices cannot be listed: ${(error as Error).message}`;
      if (problem !== this.#problem) this.#report(problem);
      this.#problem = problem;
    }
    if (this.#stopped) return;
    seen(this.#devices.size);
    this.#timer = setTimeout(() => this.watch(pause, seen), pause);
  }

  async look(): Promise<void> {
    const collections = await this.#library.devicesAsync();
    const present = new Set(collections.map(({ path }) => path));
    for (const [path, device] of this.#devices) {
      if (present.has(path)) continue;
      this.#devices.delete(path);
      this.#list.remove(device.path);
    }
    for (const [path, channel] of this.#channels) {
      if (present.has(path)) continue;
      this.#channels.delete(path);
      await channel?.close().catch(() => {});
    }
    for (const collection of collections) {
      if (isNotificationChannel(collection)) await this.#listen(collection, collections);
      else if (kindOf(collection)) await this.#attach(collection);
    }
  }

  stop(): void {
    this.#stopped = true;
    clearTimeout(this.#timer);
    for (const channel of this.#channels.values()) channel?.close().catch(() => {});
  }

  async #attach(collection: Collection): Promise<void> {
    const path = collection.path!;
    if (this.#devices.has(path)) return;
    let place = await placeOf(collection);
    // Some systems tell two equal devices apart by nothing that lasts.
    while (this.#list.has(place)) place += '+';
    const device = new HidDevice(place, kindOf(collection)!, collection, this.#library);
    this.#devices.set(path, device);
    // A device that cannot be opened is listed all the same: every call tells why.
    await device.identify().catch((error: Error) => this.#report(error.message));
    this.#list.add(device);
  }

  async #listen(collection: Collection, all: Collection[]): Promise<void> {
    const path = collection.path!;
    if (this.#channels.has(path)) return;
    this.#channels.set(path, undefined);
    const read = await notificationReader(collection, all);
    try {
      const handle = await openCollection(collection, this.#library);
      this.#channels.set(path, handle);
      handle.on('data', (data) => {
        const notification = read(data);
        if (notification) this.#list.notify(notification);
      });
      // The channel of a device that is gone fails; the next look closes it.
      handle.on('error', () => {});
    } catch (error) {
      this.#report((error as Error).message);
    }
  }
}
