/** More than a reader can miss in a few seconds; beyond it he has stopped reading. */
const MOST_WAITING = 1000;

/** Passes items on to everyone who follows, each at his own pace. Who falls far behind misses the oldest. */
export class Feed<Item> {
  readonly #followers = new Set<(item: Item) => void>();

  send(item: Item): void {
    for (const take of this.#followers) take(item);
  }

  /** Follows from now on, until the signal ends it. */
  follow(signal: AbortSignal): AsyncGenerator<Item> {
    const waiting: Item[] = [];
    let wake = () => {};
    const take = (item: Item) => {
      if (waiting.push(item) > MOST_WAITING) waiting.shift();
      wake();
    };
    const leave = () => {
      this.#followers.delete(take);
      wake();
    };
    if (!signal.aborted) this.#followers.add(take);
    signal.addEventListener('abort', leave, { once: true });

    return (async function* () {
      while (!signal.aborted) {
        if (waiting.length > 0) yield waiting.shift()!;
        else
          await new Promise<void>((resolve) => {
            wake = resolve;
          });
      }
    })();
  }
}
