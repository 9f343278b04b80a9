/** The four bytes of a 32-bit key code, most significant first. */
export function uint32ToBytes(value: number): number[] {
  if (value > 0xffffffff) return [0, 0, 0, 0];
  return [(value >> 24) & 0xff, (value >> 16) & 0xff, (value >> 8) & 0xff, value & 0xff];
}

/** The signed key code of four bytes; any other length gives 0. */
export function bytesToUint32(bytes: ArrayLike<number>): number {
  if (bytes.length !== 4) return 0;
  return Array.from(bytes).reduce((code, byte) => (code << 8) | byte, 0);
}

export function arrayBufferToBuffer(bytes: ArrayBuffer | ArrayLike<number>): Uint8Array<ArrayBuffer> {
  return Uint8Array.from(bytes instanceof ArrayBuffer ? new Uint8Array(bytes) : bytes);
}
