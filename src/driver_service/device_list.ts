import type { Device } from './device';
import { Feed } from './feed';
import { DeviceListChangeType } from './gen/driver_pb';

/** Every device that is attached now, and what they send on their own. */
export class DeviceList {
  readonly #devices = new Map<string, Device>();
  readonly changes = new Feed<DeviceListChangeType>();
  readonly notifications = new Feed<Uint8Array>();
  /** Fails, with what there is to do, when a device that came to a path could not be found or opened. */
  demandAccess: (path: string) => Promise<void> = async () => {};
  #wirelessLoopLocked = false;
  #peersChanged = false;

  all(): Device[] {
    return [...this.#devices.values()];
  }

  /** The device at a path, or a failure that says what to do. */
  at(path: string): Device {
    const device = this.#devices.get(path);
    if (!device) throw new Error('The device is not attached: plug it in again.');
    return device;
  }

  has(path: string): boolean {
    return this.#devices.has(path);
  }

  add(device: Device): void {
    this.#devices.set(device.path, device);
    this.changes.send(DeviceListChangeType.Add);
  }

  remove(path: string): void {
    const device = this.#devices.get(path);
    if (!device) return;
    this.#devices.delete(path);
    device.close();
    this.changes.send(DeviceListChangeType.Remove);
  }

  /** To be called when a device fell asleep, woke up, or anything else of its listing changed. */
  changed(): void {
    this.changes.send(DeviceListChangeType.Change);
  }

  /** As `changed`, for a peer behind a receiver: nobody asks the receivers while the loop is locked. */
  peerChanged(): void {
    if (this.#wirelessLoopLocked) this.#peersChanged = true;
    else this.changed();
  }

  lockWirelessLoop(lock: boolean): void {
    this.#wirelessLoopLocked = lock;
    if (lock || !this.#peersChanged) return;
    this.#peersChanged = false;
    this.changed();
  }

  /** Passes a report on that a device sent on its own: the report id, then its data. */
  notify(report: Uint8Array): void {
    this.notifications.send(report);
  }

  close(): void {
    for (const device of this.#devices.values()) device.close();
    this.#devices.clear();
  }
}
