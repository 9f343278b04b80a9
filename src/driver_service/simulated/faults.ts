/** Something that goes wrong with the next reports that match. */
export interface Fault {
  /**
   * late: the answer takes `milliseconds` more. lost: the read fails. short: the answer breaks off. refused: the send
   * fails. unheard: the device misses the report, so that a read finds the answer before it.
   */
  how: 'late' | 'lost' | 'short' | 'refused' | 'unheard';
  /** Leading bytes of the reports concerned, null for any byte; every report without them. */
  command?: (number | null)[];
  /** Matching reports that go well before; 0 without it. */
  after?: number;
  /** Matching reports that go wrong; 1 without it. */
  times?: number;
  milliseconds?: number;
}

export class Faults {
  #waiting: Required<Fault>[] = [];

  add(fault: Fault): void {
    this.#waiting.push({ command: [], after: 0, times: 1, milliseconds: 0, ...fault });
  }

  clear(): void {
    this.#waiting = [];
  }

  /** What goes wrong with this report, if anything. */
  take(report: Uint8Array): Required<Fault> | undefined {
    const fault = this.#waiting.find(({ command }) =>
      command.every((byte, at) => byte === null || byte === report[at]),
    );
    if (!fault) return undefined;
    if (fault.after > 0) {
      fault.after -= 1;
      return undefined;
    }
    fault.times -= 1;
    if (fault.times === 0) this.#waiting.splice(this.#waiting.indexOf(fault), 1);
    return fault;
  }
}
