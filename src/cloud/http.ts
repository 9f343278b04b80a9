export interface HttpRequest {
  url: string;
  /** Sent by POST; without it the address is read. */
  body?: string | FormData;
  headers?: Record<string, string>;
  /** ms for the whole answer */
  timeout?: number;
  /** ms without a byte after which an answer counts as broken off */
  stallTimeout?: number;
  withCredentials?: boolean;
  /** bytes beyond which an answer is refused */
  largestSize?: number;
  onProgress?: (fraction: number) => void;
  /** Calls the request off. */
  signal?: AbortSignal;
}

export interface HttpAnswer {
  status: number;
  body: Uint8Array;
}

type Send = (request: HttpRequest) => Promise<HttpAnswer>;

let transport: Send = sendFromPage;

/** The desktop program may send what a page cannot, such as cookies. */
export function registerHttpTransport(send: Send): void {
  transport = send;
}

/** The build was made without the address. */
export class UnknownServer extends Error {}

/** Rejects when there is no whole answer. */
export function sendRequest(request: HttpRequest): Promise<HttpAnswer> {
  if (!/^https?:/.test(request.url)) return Promise.reject(new UnknownServer());
  const { signal } = request;
  return signal ? orCalledOff(transport(request), signal) : transport(request);
}

/** The desktop program's shell cannot be told, so its answer is not waited for. */
function orCalledOff<Answer>(answer: Promise<Answer>, signal: AbortSignal): Promise<Answer> {
  return new Promise((resolve, reject) => {
    const callOff = () => reject(signal.reason);
    if (signal.aborted) callOff();
    signal.addEventListener('abort', callOff);
    answer.then(resolve, reject).finally(() => signal.removeEventListener('abort', callOff));
  });
}

async function sendFromPage(request: HttpRequest): Promise<HttpAnswer> {
  const { url, body, headers, timeout, stallTimeout, withCredentials, onProgress } = request;
  const largestSize = request.largestSize ?? Infinity;
  const abort = new AbortController();
  request.signal?.addEventListener('abort', () => abort.abort(), { signal: abort.signal });
  const endAfter = (ms?: number) => (ms === undefined ? undefined : setTimeout(() => abort.abort(), ms));
  const wholeTime = endAfter(timeout);
  let stall = endAfter(stallTimeout);
  try {
    const response = await fetch(url, {
      method: body === undefined ? 'GET' : 'POST',
      body,
      headers,
      credentials: withCredentials ? 'include' : 'same-origin',
      signal: abort.signal,
      // It could lead anywhere, and would carry the password along.
      redirect: 'error',
    });
    const total = Number(response.headers.get('content-length'));
    const pieces: Uint8Array[] = [];
    let received = 0;
    for await (const piece of piecesOf(response)) {
      clearTimeout(stall);
      stall = endAfter(stallTimeout);
      pieces.push(piece);
      received += piece.length;
      if (received > largestSize) throw new Error('The answer is too large.');
      if (total > 0) onProgress?.(received / total);
    }
    return { status: response.status, body: joined(pieces, received) };
  } finally {
    clearTimeout(wholeTime);
    clearTimeout(stall);
    abort.abort();
  }
}

async function* piecesOf({ body }: Response): AsyncGenerator<Uint8Array> {
  const reader = body?.getReader();
  for (let read = await reader?.read(); read && !read.done; read = await reader!.read()) yield read.value;
}

function joined(pieces: readonly Uint8Array[], length: number): Uint8Array {
  const whole = new Uint8Array(length);
  let place = 0;
  for (const piece of pieces) {
    whole.set(piece, place);
    place += piece.length;
  }
  return whole;
}
