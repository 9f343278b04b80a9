import { setTimeout as wait } from 'node:timers/promises';
import { LightType } from '../gen/driver_pb';
import { type Fault, Faults } from './faults';
import { type Firmware, Refusal } from './firmware';

/** A report as the device got it. */
export interface ReceivedReport {
  /** Milliseconds since the device was attached. */
  time: number;
  bytes: number[];
  /** Why the firmware refused it. */
  refused?: string;
}

const KEPT_REPORTS = 20_000;

/** One thing that takes reports: a device at its cable, a receiver, or a device behind one. */
export class Unit {
  readonly modelId: number;
  readonly firmware: Firmware;
  faults = new Faults();
  reports: ReceivedReport[] = [];
  /** Called whenever something may have changed in its memory. */
  changed: () => void = () => {};
  /** In percent. */
  battery: number;
  asleep = false;
  /** The effect that the computer drives. */
  light = LightType.Other;

  readonly #attached = performance.now();
  #unplugged = new AbortController();
  /** What is wrong with the next answer. */
  #fault: Required<Fault> | undefined;

  constructor(modelId: number, firmware: Firmware, battery: number) {
    this.modelId = modelId;
    this.firmware = firmware;
    this.battery = battery;
  }

  async send(report: Uint8Array): Promise<void> {
    if (this.asleep) throw new Error('The device sleeps: press one of its keys.');
    this.#fault = this.faults.take(report);
    if (this.#fault?.how === 'refused') throw this.#refuse(report, 'it was told to');
    if (this.#fault?.how === 'unheard') return;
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
    const fault = this.#fault;
    if (fault?.how === 'late')
      await wait(fault.milliseconds, undefined, { signal: this.#unplugged.signal }).catch(() => {
        throw new Error(gone);
      });
    if (fault?.how === 'lost') throw new Error('The device did not answer: plug it in again.');
    const answer = this.firmware.answer();
    return fault?.how === 'short' ? answer.subarray(0, 20) : answer;
  }

  close(): void {
    this.#unplugged.abort();
    this.#unplugged = new AbortController();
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
