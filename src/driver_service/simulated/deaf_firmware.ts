import { REPORT_SIZE } from '../checksum';
import { type Firmware, Refusal } from './firmware';

/** A device that is listed and no more. */
export class DeafFirmware implements Firmware {
  readonly #reason: string;

  constructor(reason: string) {
    this.#reason = reason;
  }

  receive(): void {
    throw new Refusal(this.#reason);
  }

  answer(): Uint8Array {
    return new Uint8Array(REPORT_SIZE);
  }
}
