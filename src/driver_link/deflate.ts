/** Above the largest work that a device can take. */
const mostInflatedBytes = 64 * 1024 * 1024;

/** The form in which the data of works are stored and shared. */
export async function deflateRaw(bytes: Uint8Array): Promise<Uint8Array> {
  return readAll(bytes, new CompressionStream('deflate-raw'), Number.POSITIVE_INFINITY);
}

/**
 * For works that other programs may have packed: their first bytes tell how. Nothing for what cannot be unpacked, or
 * would fill the memory.
 */
export async function inflateAuto(
  bytes: Uint8Array,
  mostBytes = mostInflatedBytes,
): Promise<Uint8Array | undefined> {
  const [first, second] = bytes;
  const format =
    first === 0x78 && second === 0x9c
      ? 'deflate'
      : first === 0x1f && second === 0x8b
        ? 'gzip'
        : 'deflate-raw';
  return readAll(bytes, new DecompressionStream(format), mostBytes).catch(() => undefined);
}

/** Rejects when the bytes are cut off, are no such stream, or would fill the memory. */
export async function inflateRaw(bytes: Uint8Array, mostBytes = mostInflatedBytes): Promise<Uint8Array> {
  return readAll(bytes, new DecompressionStream('deflate-raw'), mostBytes);
}

async function readAll(
  bytes: Uint8Array,
  through: CompressionStream | DecompressionStream,
  mostBytes: number,
): Promise<Uint8Array> {
  const pieces: Uint8Array[] = [];
  let length = 0;
  const stream = new Blob([bytes as Uint8Array<ArrayBuffer>]).stream().pipeThrough(through);
  for (const reader = stream.getReader(); ; ) {
    const { done, value } = await reader.read();
    if (done) break;
    length += value.length;
    if (length > mostBytes) {
      await reader.cancel();
      throw new Error('The data are too large.');
    }
    pieces.push(value);
  }
  return new Uint8Array(await new Blob(pieces as Uint8Array<ArrayBuffer>[]).arrayBuffer());
}
