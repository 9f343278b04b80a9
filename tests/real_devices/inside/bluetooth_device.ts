import { createReadStream, openSync, type ReadStream, writeSync } from 'node:fs';
import type { UsbIds } from '../../../src/driver_service/simulated/device_options';
import type { Reports } from './reports';

/** The kernel's messages are as long as the longest of them, that with a descriptor. */
const LONGEST = 4380;
const DESTROY = 1;
const READ = 9;
const ANSWER = 10;
const CREATE = 11;
const SEND = 13;
const SENT = 14;
const BLUETOOTH = 5;
const INPUT_OUTPUT_ERROR = 5;

/** A device that gets into the kernel as those of the Bluetooth daemon do. */
export class BluetoothDevice {
  readonly #file = openSync('/dev/uhid', 'r+');
  readonly #messages: ReadStream;
  readonly #reports: Reports;

  /** As the driver service names it, by the address that no other Bluetooth device has. */
  readonly place: string;

  constructor(number: number, { vid, pid }: UsbIds, descriptor: number[], reports: Reports) {
    this.#reports = reports;
    const address = `00:00:00:00:00:${String(number).padStart(2, '0')}`;
    this.place = `-1:${address}`;
    const message = Buffer.alloc(LONGEST);
    message.writeUInt32LE(CREATE, 0);
    message.write('Bluetooth device', 4);
    message.write(address, 196);
    message.writeUInt16LE(descriptor.length, 260);
    message.writeUInt16LE(BLUETOOTH, 262);
    message.writeUInt32LE(vid, 264);
    message.writeUInt32LE(pid, 268);
    message.set(descriptor, 280);
    writeSync(this.#file, message);
    this.#messages = createReadStream('', { fd: this.#file, highWaterMark: LONGEST });
    this.#messages.on('data', (piece) => void this.#take(piece as Buffer));
  }

  unplug(): void {
    this.#say(Buffer.from(Uint32Array.of(DESTROY).buffer));
    this.#messages.destroy();
  }

  #say(message: Buffer): void {
    if (!this.#messages.destroyed) writeSync(this.#file, message);
  }

  async #take(message: Buffer): Promise<void> {
    const kind = message.readUInt32LE(0);
    const id = message[8]!;
    if (kind === READ) {
      const answer = await this.#reports.read(id).catch(() => undefined);
      const head = Buffer.alloc(12);
      head.writeUInt32LE(ANSWER, 0);
      message.copy(head, 4, 4, 8);
      head.writeUInt16LE(answer ? 0 : INPUT_OUTPUT_ERROR, 8);
      // Only a numbered report has its id in front.
      const data = answer ? [...(id ? [id] : []), ...answer] : [];
      head.writeUInt16LE(data.length, 10);
      this.#say(Buffer.concat([head, Buffer.from(data)]));
    }
    if (kind === SEND) {
      const data = message.subarray(13, 12 + message.readUInt16LE(10));
      const isTaken = await this.#reports.send(id, data).then(
        () => true,
        () => false,
      );
      const answer = Buffer.alloc(10);
      answer.writeUInt32LE(SENT, 0);
      message.copy(answer, 4, 4, 8);
      answer.writeUInt16LE(isTaken ? 0 : INPUT_OUTPUT_ERROR, 8);
      this.#say(answer);
    }
  }
}
