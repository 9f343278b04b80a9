import { REPORT_SIZE } from '../checksum';
import { demand } from './keyboard/protocol';

const VERSION = 0x100;

/** The receiver's own few answers; everything else goes on to the keyboard behind it. */
export class ReceiverFirmware {
  #buffer = new Uint8Array(REPORT_SIZE);

  receive(report: Uint8Array): void {
    const [id] = report;
    demand(id === 240 || id === 128, `the receiver knows no command ${id}`);
    this.#buffer = new Uint8Array(REPORT_SIZE);
    this.#buffer.set([id, VERSION % 256, Math.floor(VERSION / 256)]);
  }

  answer(): Uint8Array {
    return this.#buffer.slice();
  }
}
