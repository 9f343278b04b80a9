import { setTimeout as wait } from 'node:timers/promises';
import type { Device, Listing } from '../device';
import { DangleDevType, DeviceType, LightType } from '../gen/driver_pb';
import type { SimulatedDeviceOptions } from './device_options';
import { Faults } from './faults';
import { KeyboardFirmware } from './keyboard/keyboard_firmware';
import { Refusal } from './keyboard/protocol';
import { ReceiverFirmware } from './receiver_firmware';

/** A report as the device got it. */
export interface ReceivedReport {
  /** Milliseconds since the device was attached. */
  time: number;
  bytes: number[];
  /** Why the firmware refused it. */
  refused?: string;
}

const NOTIFICATION_REPORT = 5;
const KEPT_REPORTS = 20_000;

export class SimulatedDevice implements Device {
  readonly path: string;
  readonly options: Required<SimulatedDeviceOptions>;
  readonly firmware: KeyboardFirmware;
  readonly faults = new Faults();
  reports: ReceivedReport[] = [];
  /** Called whenever something may have changed in the device's memory. */
  changed: () => void = () => {};
  asleep = false;
  /** The effect that the computer drives. */
  light = LightType.Other;

  readonly #receiver = new ReceiverFirmware();
  readonly #attached = performance.now();
  #unplugged = new AbortController();
  #answerLost = false;
  #answerDelay = 0;

  constructor(path: string, options: Required<SimulatedDeviceOptions>, notify: (report: Uint8Array) => void) {
    this.path = path;
    this.options = options;
    this.firmware = new KeyboardFirmware({
      modelId: options.id,
      usbVersion: options.version,
      radioVersion: options.radioVersion,
      profile: 0,
      notify: (...data) => notify(Uint8Array.of(NOTIFICATION_REPORT, ...data)),
    });
  }

  listing(): Listing {
    const { id, boot, battery, vid, pid } = this.options;
    const { path } = this;
    const isOnline = !this.asleep;
    if (this.#isReceiver) {
      const keyboard = { dangleDev: { case: 'status' as const, value: { battery, isOnline } } };
      const mouse = { dangleDev: { case: 'empty' as const, value: {} } };
      const value = { keyboard, mouse, path, keyboardId: id, mouseId: 0, vid, pid };
      return { oneofDev: { case: 'dangleCommonDev', value } };
    }
    const devType = boot ? DeviceType.XRLBoot : DeviceType.XRLKeyboard;
    const value = { devType, path, id: boot ? -1 : id, battery, isOnline, vid, pid };
    return { oneofDev: { case: 'dev', value } };
  }

  async send(report: Uint8Array, peer: DangleDevType): Promise<void> {
    if (this.#isReceiver && peer !== DangleDevType.Keyboard)
      throw new Error('No such device is paired with the receiver.');
    if (this.asleep) throw new Error('The keyboard sleeps: press one of its keys.');
    this.#answerLost = false;
    this.#answerDelay = 0;
    const fault = this.faults.take(report);
    if (fault?.how === 'refused') throw this.#refuse(report, 'it was told to');
    if (fault?.how === 'late') this.#answerDelay = fault.milliseconds;
    if (fault?.how === 'lost') this.#answerLost = true;
    if (fault?.how === 'unheard') return;
    if (this.options.boot) throw this.#refuse(report, 'it is in its boot loader');
    try {
      this.firmware.receive(report);
    } catch (error) {
      throw error instanceof Refusal ? this.#refuse(report, error.message) : error;
    }
    this.#log(report);
    this.changed();
  }

  async read(): Promise<Uint8Array> {
    const gone = 'The device was unplugged: plug it in again.';
    if (this.#answerDelay > 0)
      await wait(this.#answerDelay, undefined, { signal: this.#unplugged.signal }).catch(() => {
        throw new Error(gone);
      });
    if (this.#answerLost) throw new Error('The device did not answer: plug it in again.');
    return this.firmware.answer();
  }

  async sendRaw(report: Uint8Array): Promise<void> {
    if (!this.#isReceiver) return this.send(report, DangleDevType.DangleDevTypeNone);
    this.#receiver.receive(report);
  }

  async readRaw(): Promise<Uint8Array> {
    return this.#isReceiver ? this.#receiver.answer() : this.read();
  }

  setLight(effect: LightType): void {
    this.light = effect;
  }

  close(): void {
    this.#unplugged.abort();
    this.#unplugged = new AbortController();
  }

  get #isReceiver(): boolean {
    return this.options.connect === '24g' && !this.options.boot;
  }

  #refuse(report: Uint8Array, reason: string): Error {
    this.#log(report, reason);
    return new Error(`The device refused the report: ${reason}.`);
  }

  #log(report: Uint8Array, refused?: string): void {
    if (this.reports.length === KEPT_REPORTS) this.reports.shift();
    const time = performance.now() - this.#attached;
    this.reports.push({ time, bytes: [...report], ...(refused && { refused }) });
  }
}
