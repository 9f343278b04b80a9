import { expect, test } from 'vitest';
import { type ConfigRecord, decodeConfigRecord, encodeConfigRecord } from './config_record';

const key = { original: 4, index: 0 };
const record: ConfigRecord = {
  name: '配置',
  reportRate: 8000,
  value: [{ type: 'combo', ...key, skey: 224, key: 6, key2: 0 }],
  magnetismModes: [
    { mode: 'normal', option: 'normal', ...key, fire: false, firePressTravel: 0, fireLiftTravel: 0 },
  ],
};
const bytesOf = (value: unknown) => new TextEncoder().encode(JSON.stringify(value));
const through = async (bytes: Uint8Array, format: CompressionFormat) => {
  const stream = new Blob([bytes as Uint8Array<ArrayBuffer>]).stream();
  return new Uint8Array(await new Response(stream.pipeThrough(new CompressionStream(format))).arrayBuffer());
};

test('configurations are read however they are packed', async () => {
  const plain = bytesOf(record);
  const packed = [await encodeConfigRecord(record), plain];
  for (const format of ['deflate', 'gzip'] as const) packed.push(await through(plain, format));
  for (const bytes of packed) expect(await decodeConfigRecord(bytes)).toEqual(record);
});

test('null stands for nothing, but not for an entry of a list', async () => {
  const holes = { value: null, magnetismModes: [{ ...record.magnetismModes![0], fire: null }], fn: null };
  const { fire, ...mode } = record.magnetismModes![0]!;
  expect(await decodeConfigRecord(bytesOf(holes))).toEqual({ magnetismModes: [mode] });
  expect(await decodeConfigRecord(bytesOf({ value: [null] }))).toBeUndefined();
});

test.each([
  ['no JSON', new Uint8Array([1, 2, 3])],
  ['no record', bytesOf([])],
  ['a list that is none', bytesOf({ value: { ...key, type: 'forbidden' } })],
  ['an unknown function', bytesOf({ value: [{ ...key, type: 'toString' }] })],
  ['a key code out of range', bytesOf({ value: [{ type: 'combo', ...key, skey: 256, key: 0, key2: 0 }] })],
  ['a broken macro', bytesOf({ value: [{ type: 'ConfigMacro', ...key, macro: [{ type: 'delay' }] }] })],
  ['a travel below zero', bytesOf({ magnetismModes: [{ ...record.magnetismModes![0], travel: -1 }] })],
  ['a size beyond reason', through(new Uint8Array(5 * 1024 * 1024), 'deflate-raw')],
])('%s is no configuration', async (_, bytes) => {
  expect(await decodeConfigRecord(await bytes)).toBeUndefined();
});
