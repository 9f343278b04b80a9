import { type Command, dataOf, demand, pageOf, type Subject } from '../protocol';

const SLOTS = 50;
const SIZE = 256;
const PAGE = 56;

/** The macros that keys play: one buffer a slot, for all profiles together. */
export class Macros implements Subject {
  slots: Uint8Array[] = [];
  #incoming = { slot: -1, next: 0, bytes: new Uint8Array(SIZE) };

  readonly commands: Record<number, Command>;

  constructor(writeCommand = 11, readCommand = 139) {
    this.commands = {
      [writeCommand]: (report) => this.#write(report),
      [readCommand]: ([, slot, page]) => {
        demand(slot! < SLOTS, `there is no macro ${slot}`);
        return pageOf(this.slots[slot!]!, page!);
      },
    };
    this.reset();
  }

  reset(): void {
    for (let slot = 0; slot < SLOTS; slot += 1) this.slots[slot] = new Uint8Array(SIZE);
  }

  /** Those that play something, by slot. A count alone does not. */
  get filled(): Record<number, number[]> {
    const isFilled = (bytes: Uint8Array) => bytes.subarray(2).some((byte) => byte > 0);
    return Object.fromEntries(
      this.slots.flatMap((bytes, slot) => (isFilled(bytes) ? [[slot, [...bytes]]] : [])),
    );
  }

  /** A short macro comes in fewer pages: its last flag ends it, and the rest of the slot is empty. */
  #write(report: Uint8Array): undefined {
    const [, slot, page, length, last] = report;
    demand(slot! < SLOTS, `there is no macro ${slot}`);
    demand(length === PAGE, `page ${page} announces ${length} bytes`);
    demand(last === 0 || last === 1, `the last flag is ${last}`);
    if (page === 0) this.#incoming = { slot: slot!, next: 0, bytes: new Uint8Array(SIZE) };
    const incoming = this.#incoming;
    demand(
      slot === incoming.slot && page === incoming.next,
      `page ${page} of macro ${slot} came out of turn`,
    );
    const start = page! * PAGE;
    demand(start < SIZE, `there is no page ${page}`);
    incoming.bytes.set(dataOf(report, Math.min(PAGE, SIZE - start)), start);
    incoming.next += 1;
    if (last === 0) return;
    this.slots[slot!] = incoming.bytes;
    incoming.slot = -1;
  }
}
