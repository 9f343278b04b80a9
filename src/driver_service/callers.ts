import type { IncomingMessage } from 'node:http';
import { createContextKey, createContextValues } from '@connectrpc/connect';

/** Tells callers apart. A browser keeps its connection, and one that two pages share tells their origins. */
export const callerKey = createContextKey('');

export const callerOf = ({ headers, socket }: Pick<IncomingMessage, 'headers' | 'socket'>) =>
  createContextValues().set(callerKey, `${headers.origin} ${socket.remotePort}`);

/**
 * Two programs that set up one device would write over each other's settings. So the page that asked last has the
 * devices. Pages are known by their origin; callers without one are no pages, and come and go as they like.
 */
export class PageInCharge {
  #origin = '';
  #lost = new AbortController();

  /** Gives the signal that tells the page when another one has taken the devices. */
  take(origin: string | null): AbortSignal {
    if (!origin) return new AbortController().signal;
    if (origin !== this.#origin) {
      this.#lost.abort();
      this.#lost = new AbortController();
      this.#origin = origin;
    }
    return this.#lost.signal;
  }
}
