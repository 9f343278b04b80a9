/*
 * Plays a USB device towards the kernel over a local TCP connection, one end of which is handed to
 * the kernel's hub. The constructor starts the plugging without waiting for it. From then on
 * #serve cuts the stream into messages, and #take has them answered by #control or leaves them
 * pending until a notification comes. The map of pending transfers decides what may still be
 * answered: each gets one answer at most, and none once the kernel has taken it back.
 */
import { writeFileSync } from 'node:fs';
import { connect, createServer, type Socket } from 'node:net';
import { setTimeout as wait } from 'node:timers/promises';
import type { UsbIds } from '../../../src/driver_service/simulated/device_options';
import type { Reports } from './reports';

/** The kernel's hub for devices whose cable is a socket. */
const hub = '/sys/devices/platform/vhci_hcd.0';
const HIGH_SPEED = 3;
const SOCKETS = 8;

const HEAD = 48;
const SUBMIT = 1;
const UNLINK = 2;
const SUBMITTED = 3;
const UNLINKED = 4;
const REFUSED = -32;
const TAKEN_BACK = -104;

/** What the kernel asks of every device, by the first two bytes. */
const DESCRIBE_DEVICE = 0x8006;
const DESCRIBE_REPORTS = 0x8106;
const GET_REPORT = 0xa101;
const SET_REPORT = 0x2109;
const FEATURE = 3;

interface Transfer {
  number: number;
  isRead: boolean;
  endpoint: number;
  /** Of a read the most that is wanted. */
  length: number;
  setup: Buffer;
  data: Buffer;
}

/**
 * Low byte first: 0x3151 becomes 0x51, 0x31. The value has to fit into two bytes, since the upper
 * part is not masked.
 */
const word = (value: number) => [value & 255, value >> 8];

/** A device of several interfaces, the first of which takes the commands and the second of which notifies. */
export class UsbDevice {
  readonly #ids: UsbIds;
  readonly #descriptors: number[][];
  readonly #reports: Reports;
  /** As the driver service names the interface that takes the commands. */
  readonly place: string;
  readonly #socket: number;
  /** What the kernel waits for, by its number. */
  readonly #pending = new Map<number, Transfer>();
  readonly #notifications: Uint8Array[] = [];
  #cable: Socket | undefined;
  #isPulled = false;

  constructor(number: number, ids: UsbIds, descriptors: number[][], reports: Reports) {
    // Numbers start at 1 and go round the sockets: device 9 gets socket 0 and the place 1-1:1.0,
    // as device 1 did.
    this.#socket = (number - 1) % SOCKETS;
    this.place = `1-${this.#socket + 1}:1.0`;
    this.#ids = ids;
    this.#descriptors = descriptors;
    this.#reports = reports;
    void this.#plug(number);
  }

  async #plug(number: number): Promise<void> {
    const server = createServer((cable) => {
      this.#cable = cable.setNoDelay();
      server.close();
      this.#serve(cable);
    }).listen(0, '127.0.0.1');
    await new Promise((resolve) => server.once('listening', resolve));
    const { port } = server.address() as { port: number };
    // Paused, so that Node takes no bytes out of the connection that are meant for the kernel.
    const kernelEnd = connect({ port, host: '127.0.0.1', noDelay: true }).pause();
    await new Promise((resolve) => kernelEnd.once('connect', resolve));
    const { fd } = (kernelEnd as unknown as { _handle: { fd: number } })._handle;
    // The device that was here before leaves in its own time.
    while (!this.#isPulled && !attach(`${this.#socket} ${fd} ${number} ${HIGH_SPEED}`)) await wait(20);
    // The kernel holds the socket itself once it is attached, so this closes just the descriptor
    // of this process and not the connection.
    kernelEnd.destroy();
  }

  unplug(): void {
    // Also ends the waiting in #plug, if the device is pulled while its socket is still taken.
    this.#isPulled = true;
    this.#cable?.destroy();
  }

  notify(report: Uint8Array): void {
    this.#notifications.push(report);
    this.#tell();
  }

  /** Each notification answers one question of the kernel for news. */
  #tell(): void {
    // Endpoint 2 belongs to the second interface. A map keeps its order, so the oldest question is
    // answered first; without a question the notification stays in the queue.
    const question = [...this.#pending.values()].find(({ endpoint }) => endpoint === 2);
    if (question && this.#notifications.length > 0) this.#answer(question, this.#notifications.shift()!);
  }

  #serve(cable: Socket): void {
    let received = Buffer.alloc(0);
    cable.on('error', () => {});
    cable.on('data', (piece) => {
      received = Buffer.concat([received, piece]);
      while (received.length >= HEAD) {
        // Data follows the head only when something is submitted towards the device. A write of 64
        // bytes is complete at 48 + 64 = 112 bytes; until then the piece waits for the next one.
        const isWrite = received.readUInt32BE(0) === SUBMIT && received.readUInt32BE(12) === 0;
        const end = HEAD + (isWrite ? received.readUInt32BE(24) : 0);
        if (received.length < end) return;
        this.#take(received.subarray(0, HEAD), received.subarray(HEAD, end));
        received = received.subarray(end);
      }
    });
  }

