import { dataOf, setWord, word } from '../protocol';

/** Where a setting stands, and whether it takes two bytes. */
type Place = readonly [at: number, size: 1 | 2];

const SIZE = 64;

/** The small settings of a mouse in one block, laid out as the report that carries them all. */
export class OptionBlock<Name extends string> {
  bytes: Uint8Array = new Uint8Array(SIZE);
  readonly #places: Record<Name, Place>;

  constructor(places: Record<Name, Place>) {
    this.#places = places;
  }

  get(name: Name): number {
    const [at, size] = this.#places[name];
    return size === 1 ? this.bytes[at]! : word(this.bytes, at);
  }

  set(values: Partial<Record<Name, number>>): undefined {
    for (const [name, value] of Object.entries(values) as [Name, number][]) {
      const [at, size] = this.#places[name];
      if (size === 1) this.bytes[at] = value;
      else setWord(this.bytes, at, value);
    }
  }

  /** Takes what a report carries up to `end`. Behind it stands what other reports carry. */
  takeReport(report: Uint8Array, end: number): void {
    this.bytes.set(dataOf(report, end - 8), 8);
  }

  values(): Record<Name, number> {
    const names = Object.keys(this.#places) as Name[];
    return Object.fromEntries(names.map((name) => [name, this.get(name)])) as Record<Name, number>;
  }
}
