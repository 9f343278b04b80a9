import type { IncomingMessage } from 'node:http';
import { createContextKey, createContextValues } from '@connectrpc/connect';

/** Tells callers apart. */
export const callerKey = createContextKey('');

/** A page uses several connections, and has a name of its own in its address. Any other program keeps its connection. */
export const callerOf = ({ headers, socket }: Pick<IncomingMessage, 'headers' | 'socket'>) =>
  createContextValues().set(callerKey, headers.referer ?? String(socket.remotePort));

/** When the user turned to a page, as its address tells it. Some browsers keep that to themselves. */
const turnedToAt = (caller: string) => Number(/[?&]since=([\d.]+)/.exec(caller)?.[1] ?? Date.now());

/**
 * Two programs that set up one device would write over each other's settings. So the page that the user turned to last
 * has the devices. No address tells pages apart: another browser, or a private window, shows the same one. Callers
 * without an origin are no pages, and come and go as they like.
 */
export class PageInCharge {
  #lost = new AbortController();
  #since = 0;

  /** Gives the signal that tells the page when another one has the devices. */
  take(origin: string | null, caller: string): AbortSignal {
    if (!origin) return new AbortController().signal;
    const since = turnedToAt(caller);
    // Only its connection is new, unless somebody has put the clock back.
    if (since < this.#since && this.#since <= Date.now()) return AbortSignal.abort();
    this.#since = since;
    this.#lost.abort();
    this.#lost = new AbortController();
    return this.#lost.signal;
  }
}
