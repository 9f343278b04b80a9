import { LightType } from '../gen/driver_pb';
import type { SimulatedBench } from './bench';
import type { SimulatedDeviceOptions } from './device_options';
import { Draw } from './draw';
import type { Fault } from './faults';
import type { Firmware, Restart } from './firmware';
import { pack, unpack } from './memories';
import type { ReceivedReport, Unit } from './unit';

/**
 * What a test, or a curious person, can do to the simulated devices. A device is named by its path, the first one by
 * none. Behind a receiver the path means the keyboard, or the mouse when there is no keyboard; "PATH mouse" and
 * "PATH receiver" mean the others. Everything that goes in and out is plain JSON.
 */
export class Control {
  readonly #bench: SimulatedBench;
  readonly #breakStreams: () => void;

  constructor(bench: SimulatedBench, breakStreams: () => void) {
    this.#bench = bench;
    this.#breakStreams = breakStreams;
  }

  /** Attaches a new device and gives its path. */
  plug(options?: SimulatedDeviceOptions): Promise<string> {
    return this.#bench.plugNew(options);
  }

  unplug(path?: string): void {
    const device = this.#bench.at(path);
    this.#bench.list.remove(device.path);
    device.powerOff();
  }

  /** Attaches a device again that was unplugged, with all that it holds. */
  plugAgain(path?: string): void {
    this.#bench.list.add(this.#bench.at(path));
  }

  /** Lets a device become its boot loader, or itself again; gives its new path. */
  restart(as: Restart, path?: string): Promise<string> {
    return this.#bench.restart(this.#bench.at(path).path, as);
  }

  sleep(path?: string): void {
    this.#unit(path).asleep = true;
    this.#listingChanged(path);
  }

  wake(path?: string): void {
    this.#unit(path).asleep = false;
    this.#listingChanged(path);
  }

  /** Sets the charge of the battery, in percent. */
  charge(percent: number, path?: string): void {
    this.#unit(path).battery = percent;
    this.#listingChanged(path);
  }

  /** Sends a notification as it stands, without the report id. */
  notify(data: number[]): void {
    this.#bench.notify(...data);
  }

  /** Presses a key or button to a depth in millimetres; 0 lets it go. */
  press(key: string, millimetres: number, path?: string): void {
    this.#ability('press', path)(key, millimetres);
  }

  /** Changes settings by the device's own keys: the device tells the computer about it. */
  ownKeys(change: object, path?: string): void {
    this.#ability('ownKeys', path)(change);
    this.#unit(path).changed();
  }

  /** Leaves nothing in a device as the factory made it, as after years with somebody else. */
  wear(path?: string): void {
    this.#ability('wear', path)();
    this.#unit(path).changed();
  }

  /** Gives a device any memory that one of its model can have. The same seed gives the same. */
  draw(seed: number, path?: string): void {
    this.#ability('draw', path)(new Draw(seed));
    this.#unit(path).changed();
  }

  /** All that a device keeps without power, for `restoreMemory`. */
  copyMemory(path?: string): string {
    const memory = pack(this.#unit(path));
    if (!memory) throw new Error('The device keeps nothing');
    return Buffer.from(memory).toString('base64');
  }

  /** Gives a device the memory that it, or another one of its model, had when it was copied. */
  restoreMemory(memory: string, path?: string): void {
    const unit = this.#unit(path);
    unpack(unit, Buffer.from(memory, 'base64'));
    unit.changed();
  }

  /** Lets the next reports that match go wrong. */
  fail(fault: Fault, path?: string): void {
    this.#unit(path).faults.add(fault);
  }

  /** Takes back every fault that has not happened yet. */
  heal(path?: string): void {
    this.#unit(path).faults.clear();
  }

  /** Breaks off every open stream, as a service does that dies. */
  breakStreams(): void {
    this.#breakStreams();
  }

  /** The reports that the device got, oldest first. */
  reports(path?: string): ReceivedReport[] {
    return this.#unit(path).reports;
  }

  forgetReports(path?: string): void {
    this.#unit(path).reports = [];
  }

  /** All that the device holds. */
  state(path?: string): object {
    return this.#ability('state', path)();
  }

  /** All that the device holds for one key or button, in the profile that is in use. */
  key(key: string, path?: string): object {
    return this.#ability('key', path)(key);
  }

  /** The light effect that the computer drives on the device. */
  hostLight(path?: string): string {
    return LightType[this.#unit(path).light];
  }

  #unit(name?: string): Unit {
    const [path, role] = name?.split(' ') ?? [];
    const { own, keyboard, mouse } = this.#bench.at(path).units;
    const unit = role ? { mouse, receiver: own }[role] : (keyboard ?? mouse ?? own);
    if (!unit) throw new Error(`There is no ${role} at ${path}`);
    return unit;
  }

  #ability<Name extends 'state' | 'key' | 'press' | 'ownKeys' | 'wear' | 'draw'>(name: Name, path?: string) {
    const { firmware } = this.#unit(path);
    const ability = firmware[name];
    if (!ability) throw new Error(`The device has nothing for "${name}"`);
    return ability.bind(firmware) as NonNullable<Firmware[Name]>;
  }

  #listingChanged(path?: string): void {
    if (this.#bench.at(path?.split(' ')[0]).options.connect === '24g') this.#bench.list.peerChanged();
    else this.#bench.list.changed();
  }
}
