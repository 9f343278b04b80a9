const MARK = [0x46, 0x57, 0x49, 0x4d];
const HEAD = MARK.length + 6;

/** What an image for a simulated device says of itself, at the very start of its data. */
export interface ImageHead {
  modelId: number;
  version: number;
}

export interface ImageShape {
  /** Where the data begin. */
  offset?: number;
  /** Data bytes. */
  length?: number;
}

/** A firmware image that a simulated device of that model runs, for tests and for trying upgrades out. */
export function createFirmwareImage(
  { modelId, version }: ImageHead,
  { offset = 0, length = 64 * 100 }: ImageShape = {},
): Uint8Array<ArrayBuffer> {
  const image = Uint8Array.from({ length: offset + length }, (_, at) => (at * 7) % 251);
  image.set(MARK, offset);
  const numbers = new DataView(image.buffer, offset + MARK.length);
  numbers.setUint32(0, modelId, true);
  numbers.setUint16(4, version, true);
  return image;
}

/** Nothing when these are no firmware, as when the data were taken from the wrong place. */
export function readImageHead(data: Uint8Array): ImageHead | undefined {
  if (data.length < HEAD || !MARK.every((byte, at) => data[at] === byte)) return undefined;
  const numbers = new DataView(data.buffer, data.byteOffset + MARK.length);
  return { modelId: numbers.getUint32(0, true), version: numbers.getUint16(4, true) };
}
