import type { CloudAnswer, CloudRequest } from '../app/shell/desktop_shell';

/** Asks the cloud for the page: a page may neither send cookies of its own nor read those that it gets. */
export class CloudRequests {
  private readonly cookies = new Map<string, string>();

  /** Whole addresses; whatever does not lie below one of them is refused. */
  constructor(private readonly addresses: readonly string[]) {}

  /** Rejects when there is no whole answer. */
  async send(request: CloudRequest): Promise<CloudAnswer> {
    const { url, body, headers, withCredentials, timeout, stallTimeout, largestSize = Infinity } = request;
    if (!this.addresses.some((address) => isBelow(url, address)))
      throw new Error('This is no address of the cloud.');
    const abort = new AbortController();
    const endAfter = (ms?: number) => (ms === undefined ? undefined : setTimeout(() => abort.abort(), ms));
    const wholeTime = endAfter(timeout);
    let stall = endAfter(stallTimeout);
    try {
      const response = await fetch(url, {
        method: body === undefined ? 'GET' : 'POST',
        body: body === undefined ? undefined : Buffer.from(body, 'base64'),
        headers: withCredentials ? this.withCookies(headers) : headers,
        // It could lead anywhere.
        redirect: 'error',
        signal: abort.signal,
      });
      if (withCredentials) this.keepCookies(response.headers.getSetCookie());
      const pieces: Uint8Array[] = [];
      let received = 0;
      for await (const piece of response.body ?? []) {
        clearTimeout(stall);
        stall = endAfter(stallTimeout);
        pieces.push(piece);
        received += piece.length;
        if (received > largestSize) throw new Error('The answer is too large.');
      }
      return { status: response.status, body: Buffer.concat(pieces).toString('base64') };
    } finally {
      clearTimeout(wholeTime);
      clearTimeout(stall);
      abort.abort();
    }
  }

  /** What the server has set since the start is newer than what the page has kept. */
  private withCookies({ Cookie = '', ...headers }: Record<string, string> = {}): Record<string, string> {
    const cookies = new Map([...pairsOf(Cookie), ...this.cookies]);
    return { ...headers, Cookie: [...cookies].map(([name, value]) => `${name}=${value}`).join('; ') };
  }

  private keepCookies(lines: readonly string[]): void {
    for (const line of lines) {
      const [pair = '', ...attributes] = line.split(/; */);
      const isOver = attributes.some((attribute) => /^max-age=(0|-.*)$/i.test(attribute));
      for (const [name, value] of pairsOf(pair)) {
        if (isOver) this.cookies.delete(name);
        else this.cookies.set(name, value);
      }
    }
  }
}

const pairsOf = (cookies: string): [name: string, value: string][] =>
  cookies.split(/; */).flatMap((pair) => {
    const [, name, value = ''] = /^([^=]+)=(.*)$/.exec(pair) ?? [];
    return name ? [[name, value]] : [];
  });

function isBelow(url: string, address: string): boolean {
  const [wanted, base] = [new URL(url), new URL(address)];
  return wanted.origin === base.origin && wanted.pathname.startsWith(`${base.pathname.replace(/\/$/, '')}/`);
}
