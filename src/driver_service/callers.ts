import type { IncomingMessage } from 'node:http';
import { createContextKey, createContextValues } from '@connectrpc/connect';

/** Tells callers apart. */
export const callerKey = createContextKey('');

/** A page uses several connections, and has a name of its own in its address. Any other program keeps its connection. */
export const callerOf = ({ headers, socket }: Pick<IncomingMessage, 'headers' | 'socket'>) =>
  createContextValues().set(callerKey, headers.referer ?? String(socket.remotePort));

/**
 * Two programs that set up one device would write over each other's settings. So the page that asked last has the
 * devices. No address tells pages apart: another browser, or a private window, shows the same one. Callers without an
 * origin are no pages, and come and go as they like.
 */
export class PageInCharge {
  #lost = new AbortController();

  /** Gives the signal that tells the page when another one has taken the devices. */
  take(origin: string | null): AbortSignal {
    if (!origin) return new AbortController().signal;
    this.#lost.abort();
    this.#lost = new AbortController();
    return this.#lost.signal;
  }
}