  #take(head: Buffer, data: Buffer): void {
    const number = head.readUInt32BE(4);
    if (head.readUInt32BE(0) === UNLINK) {
      // If the transfer is no longer pending, its answer has gone out already, and the status 0
      // says so.
      const isTakenBack = this.#pending.delete(head.readUInt32BE(20));
      this.#send(UNLINKED, number, isTakenBack ? TAKEN_BACK : 0);
      return;
    }
    const transfer = {
      number,
      data,
      isRead: head.readUInt32BE(12) === 1,
      endpoint: head.readUInt32BE(16),
      length: head.readUInt32BE(24),
      setup: head.subarray(40),
    };
    this.#pending.set(number, transfer);
    // Questions on endpoint 1 stay open until the kernel takes them back, because #tell looks for
    // endpoint 2 alone.
    if (transfer.endpoint > 0) this.#tell();
    else
      this.#control(transfer).then(
        (answer) => this.#answer(transfer, answer),
        () => this.#answer(transfer, undefined),
      );
  }

  /** Without an answer the device refuses the question. */
  #answer({ number, isRead, length }: Transfer, answer: ArrayLike<number> | undefined): void {
    // The reports answer later, and the kernel may have taken the question back meanwhile: then
    // the answer is dropped.
    if (!this.#pending.delete(number)) return;
    // The kernel may want less than there is: of a description of 59 bytes a question for 9 gets
    // the first 9. A write reports its own length and sends nothing back.
    const data = Buffer.from(answer ?? []).subarray(0, length);
    this.#send(SUBMITTED, number, answer ? 0 : REFUSED, isRead ? data.length : length, data);
  }

  #send(kind: number, number: number, status: number, length = 0, data = Buffer.alloc(0)): void {
    const head = Buffer.alloc(HEAD);
    head.writeUInt32BE(kind, 0);
    head.writeUInt32BE(number, 4);
    head.writeInt32BE(status, 20);
    head.writeUInt32BE(length, 24);
    this.#cable?.write(Buffer.concat([head, data]));
  }

  async #control({ isRead, setup, data }: Transfer): Promise<ArrayLike<number> | undefined> {
    // The request is read as one number from the first two bytes, but the value behind it comes
    // low byte first: so the report's id or the descriptor's index stands before the kind.
    const [, , index, kind, place] = setup;
    switch (setup.readUInt16BE(0)) {
      case GET_REPORT:
        return this.#reports.read(index!);
      case SET_REPORT:
        if (kind === FEATURE) await this.#reports.send(index!, data);
        return [];
      case DESCRIBE_DEVICE:
        if (kind === 1) return this.#describeDevice();
        return kind === 2 ? this.#describeInterfaces() : undefined;
      case DESCRIBE_REPORTS:
        return this.#descriptors[place!];
      default:
        return isRead ? undefined : [];
    }
  }

  #describeDevice(): number[] {
    const { vid, pid } = this.#ids;
    return [18, 1, 0, 2, 0, 0, 0, 64, ...word(vid), ...word(pid), 0, 1, 0, 0, 0, 1];
  }

  #describeInterfaces(): number[] {
    // Each interface takes 9 + 9 + 7 = 25 bytes, so two of them with the 9 in front give a total
    // of 59. The endpoint follows from the place: the second interface gets 0x82, which the
    // kernel's questions name as 2.
    const interfaces = this.#descriptors.flatMap((descriptor, place) => [
      ...[9, 4, place, 0, 1, 3, 0, 0, 0],
      ...[9, 0x21, 0x11, 1, 0, 1, 0x22, ...word(descriptor.length)],
      ...[7, 5, 0x81 + place, 3, 64, 0, 4],
    ]);
    return [9, 2, ...word(9 + interfaces.length), this.#descriptors.length, 1, 0, 0xa0, 50, ...interfaces];
  }
}

/** False while the socket is taken. */
function attach(description: string): boolean {
  try {
    writeFileSync(`${hub}/attach`, description);
    return true;
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'EBUSY') return false;
    throw error;
  }
}
