/*
 * Runs the saved-work and shared-file stores, and the key-value layer under them, against a driver
 * service that is started for these tests. Writes and reads go through that service, and a failure
 * is brought in by replacing a single method, or `fetch`, for the length of one test. The tests
 * share the service and its stores, so what one leaves behind is still there for the next. That is
 * why they mostly keep to different stores, or pick out their own ids.
 */
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';
import { type DriverService, startDriverService } from '../../tests/support/driver_service';
import { DriverClient } from './driver_client';
import { DBPATH, DriverDb } from './driver_db';
import { toastRequests } from './event_buses';
import { type ImageLikeItem, ItemStore, ShareImageStore } from './item_store';

let service: DriverService;
beforeAll(async () => {
  service = await startDriverService({ simulate: [] });
  DriverClient.connectTo(service.address);
});
// Spies on shared objects such as `DriverDb` would otherwise outlive their test and answer in
// place of the service in the next one.
afterEach(() => vi.restoreAllMocks());
afterAll(() => service.stop());

const work = (id: string, data: number[]): ImageLikeItem => ({
  id,
  title: `作品 ${id}`,
  screen_type: 'PNG',
  create_at: 1,
  company: 'plx-web',
  data: Uint8Array.from(data),
  width: 2,
  height: 1,
});

test('values keep their form, and a stored null is nothing', async () => {
  const value = { name: '配置', list: [1, null], on: false };
  expect(await DriverDb.insertDb(DBPATH.Test, 'a', value)).toBe(true);
  expect(await DriverDb.insertDataToDB(DBPATH.Test, 'b', null)).toBe(true);
  expect(await DriverDb.getItemFromDb(DBPATH.Test, 'a')).toEqual(value);
  // A stored null reads like a missing key, yet the key is still listed and the list of values
  // still holds the null.
  expect(await DriverDb.getItemFromDb(DBPATH.Test, 'b')).toBeUndefined();
  expect(await DriverDb.getItemFromDb(DBPATH.Test, 'missing')).toBeUndefined();
  expect(await DriverDb.getAllKeysFromDb(DBPATH.Test)).toEqual(['a', 'b']);
  expect(await DriverDb.getAllValuesFromDb(DBPATH.Test)).toEqual([value, null]);
  expect(await DriverDb.deleteItemFromDb(DBPATH.Test, 'a')).toBe(true);
  expect(await DriverDb.getAllKeysFromDb(DBPATH.Test)).toEqual(['b']);
});

test('works come back whole, without those that lost their data', async () => {
  const works = [work('b', [1, 2]), work('a', []), work('c', [255])];
  for (const item of works)
    expect(await ItemStore.saveItemToDb(item, DBPATH.SCREEN, DBPATH.SCREEN_IMAGE_BUFFER)).toBe(true);
  // Takes away only the data half of "c". Its record stays, and the list has to leave it out.
  await DriverDb.deleteItemFromDb(DBPATH.SCREEN_IMAGE_BUFFER, 'c');
  // Saved as b, a, c but listed as a, b: the order is that of the keys. "a" has empty data and
  // still counts, because an empty array is not missing data.
  expect(await ItemStore.getAllItems(DBPATH.SCREEN, DBPATH.SCREEN_IMAGE_BUFFER)).toEqual([
    works[1],
    works[0],
  ]);

  expect(await ItemStore.deleteItem({ id: 'a' }, DBPATH.SCREEN, DBPATH.SCREEN_IMAGE_BUFFER)).toBe(true);
  expect(await ItemStore.getAllItems(DBPATH.SCREEN, DBPATH.SCREEN_IMAGE_BUFFER)).toEqual([works[0]]);
  const withoutId = work('', [1]);
  expect(await ItemStore.saveItemToDb(withoutId, DBPATH.SCREEN, DBPATH.SCREEN_IMAGE_BUFFER)).toBe(false);
});

test('a full disk is told, since trying again does not help', async () => {
  const told: unknown[] = [];
  const note = (toast: unknown) => told.push(toast);
  toastRequests.subscribe(note);
  const err = 'IO error: /data/stores/000003.log: No space left on device';
  const answer = { response: { err } } as unknown as ReturnType<typeof DriverClient.client.insertDb>;
  vi.spyOn(DriverClient.client, 'insertDb').mockReturnValue(answer);
  expect(await DriverDb.insertDb(DBPATH.Test, 'a', 1)).toBe(false);
  toastRequests.unsubscribe(note);
  expect(told).toEqual([{ type: 'error', message: '磁盘已满请清理后重试' }]);
});

