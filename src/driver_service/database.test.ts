/*
 * Checks what the database keeps on disk, partly by opening it directly and partly through a
 * driver service that is started on the same folder and then stopped or killed. Every test gets a
 * fresh temporary folder, which is removed afterwards. Where a service wrote the data, it has to
 * be gone before the folder is opened again, so what is read then can only come from the disk.
 */
import { chmod, mkdtemp, readdir, rm, stat } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createClient } from '@connectrpc/connect';
import { createGrpcWebTransport } from '@connectrpc/connect-node';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { startDriverService } from '../../tests/support/driver_service';
import { Database } from './database';
import { DriverGrpc } from './gen/driver_pb';

let folder: string;
beforeEach(async () => {
  folder = await mkdtemp(join(tmpdir(), 'driver-data-'));
});
afterEach(() => rm(folder, { recursive: true, force: true }));

const bytes = (text: string) => new TextEncoder().encode(text);
const clientOf = (baseUrl: string) =>
  createClient(DriverGrpc, createGrpcWebTransport({ baseUrl, httpVersion: '1.1' }));
const texts = (list: Uint8Array[]) => list.map((value) => new TextDecoder().decode(value));

test('stores are kept apart by their whole name, which never reaches the disk', async () => {
  const database = await Database.open(folder);
  // Both names hold path separators and end in "light", so a store named by its last part alone
  // would mix them up.
  const [one, other] = ['../../light', 'C:\\灯光\\light'];
  await database.put(one, bytes('a'), bytes('1'));
  await database.put(other, bytes('a'), bytes('2'));
  // An empty key with an empty value is an entry like any other: reading it gives zero bytes,
  // whereas a missing key gives undefined.
  await database.put(other, bytes(''), Uint8Array.of());
  expect(texts(await database.values(one))).toEqual(['1']);
  expect(texts(await database.keys(other))).toEqual(['', 'a']);
  expect(await database.get(other, bytes(''))).toHaveLength(0);
  await database.delete(one, bytes('a'));
  expect(await database.get(one, bytes('a'))).toBeUndefined();
  expect(texts(await database.values(other))).toEqual(['', '2']);
  await database.close();
  expect(await readdir(folder)).toEqual(['stores']);
});

test.skipIf(process.platform !== 'linux')('a folder that the system refuses is told', async () => {
  // No folder can be made in the first place, the second is no folder, and the third would lie
  // below something that is none.
  for (const refused of ['/proc/data', '/dev/null', '/dev/null/data'])
    await expect(Database.open(refused)).rejects.toThrow('mkdir');
  await (await Database.open(join(folder, 'new', 'data'))).close();
});

test('keys and values stand in one order', async () => {
  const database = await Database.open(folder);
  // Put in unsorted, with a quote and a capital among them. Which order comes out is left open;
  // keys and values only have to agree on it.
  for (const key of ['b', 'a', '"c"', 'B']) await database.put('s', bytes(key), bytes(`value of ${key}`));
  const keys = texts(await database.keys('s'));
  expect(texts(await database.values('s'))).toEqual(keys.map((key) => `value of ${key}`));
  await database.close();
});

test('every entry that was confirmed is there after the service was killed in the middle of writes', async () => {
  const value = new Uint8Array(200_000).fill(7);
  const confirmed: string[] = [];
  const service = await startDriverService({ simulate: [], data: folder });
  const client = clientOf(service.address);
  // However long it takes to die, it does so in the middle of the next ones.
  const writeOn = async (writer: number) => {
    // A writer leaves this loop when it is told of an error, or when its call rejects because the
    // service is gone.
    for (let at = 0; ; at += 1) {
      const key = `${writer} ${at}`;
      const { err } = await client.insertDb({ dbPath: 'light', key: bytes(key), value });
      if (err) return;
      // The new length equals 40 for one push only, so the service is killed once, while other
      // writers still wait for their answers.
      if (confirmed.push(key) === 40) await service.kill();
    }
  };
  // Calls cut off by the kill reject, which is expected here and must not end the test.
  await Promise.allSettled(Array.from({ length: 50 }, (_, writer) => writeOn(writer)));
  expect(confirmed.length).toBeGreaterThanOrEqual(40);

  const again = await Database.open(folder);
  // More keys than the confirmed ones may be there, since an entry can be stored without its
  // answer getting through.
  expect(texts(await again.keys('light'))).toEqual(expect.arrayContaining(confirmed));
  // A value that was written only in part would show by its length.
  expect((await again.values('light')).every((stored) => stored.length === value.length)).toBe(true);
  await again.close();
});

test.skipIf(process.platform === 'win32')(
  'after a write that found no room, the next ones are done and kept, and none is lost',
  async () => {
    const limited = { simulate: [{}], data: folder, fullAfterBlocks: 2000 };
    const service = await startDriverService(limited);
    const client = clientOf(service.address);
    const put = (key: string, size: number) =>
      client.insertDb({ dbPath: 'light', key: bytes(key), value: new Uint8Array(size) });
    expect((await put('before', 10)).err).toBe('');
    // Those that are under way when one fails must not pass for done either.
    const answers = await Promise.all(
      ['a', 'b', 'c'].map(async (key) => [key, await put(key, key === 'a' ? 3_000_000 : 10)] as const),
    );
    // Only the large write has to fail. The two small ones may go either way, but what they were
    // told must match what is found later.
    expect(answers[0]![1].err).not.toBe('');
    const confirmed = answers.filter(([, { err }]) => !err).map(([key]) => key);
    for (const key of ['d', 'e']) expect((await put(key, 10)).err).toBe('');
    await service.control.ownKeys({ profile: 1 });
    await service.kill();

    const again = await Database.open(folder);
    // An exact comparison: a write reported as failed must not turn up either. If b and c were
    // confirmed, the list is b, before, c, d, e.
    expect(texts(await again.keys('light'))).toEqual([...confirmed, 'before', 'd', 'e'].sort());
    await again.close();
  },
);

test.skipIf(process.platform === 'win32')('only the user himself can read the data folder', async () => {
  // A folder from mkdtemp is already closed to others, so it is opened up first; otherwise the
  // test would pass without the database doing anything.
  await chmod(folder, 0o755);
  await (await Database.open(folder)).close();
  expect((await stat(folder)).mode & 0o777).toBe(0o700);
});

test('a simulated keyboard holds what it held when the service ended', async () => {
  const first = await startDriverService({ data: folder });
  await first.control.ownKeys({ mainLight: [1, 2, 3, 7, 10, 20, 30] });
  await first.control.ownKeys({ profile: 2 });
  const state = await first.control.state();
  await first.stop();
  const second = await startDriverService({ data: folder });
  expect(await second.control.state()).toEqual(state);
  await second.stop();
  // Profile 2 was kept for the first keyboard. Another model on the same folder must start at 0
  // and not take that over.
  const otherModel = await startDriverService({ data: folder, simulate: [{ id: 2117 }] });
  expect((await otherModel.control.state()).profile).toBe(0);
  await otherModel.stop();
});
