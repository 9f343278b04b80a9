import { type Command, dataOf, demand, pageOf, type Subject } from '../protocol';

const TABLES = 16;
const SIZE = 256;
const PAGE = 56;
const STEP = 3;

/** How the mouse moves against the recoil of a gun: 16 tables of steps, each a delay and two offsets. */
export class RecoilTables implements Subject {
  tables: Uint8Array[] = [];
  readonly commands: Record<number, Command>;
  #incoming = { table: -1, next: 0, bytes: new Uint8Array(SIZE) };

  constructor(write: number, read: number) {
    this.commands = {
      [write]: (report) => this.#write(report),
      [read]: ([, table, page]) => pageOf(this.#at(table!), page!),
    };
    this.reset();
  }

  reset(): void {
    this.tables = Array.from({ length: TABLES }, () => new Uint8Array(SIZE));
  }

  /** The steps up to the first empty one, by table; empty tables are left out. */
  state(): Record<number, number[][]> {
    const stepsOf = (bytes: Uint8Array) => {
      const steps = Array.from({ length: Math.floor(SIZE / STEP) }, (_, step) => {
        const [delay, x, y] = new Int8Array(bytes.buffer, bytes.byteOffset + step * STEP, STEP);
        return [delay! & 255, x!, y!];
      });
      const end = steps.findIndex((step) => step.every((value) => value === 0));
      return end < 0 ? steps : steps.slice(0, end);
    };
    const all = this.tables.map((bytes, table) => [table, stepsOf(bytes)] as const);
    return Object.fromEntries(all.filter(([, steps]) => steps.length > 0));
  }

  /** Only the announced bytes of a page count. The one with the last flag ends the table. */
  #write(report: Uint8Array): undefined {
    const [, table, page, length, last] = report as unknown as [number, number, number, number, number];
    this.#at(table);
    demand(last === 0 || last === 1, `the last flag is ${last}`);
    demand(last === 1 ? length <= PAGE : length === PAGE, `page ${page} announces ${length} bytes`);
    if (page === 0) this.#incoming = { table, next: 0, bytes: new Uint8Array(SIZE) };
    const incoming = this.#incoming;
    demand(
      table === incoming.table && page === incoming.next,
      `page ${page} of table ${table} came out of turn`,
    );
    const start = page * PAGE;
    demand(start < SIZE, `there is no page ${page}`);
    incoming.bytes.set(dataOf(report, Math.min(length, SIZE - start)), start);
    incoming.next += 1;
    if (last === 0) return;
    this.tables[table] = incoming.bytes;
    incoming.table = -1;
  }

  #at(table: number): Uint8Array {
    demand(table < TABLES, `there is no table ${table}`);
    return this.tables[table]!;
  }
}
