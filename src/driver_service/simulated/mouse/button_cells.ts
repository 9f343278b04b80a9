/*
 * Holds the button cells of a mouse, one byte array for each profile. Cells can be replaced singly
 * or as a whole set that arrives in pages, and a reset copies the factory cells again.
 */
import { CELL, dataOf, demand, PagedWrite } from '../protocol';

const CELLS = 16;

/** What the buttons of a mouse do: 16 cells for each profile. */
export class ButtonCells {
  readonly factory: readonly number[];
  /** By profile. */
  cells: Uint8Array[] = [];
  readonly #profiles: number;
  readonly #incoming = new PagedWrite(CELLS * CELL);

  constructor(profiles: number, factory: readonly number[]) {
    this.#profiles = profiles;
    this.factory = factory;
    this.reset();
  }

  reset(): void {
    // A copy for each profile, so that changing one leaves the others and the factory cells as
    // they are.
    this.cells = Array.from({ length: this.#profiles }, () => Uint8Array.from(this.factory));
  }

  of(profile: number): Uint8Array {
    demand(profile < this.#profiles, `there is no profile ${profile}`);
    return this.cells[profile]!;
  }

  setOne(profile: number, cell: number, report: Uint8Array): undefined {
    demand(cell < CELLS, `there is no button ${cell}`);
    this.of(profile).set(dataOf(report, CELL), cell * CELL);
  }

  takePage(profile: number, page: number, report: Uint8Array): undefined {
    // The profile's cells stay as they are until the collected pages yield a whole set.
    const whole = this.#incoming.take(String(profile), page, report);
    if (whole) this.of(profile).set(whole);
  }
}
