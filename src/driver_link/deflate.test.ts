/*
 * Round-trips one 30,000-byte sample through the raw deflate helpers, cross-checks unpacking
 * against Node's zlib, then expects rejections for bad input.
 */
import { deflateRawSync } from 'node:zlib';
import { expect, test } from 'vitest';
import { deflateRaw, inflateRaw } from './deflate';

test('data come back whole, and neither a cut nor an endless stream is taken', async () => {
  const bytes = Uint8Array.from({ length: 30_000 }, (_, at) => (at * at) >> 3);
  const packed = await deflateRaw(bytes);
  expect(await inflateRaw(packed)).toEqual(bytes);
  expect(await inflateRaw(deflateRawSync(bytes))).toEqual(bytes);
  expect(await inflateRaw(await deflateRaw(Uint8Array.of()))).toHaveLength(0);
  await expect(inflateRaw(packed.subarray(0, packed.length / 2))).rejects.toThrow();
  await expect(inflateRaw(new TextEncoder().encode('{"events":[]}'))).rejects.toThrow();
  // The limit counts unpacked bytes, so this intact stream fails once its output passes 10,000.
  await expect(inflateRaw(packed, 10_000)).rejects.toThrow('too large');
});
