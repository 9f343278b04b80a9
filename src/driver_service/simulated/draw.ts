/** Draws from a seed, so that every run gets the same. */
export class Draw {
  #state: number;

  constructor(seed: number) {
    this.#state = seed;
  }

  /** From 0 up to 1. */
  #next(): number {
    this.#state = (Math.imul(this.#state, 1_664_525) + 1_013_904_223) >>> 0;
    return this.#state / 2 ** 32;
  }

  /** A whole number; both ends can come. */
  number(lowest: number, highest: number): number {
    return lowest + Math.floor(this.#next() * (highest - lowest + 1));
  }

  isSo(chance: number): boolean {
    return this.#next() < chance;
  }

  oneOf<Item>(items: readonly Item[]): Item {
    return items[this.number(0, items.length - 1)]!;
  }
}
