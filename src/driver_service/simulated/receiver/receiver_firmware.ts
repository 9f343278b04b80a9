/*
 * Answers three commands from fixed numbers and refuses the rest. `receive` puts the reply into a
 * buffer, and `answer` hands out copies of it until the next accepted command replaces it.
 */
import { REPORT_SIZE } from '../../checksum';
import { demand, type Firmware, type Housing } from '../firmware';

const VERSION = 0x100;

/** The receiver's own few answers; everything else goes on to the devices behind it. */
export class ReceiverFirmware implements Firmware {
  readonly #modelId: number;
  #buffer = new Uint8Array(REPORT_SIZE);

  constructor({ modelId }: Pick<Housing, 'modelId'>) {
    this.#modelId = modelId;
  }

  receive(report: Uint8Array): void {
    const [id] = report;
    const number = { 128: VERSION, 240: VERSION, 241: this.#modelId }[id!];
    demand(number !== undefined, `the receiver knows no command ${id}`);
    this.#buffer = new Uint8Array(REPORT_SIZE);
    // Low byte first: 0x100 goes out as 0, 1.
    this.#buffer.set([id!, number % 256, Math.floor(number / 256)]);
  }

  answer(): Uint8Array {
    return this.#buffer.slice();
  }
}
