/*
 * Checks that packing and unpacking are inverse, also against Node's own deflate, and that damaged
 * or oversized data reject instead of giving a partial result.
 */
import { deflateRawSync } from 'node:zlib';
import { expect, test, vi } from 'vitest';
import { deflateRaw, inflateRaw } from './deflate';

test('data come back whole, and neither a cut nor an endless stream is taken', async () => {
  const bytes = Uint8Array.from({ length: 30_000 }, (_, at) => (at * at) >> 3);
  const packed = await deflateRaw(bytes);
  expect(await inflateRaw(packed)).toEqual(bytes);
  expect(await inflateRaw(deflateRawSync(bytes))).toEqual(bytes);
  expect(await inflateRaw(await deflateRaw(Uint8Array.of()))).toHaveLength(0);
  await expect(inflateRaw(packed.subarray(0, packed.length / 2))).rejects.toThrow();
  await expect(inflateRaw(new TextEncoder().encode('{"events":[]}'))).rejects.toThrow();
  // The data unpack to 30,000 bytes, so a limit of 10,000 is passed even though the packed stream
  // is sound.
  await expect(inflateRaw(packed, 10_000)).rejects.toThrow('too large');
});

test('a small file that would fill the memory is broken off before it does', async () => {
  let unpacked = 0;
  vi.stubGlobal(
    'DecompressionStream',
    class extends TransformStream<Uint8Array, Uint8Array> {
      constructor() {
        super({
          transform({ length }, controller) {
            unpacked += length * 1000;
            controller.enqueue(new Uint8Array(length * 1000));
          },
        });
      }
    },
  );
  const most = 4_000_000;
  // Input goes in by pieces of 4096 bytes, each of which becomes 4,096,000 here. The first one
  // read already exceeds the limit; the factor of four below leaves room for pieces that the
  // streams transform ahead of the reader.
  await expect(inflateRaw(new Uint8Array(200_000), most)).rejects.toThrow('too large');
  expect(unpacked).toBeLessThan(4 * most);
  vi.unstubAllGlobals();
});
