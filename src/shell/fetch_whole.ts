export interface Limits {
  /** ms for the whole answer */
  timeout?: number | undefined;
  /** ms without a byte */
  stallTimeout?: number | undefined;
  /** bytes beyond which an answer is refused */
  largestSize?: number | undefined;
}

/** Rejects when no whole answer comes within the limits. Failures of the server are answers too. */
export async function fetchWhole(
  url: string,
  request: RequestInit,
  { timeout, stallTimeout, largestSize = Number.POSITIVE_INFINITY }: Limits,
  report?: (fraction: number) => void,
): Promise<{ response: Response; bytes: Buffer }> {
  const abort = new AbortController();
  const endAfter = (ms?: number) => (ms === undefined ? undefined : setTimeout(() => abort.abort(), ms));
  const wholeTime = endAfter(timeout);
  let stall = endAfter(stallTimeout);
  try {
    const response = await fetch(url, { ...request, signal: abort.signal });
    const length = Number(response.headers.get('content-length'));
    const pieces: Uint8Array[] = [];
    let received = 0;
    for await (const piece of response.body ?? []) {
      clearTimeout(stall);
      stall = endAfter(stallTimeout);
      pieces.push(piece);
      received += piece.length;
      if (received > largestSize) throw new Error('The answer is too large.');
      if (response.ok && length > 0) report?.(Math.min(1, received / length));
    }
    return { response, bytes: Buffer.concat(pieces) };
  } finally {
    clearTimeout(wholeTime);
    clearTimeout(stall);
    abort.abort();
  }
}
