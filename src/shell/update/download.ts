/** ms without a byte after which a download has failed, however long a whole one may take */
const longestSilence = 30_000;

/** Rejects unless the whole file comes. */
export async function download(address: string, report?: (fraction: number) => void): Promise<Buffer> {
  const silence = new AbortController();
  const endLater = () => setTimeout(() => silence.abort(), longestSilence);
  let timer = endLater();
  try {
    const response = await fetch(address, { signal: silence.signal });
    if (!response.ok || !response.body) throw new Error(`${address} answers with ${response.status}`);
    const length = Number(response.headers.get('content-length'));
    const pieces: Uint8Array[] = [];
    let received = 0;
    for await (const piece of response.body as unknown as AsyncIterable<Uint8Array>) {
      clearTimeout(timer);
      timer = endLater();
      pieces.push(piece);
      received += piece.length;
      if (length > 0) report?.(Math.min(1, received / length));
    }
    return Buffer.concat(pieces);
  } finally {
    clearTimeout(timer);
  }
}
