import { checksum, REPORT_SIZE } from '../checksum';
import { demand } from './firmware';

export { demand } from './firmware';

/** Answers one command: the bytes of the reply, or nothing when the command only sets something. */
export type Command = (report: Uint8Array) => ArrayLike<number> | undefined;

/** One subject of the firmware: the commands that it answers and the memory behind them. */
export interface Subject {
  commands: Record<number, Command>;
  /** Puts the factory state back. */
  reset(): void;
}

/** The commands of all parts of a firmware. Two that take the same one do not start, since either might answer it. */
export function joinCommands(...parts: Record<number, Command>[]): Record<number, Command> {
  const joined: Record<number, Command> = {};
  for (const part of parts) {
    const taken = Object.keys(part).filter((id) => id in joined);
    if (taken.length > 0) throw new Error(`Two parts of the firmware take command ${taken.join(', ')}`);
    Object.assign(joined, part);
  }
  return joined;
}

/**
 * Takes the reports of a firmware and answers them by its table of commands. Most commands carry their checksum in
 * byte 7; those whose data take that place have it in byte 8.
 */
export class CommandTable {
  readonly #commands: Record<number, Command>;
  readonly #checksumInByte8: number[];
  /** Commands and answers share this one buffer, so a late read finds whatever came last. */
  #buffer = new Uint8Array(REPORT_SIZE);

  constructor(commands: Record<number, Command>, checksumInByte8: number[] = []) {
    this.#commands = commands;
    this.#checksumInByte8 = checksumInByte8;
  }

  receive(report: Uint8Array): void {
    const id = report[0]!;
    const slot = this.#checksumInByte8.includes(id) ? 8 : 7;
    demand(report[slot] === checksum(report, slot), `the checksum of command ${id} is wrong`);
    const command = this.#commands[id];
    demand(command !== undefined, `there is no command ${id}`);
    const reply = command(report) ?? report;
    this.#buffer = new Uint8Array(REPORT_SIZE);
    this.#buffer.set(reply);
  }

  answer(): Uint8Array {
    return this.#buffer.slice();
  }
}

export const POSITIONS = 128;
export const CELL = 4;

/** Data bytes of a page that the computer sends, behind the 8 bytes of the header. */
const SENT_PAGE = 56;
/** Data bytes of a page that the keyboard answers: the whole report, without a header. */
const READ_PAGE = 64;

export function word(bytes: Uint8Array, at: number): number {
  return bytes[at]! + 256 * bytes[at + 1]!;
}

export function setWord(bytes: Uint8Array, at: number, value: number): void {
  bytes[at] = value % 256;
  bytes[at + 1] = Math.floor(value / 256);
}

export function pageOf(list: Uint8Array, page: number): Uint8Array {
  demand(page * READ_PAGE < list.length, `there is no page ${page}`);
  return list.subarray(page * READ_PAGE, (page + 1) * READ_PAGE);
}

export function dataOf(report: Uint8Array, length = SENT_PAGE): Uint8Array {
  return report.slice(8, 8 + length);
}

/** Puts a list together from pages, which must come in order and carry the last flag at their end. */
export class PagedWrite {
  readonly #bytes: Uint8Array;
  readonly #pages: number;
  #target = '';
  #next = 0;

  constructor(size: number) {
    this.#bytes = new Uint8Array(size);
    this.#pages = Math.ceil(size / SENT_PAGE);
  }

  isFinal(page: number): boolean {
    return page === this.#pages - 1;
  }

  /** Gives the whole list with its final page. `target` names what is written: pages never mix. */
  take(target: string, page: number, report: Uint8Array): Uint8Array | undefined {
    const expected = target === this.#target ? this.#next : 0;
    demand(page === expected || page === 0, `page ${page} came where page ${expected} was due`);
    if (page === 0) this.#bytes.fill(0);
    const start = page * SENT_PAGE;
    this.#bytes.set(dataOf(report, Math.min(SENT_PAGE, this.#bytes.length - start)), start);
    this.#target = target;
    this.#next = this.isFinal(page) ? 0 : page + 1;
    return this.isFinal(page) ? this.#bytes.slice() : undefined;
  }
}

/** Holds changes back until one of them carries the last flag; then all take effect. */
export class Batch {
  #changes: (() => void)[] = [];

  add(change: () => void, last: number): void {
    demand(last === 0 || last === 1, `the last flag is ${last}`);
    this.#changes.push(change);
    if (last === 0) return;
    for (const waiting of this.#changes) waiting();
    this.#changes = [];
  }

  get waiting(): number {
    return this.#changes.length;
  }

  clear(): void {
    this.#changes = [];
  }
}
