import { sleep } from './sleep';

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

/** What is packed can be a thousand times as large: a larger piece would fill the memory before its size is seen. */
const pieceSize = 4096;
/** Bytes that are read at a stretch. */
const breath = 1024 * 1024;

function inPieces(bytes: Uint8Array): ReadableStream<Uint8Array<ArrayBuffer>> {
  let place = 0;
  return new ReadableStream({
    pull(controller) {
      if (place < bytes.length) controller.enqueue(bytes.slice(place, (place += pieceSize)));
      else controller.close();
    },
  });
}

async function readAll(
  bytes: Uint8Array,
  through: CompressionStream | DecompressionStream,
  mostBytes: number,
): Promise<Uint8Array> {
  const pieces: Uint8Array[] = [];
  let length = 0;
  const reader = inPieces(bytes).pipeThrough(through).getReader();
  for (;;) {
    const { done, value } = await reader.read();
    if (done) break;
    length += value.length;
    // Whatever is not read is not unpacked either.
    if (length > mostBytes) throw new Error('The data are too large.');
    pieces.push(value);
    // The page must not stand still over a long one.
    if (Math.floor(length / breath) > Math.floor((length - value.length) / breath)) await sleep(0);
  }
  return new Uint8Array(await new Blob(pieces as Uint8Array<ArrayBuffer>[]).arrayBuffer());
}
