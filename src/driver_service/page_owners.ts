import { once } from 'node:events';
import { connect, isIPv4, type Socket } from 'node:net';
import { hostname, networkInterfaces } from 'node:os';
import { finished } from 'node:stream';
import { setTimeout as pause } from 'node:timers/promises';
import { type Listeners, listenersAt } from './other_users';

export type PageOwner = Listeners['owner'] | 'another computer';

/** ms */
const pauseBeforeLook = 500;

/**
 * Tells who serves a page. Any user of this computer may do so at an address that is free, and lead the owner's browser
 * there. To look for him at each of a page's calls would slow them down, so a silent line to the page's server tells
 * when that ends.
 */
export class PageOwners {
  readonly #known = new Map<string, Promise<PageOwner>>();

  /** `onEnd` hears of a page that was this user's and is no longer. */
  constructor(private readonly onEnd: (page: string) => void) {}

  of(page: string): Promise<PageOwner> {
    const owner = this.#known.get(page) ?? this.#find(page);
    this.#known.set(page, owner);
    return owner;
  }

  async #find(page: string): Promise<PageOwner> {
    const [host, port] = serverOf(page);
    if (!isOnThisComputer(host)) return 'another computer';
    const { owner, name } = await listenersAt(host, port);
    const line = owner === 'this user' ? await openLine(host, port) : undefined;
    // Another user may have taken the line, and have left the port to this one since.
    const isSure = line && (await listenersAt(host, port)).name === name && line.readable;
    // By a name, the browser may come to an address where nobody listens yet.
    if (isSure && isIPv4(host)) finished(line, { writable: false }, () => this.#lookAgain(page));
    else {
      line?.destroy();
      this.#known.delete(page);
    }
    if (isSure) return 'this user';
    return owner === 'another user' ? owner : 'nobody';
  }

  /** A server may end a line on which nobody asks anything. */
  async #lookAgain(page: string): Promise<void> {
    this.#known.delete(page);
    await pause(pauseBeforeLook, undefined, { ref: false });
    if ((await this.of(page)) !== 'this user') this.onEnd(page);
  }
}

function serverOf(page: string): [host: string, port: number] {
  const { hostname, port, protocol } = new URL(page);
  const host = hostname.replace(/^(0\.0\.0\.0|.+\.localhost)$/, 'localhost').replace(/^\[(.*)\]$/, '$1');
  return [host, Number(port) || (protocol === 'https:' ? 443 : 80)];
}

function isOnThisComputer(host: string): boolean {
  if (host === 'localhost' || host.startsWith('127.') || host === hostname().toLowerCase()) return true;
  return Object.values(networkInterfaces()).some((list) => list!.some(({ address }) => address === host));
}

async function openLine(host: string, port: number): Promise<Socket | undefined> {
  const line = connect({ host, port }).unref().resume();
  try {
    await once(line, 'connect');
  } catch {
    return undefined;
  }
  return line.on('error', () => {});
}
