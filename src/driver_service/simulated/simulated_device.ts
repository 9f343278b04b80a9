/*
 * Presents simulated units as one device: a single unit at its cable, or a receiver with an
 * optional keyboard and mouse behind it. `send` picks a unit by the peer and remembers it, and
 * `read` takes the answer from that one, so the two must come in this order. The raw calls go
 * straight to the device's own unit and leave the remembered one unchanged.
 */
import type { Device, Listing } from '../device';
import { DangleDevType, DeviceType, type LightType } from '../gen/driver_pb';
import { missingRight } from '../hid/missing_right';
import type { SimulatedDeviceOptions } from './device_options';
import type { Unit } from './unit';

/** What a device consists of: itself, and what stands behind it when it is a receiver. */
export interface Units {
  own: Unit;
  keyboard?: Unit;
  mouse?: Unit;
}

export class SimulatedDevice implements Device {
  readonly path: string;
  readonly options: Required<SimulatedDeviceOptions>;
  readonly units: Units;
  readonly #isReceiver: boolean;
  /** Whoever got the last report answers the next read. */
  #asked: Unit;

  constructor(path: string, options: Required<SimulatedDeviceOptions>, units: Units, isReceiver: boolean) {
    this.path = path;
    this.options = options;
    this.units = units;
    this.#isReceiver = isReceiver;
    // Until the first `send`, reads go to the device's own unit.
    this.#asked = units.own;
  }

  listing(): Listing {
    const { path, units } = this;
    const { boot, closed, vid, pid } = this.options;
    if (this.#isReceiver) {
      // A missing keyboard or mouse is listed with id 0 and the status `empty`.
      const ids = { keyboardId: units.keyboard?.modelId ?? 0, mouseId: units.mouse?.modelId ?? 0 };
      const value = {
        ...ids,
        keyboard: statusOf(units.keyboard),
        mouse: statusOf(units.mouse),
        path,
        vid,
        pid,
      };
      return { oneofDev: { case: 'dangleCommonDev', value } };
    }
    const { modelId, battery, asleep } = units.own;
    const devType = boot === true ? DeviceType.XRLBoot : DeviceType.XRLKeyboard;
    // `closed` wins over `boot`: a closed device in boot mode has id 0, not -1.
    const id = closed ? 0 : boot ? -1 : modelId;
    const value = { devType, path, id, battery, isOnline: !asleep, vid, pid };
    return { oneofDev: { case: 'dev', value } };
  }

  async send(report: Uint8Array, peer: DangleDevType): Promise<void> {
    // Remembered before the report goes out, so a read after a failed send still asks this unit.
    // If no such unit is paired, this throws and the earlier one stays.
    this.#asked = this.#unitOf(peer);
    await this.#asked.send(report);
  }

  read(): Promise<Uint8Array> {
    return this.#asked.read();
  }

  async sendRaw(report: Uint8Array): Promise<void> {
    const { closed, vid, pid } = this.options;
    if (closed) throw new Error(missingRight(vid, pid));
    await this.units.own.send(report);
  }

  readRaw(): Promise<Uint8Array> {
    return this.units.own.read();
  }

  setLight(effect: LightType, peer: DangleDevType): void {
    this.#unitOf(peer).light = effect;
  }

  powerOff(): void {
    // Absent units must be left out of `units`, not set to undefined, since each value is taken
    // apart here. Firmware without `powerOff` is passed by.
    for (const { firmware } of Object.values(this.units)) firmware.powerOff?.();
  }

  close(): void {
    // Late answers still being waited for are rejected as unplugged; afterwards the units can be
    // used again.
    for (const unit of Object.values(this.units)) unit.close();
  }

  /** For a device at its cable the peer does not matter. */
  #unitOf(peer: DangleDevType): Unit {
    if (!this.#isReceiver) return this.units.own;
    const { own, keyboard, mouse } = this.units;
    const unit = {
      [DangleDevType.DangleDevTypeNone]: own,
      [DangleDevType.Keyboard]: keyboard,
      [DangleDevType.Mouse]: mouse,
    }[peer];
    if (!unit) throw new Error('No such device is paired with the receiver.');
    return unit;
  }
}

function statusOf(peer: Unit | undefined) {
  if (!peer) return { dangleDev: { case: 'empty' as const, value: {} } };
  const value = { battery: peer.battery, isOnline: !peer.asleep };
  return { dangleDev: { case: 'status' as const, value } };
}
