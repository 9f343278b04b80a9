/** Longer than any caller waits between a command and reading its answer. */
const LONGEST_PAUSE = 300;

interface Turn {
  caller: string;
  /** Commands that wait for it or have been sent in it. */
  commands: number;
  begun: Promise<void>;
  begin(): void;
  timer?: NodeJS.Timeout;
}

/**
 * A device answers the last command that it got, whoever sent it. So a caller who has sent one has the device
 * to himself until he has read the answer; with a command that he reads no answer to, for a short time. Who reads
 * after that is told so: he would take the answer of the next one, who would take that of the one after him.
 */
export class Turns {
  /** For each device the turn that is on, and behind it those that wait. */
  readonly #queues = new Map<string, Turn[]>();
  /** Callers, each with his device, who had read no answer when the next one got his turn. */
  readonly #passedOver = new Set<string>();

  async send(path: string, caller: string, work: () => Promise<void>, signal: AbortSignal): Promise<void> {
    const turn = this.#take(path, caller);
    turn.commands += 1;
    await turn.begun;
    // Nobody may find a command at his device that he has given up long ago, or wait for its answer.
    if (signal.aborted && --turn.commands === 0) this.#end(path, turn);
    signal.throwIfAborted();
    clearTimeout(turn.timer);
    this.#passedOver.delete(`${caller} ${path}`);
    try {
      await work();
    } finally {
      clearTimeout(turn.timer);
      turn.timer = setTimeout(() => this.#passOver(path, turn), LONGEST_PAUSE);
    }
  }

  /** Who comes with a new connection each time is known by none, and reads in the turn that is on. */
  async read<Answer>(path: string, caller: string, work: () => Promise<Answer>): Promise<Answer> {
    if (this.#passedOver.delete(`${caller} ${path}`))
      throw new Error('Another program has asked the device since: ask again.');
    const turn = this.#queues.get(path)?.[0];
    clearTimeout(turn?.timer);
    try {
      return await work();
    } finally {
      if (turn) this.#end(path, turn);
    }
  }

  /** A caller goes on in his own turn while nobody waits behind it. */
  #take(path: string, caller: string): Turn {
    const queue = this.#queues.get(path) ?? [];
    this.#queues.set(path, queue);
    const last = queue.at(-1);
    if (last?.caller === caller) return last;
    let begin = () => {};
    const begun = new Promise<void>((resolve) => {
      begin = resolve;
    });
    const turn = { caller, commands: 0, begun, begin };
    if (queue.push(turn) === 1) begin();
    return turn;
  }

  #passOver(path: string, turn: Turn): void {
    const [current, next] = this.#queues.get(path) ?? [];
    if (current === turn && next) this.#passedOver.add(`${turn.caller} ${path}`);
    this.#end(path, turn);
  }

  #end(path: string, turn: Turn): void {
    clearTimeout(turn.timer);
    const queue = this.#queues.get(path);
    if (queue?.[0] !== turn) return;
    queue.shift();
    if (queue.length > 0) queue[0]!.begin();
    else this.#queues.delete(path);
  }
}