// If the data are refused, nothing has been written yet. If the record is refused, the data are
// already replaced, and have to be put back for "old" or deleted for "other".
test.each([
  { what: 'record', fail: 'insertDb' },
  { what: 'data', fail: 'insertBufferToDB' },
] as const)('a save whose $what cannot be written leaves everything as it was', async ({ fail }) => {
  const stores = [DBPATH.LIGHT, DBPATH.LIGHT_IMAGE_BUFFER] as const;
  const old = work('old', [1, 2]);
  expect(await ItemStore.saveItemToDb(old, ...stores)).toBe(true);
  for (const item of [{ ...old, title: 'new', data: Uint8Array.of(3) }, work('other', [4])]) {
    // Once only: when the record fails, the call that puts back the former bytes 1, 2 must reach
    // the service.
    vi.spyOn(DriverDb, fail).mockResolvedValueOnce(false);
    expect(await ItemStore.saveItemToDb(item, ...stores)).toBe(false);
  }
  expect(await ItemStore.getAllItems(...stores)).toEqual([old]);
  expect(await DriverDb.getAllKeysFromDb(stores[1])).toEqual(['old']);
});

test('a broken record hides no other, and a new title leaves the data alone', async () => {
  const stores = [DBPATH.MACRO, DBPATH.MACRO_BUFFER] as const;
  const item = work('b', [1]);
  await ItemStore.saveItemToDb(item, ...stores);
  // 0x7b is a lone "{", which does not parse as JSON.
  await DriverDb.insertBufferToDB(stores[0], 'a', Uint8Array.of(0x7b));
  await DriverDb.insertDb(stores[0], 'c', null);
  await DriverDb.insertDb(stores[0], 'd', { id: 'd', title: 'of no kind' });
  // With data in place, "d" can be left out only because its record has no `screen_type`.
  await DriverDb.insertBufferToDB(stores[1], 'd', Uint8Array.of(1));
  expect(await ItemStore.saveRecordToDb({ ...item, title: 'new' }, stores[0])).toBe(true);
  expect(await ItemStore.getAllItems(...stores)).toEqual([{ ...item, title: 'new' }]);
});

test('works that are saved while the list is read get no data but their own', async () => {
  const stores = [DBPATH.CONFIG_NEW, DBPATH.CONFIG_NEW_BUFFER] as const;
  const items = [work('b', [2]), work('c', [3])];
  for (const item of items) await ItemStore.saveItemToDb(item, ...stores);
  const readKeys = DriverDb.getAllKeysFromDb;
  // The first listing of keys is that of the data store, since records are read without their
  // keys. It returns b, c while the store already holds a, b. The count is still 2, so only
  // comparing the keys shows the change; pairing by position would give "b" the byte of "a". The
  // second look finds a, b both times.
  vi.spyOn(DriverDb, 'getAllKeysFromDb').mockImplementationOnce(async (store) => {
    const keys = await readKeys<never>(store);
    await DriverDb.insertBufferToDB(store, 'a', Uint8Array.of(1));
    await DriverDb.deleteItemFromDb(store, 'c');
    return keys;
  });
  expect(await ItemStore.getAllItems(...stores)).toEqual([items[0]]);
});

test('the desktop program lists its own works and those for the current device', async () => {
  vi.stubGlobal('desktopShell', { versions: {} });
  // `isDesktopShell` is a plain value, so the modules have to be loaded anew to see the stubbed
  // global. The new copies have their own client, which must be connected again.
  vi.resetModules();
  const link = await import('.');
  link.DriverClient.connectTo(service.address);
  link.registerCompanyReader(() => 'tessavik');
  const stores = [DBPATH.SCREEN, DBPATH.SCREEN_IMAGE_BUFFER] as const;
  const companies = ['Lirma', 'plx-web', 'tessavik', 'vornel'];
  for (const company of companies)
    await link.ItemStore.saveItemToDb({ ...work(company, [1]), company }, ...stores);
  // Work "b" of an earlier test is still in this store, so other ids are dropped before comparing.
  const ids = (items: ImageLikeItem[]) => items.map(({ id }) => id).filter((id) => companies.includes(id));
  expect(ids(await link.ItemStore.getAllItems(...stores))).toEqual(['Lirma', 'tessavik']);
  expect(ids(await link.ItemStore.getItemsOfAllBrands(...stores))).toEqual(companies);
  for (const id of companies) await link.ItemStore.deleteItem({ id }, ...stores);
  vi.unstubAllGlobals();
});

test('shared files are kept by their checksum', async () => {
  const file = { md5: 'd41d8', data: Uint8Array.of(0, 1, 2) };
  expect(await ShareImageStore.addShareImageToDB(file)).toBe(true);
  expect(await ShareImageStore.getAllShareImageList()).toEqual([file]);
});

test('without the service nothing is found, nothing is written, and nothing fails', async () => {
  vi.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('connection refused'));
  // Keys come back undefined rather than empty, which lets a save tell an unreachable store from
  // an empty one and stop before it writes.
  expect([
    await DriverDb.insertDb(DBPATH.Test, 'a', 1),
    await DriverDb.deleteItemFromDb(DBPATH.Test, 'a'),
    await DriverDb.getItemFromDb(DBPATH.Test, 'a'),
    await DriverDb.getAllKeysFromDb(DBPATH.Test),
    await DriverDb.getAllBufferFromDb(DBPATH.Test),
    await ItemStore.getAllItems(DBPATH.SCREEN, DBPATH.SCREEN_IMAGE_BUFFER),
    await ShareImageStore.getAllShareImageList(),
  ]).toEqual([false, false, undefined, undefined, [], [], []]);
});
