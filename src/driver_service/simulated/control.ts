import { LightType } from '../gen/driver_pb';
import type { SimulatedBench } from './bench';
import type { SimulatedDeviceOptions } from './device_options';
import type { Fault } from './faults';
import { factoryKeysOf } from './keyboard/factory_keys';
import type { KeyboardFirmware } from './keyboard/keyboard_firmware';
import { type KeyboardState, type KeyState, keyboardState, keyState } from './keyboard/keyboard_state';
import { changeByOwnKeys, type OwnKeyChange } from './keyboard/own_keys';
import type { ReceivedReport, SimulatedDevice } from './simulated_device';

/**
 * What a test, or a curious person, can do to the simulated devices. A device is named by its path,
 * the first one by none. Everything that goes in and out is plain JSON.
 */
export class Control {
  readonly #bench: SimulatedBench;
  readonly #breakStreams: () => void;

  constructor(bench: SimulatedBench, breakStreams: () => void) {
    this.#bench = bench;
    this.#breakStreams = breakStreams;
  }

  /** Attaches a new device and gives its path. */
  plug(options?: SimulatedDeviceOptions): string {
    return this.#bench.plug(options);
  }

  unplug(path?: string): void {
    this.#bench.list.remove(this.#bench.at(path).path);
  }

  /** Attaches a device again that was unplugged, with all that it holds. */
  plugAgain(path?: string): void {
    this.#bench.list.add(this.#bench.at(path));
  }

  sleep(path?: string): void {
    this.#setAsleep(true, path);
  }

  wake(path?: string): void {
    this.#setAsleep(false, path);
  }

  /** Sets the charge of the battery, in percent. */
  charge(percent: number, path?: string): void {
    const device = this.#bench.at(path);
    device.options.battery = percent;
    this.#listingChanged(device);
  }

  /** Sends a notification as it stands, without the report id. */
  notify(data: number[], path?: string): void {
    this.#bench.at(path).firmware.board.notify(...data);
  }

  /** Presses a key to a depth in millimetres; 0 lets it go. */
  press(key: string, millimetres: number, path?: string): void {
    const { firmware } = this.#bench.at(path);
    firmware.magnetic.press(positionOf(key, firmware), millimetres);
  }

  /** Changes settings by the keyboard's own keys: the keyboard tells the computer about it. */
  ownKeys(change: OwnKeyChange, path?: string): void {
    const device = this.#bench.at(path);
    changeByOwnKeys(device.firmware, change);
    device.changed();
  }

  /** Lets the next reports that match go wrong. */
  fail(fault: Fault, path?: string): void {
    this.#bench.at(path).faults.add(fault);
  }

  /** Takes back every fault that has not happened yet. */
  heal(path?: string): void {
    this.#bench.at(path).faults.clear();
  }

  /** Breaks off every open stream, as a service does that dies. */
  breakStreams(): void {
    this.#breakStreams();
  }

  /** The reports that the device got, oldest first. */
  reports(path?: string): ReceivedReport[] {
    return this.#bench.at(path).reports;
  }

  forgetReports(path?: string): void {
    this.#bench.at(path).reports = [];
  }

  /** All that the keyboard holds. */
  state(path?: string): KeyboardState {
    return keyboardState(this.#bench.at(path).firmware);
  }

  /** All that the keyboard holds for one key, in the profile that is in use. */
  key(key: string, path?: string): KeyState {
    const { firmware } = this.#bench.at(path);
    return keyState(firmware, positionOf(key, firmware));
  }

  /** The light effect that the computer drives on the device. */
  hostLight(path?: string): string {
    return LightType[this.#bench.at(path).light];
  }

  #setAsleep(asleep: boolean, path?: string): void {
    const device = this.#bench.at(path);
    device.asleep = asleep;
    this.#listingChanged(device);
  }

  #listingChanged(device: SimulatedDevice): void {
    if (device.options.connect === '24g') this.#bench.list.peerChanged();
    else this.#bench.list.changed();
  }
}

function positionOf(key: string, firmware: KeyboardFirmware): number {
  const found = factoryKeysOf(firmware.board.modelId).names.indexOf(key);
  if (!key || found < 0) throw new Error(`The keyboard has no key ${key}`);
  return found;
}
