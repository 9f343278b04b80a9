import type { CloudAnswer, CloudRequest } from '../app/shell/desktop_shell';
import { fetchWhole } from './fetch_whole';

/** Asks the cloud for the page: a page may neither send cookies of its own nor read those that it gets. */
export class CloudRequests {
  private readonly cookies = new Map<string, string>();
  /** Requests that may bring cookies, in the order in which they were made. */
  private lastRequest = 0;
  private lastKept = 0;

  /** Whole addresses; whatever does not lie below one of them is refused. */
  constructor(private readonly addresses: readonly string[]) {}

  /** Rejects when there is no whole answer. */
  async send({ url, body, headers, withCredentials, ...limits }: CloudRequest): Promise<CloudAnswer> {
    if (!this.addresses.some((address) => isBelow(url, address)))
      throw new Error('This is no address of the cloud.');
    const request: RequestInit = {
      method: body === undefined ? 'GET' : 'POST',
      body: body === undefined ? undefined : Buffer.from(body, 'base64'),
      headers: withCredentials ? this.withCookies(headers) : headers,
      // It could lead anywhere.
      redirect: 'error',
    };
    this.lastRequest += 1;
    const place = this.lastRequest;
    const { response, bytes } = await fetchWhole(url, request, limits);
    const cookies = withCredentials ? response.headers.getSetCookie() : [];
    // A late answer to a former sign-in does not take the place of the present one.
    if (cookies.length > 0 && place > this.lastKept) {
      this.lastKept = place;
      this.keepCookies(cookies);
    }
    return { status: response.status, body: bytes.toString('base64') };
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
