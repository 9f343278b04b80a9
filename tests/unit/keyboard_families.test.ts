/*
 * Takes one keyboard of each family through the same round of edits, from the page's device object
 * over the driver service to simulated firmware. The families are collected from the catalogue
 * while the module loads, because `test.each` needs them before any test runs. Each test notes the
 * factory state, changes and restores a key, its Fn function, its magnetic settings where it has
 * them, and the lights, and finally expects a reset to return exactly that state with no report
 * refused.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { type CatalogueRow, deviceCatalogue } from '../../src/catalogue';
import { createDeviceObject, type KeyboardDevice, type KeyConfig } from '../../src/devices';
import { loadBoardData } from '../../src/devices/models/board';
import { DriverClient, KeyboardRecord } from '../../src/driver_link';
import { type DriverService, startDriverService } from '../support/driver_service';

// Vitest moves this mock above the imports, so the device modules already load with the fast
// sleep.
vi.mock('../../src/common/sleep', () => import('../../src/sync/testing/fast_sleep'));

let service: DriverService;
beforeAll(async () => {
  service = await startDriverService({ simulate: [] });
  DriverClient.connectTo(service.address);
});
afterAll(() => service.stop());

/** The first model of each protocol, with and without magnetic switches, and of each trait that boards have. */
const models = new Map<string, CatalogueRow>();
for (const row of deviceCatalogue) {
  if (!row.board) continue;
  const { base, traits = [] } = await loadBoardData(row.board);
  // Base, traits and magnetism together form the key, so a magnetic and a plain model of one
  // protocol are tested separately, and the first model found stands for its family.
  const family = [base, ...traits, ...(row.magnetism ? ['magnetic'] : [])].join(' ');
  if (!models.has(family)) models.set(family, row);
}

async function attach(row: CatalogueRow): Promise<{ path: string; keyboard: KeyboardDevice }> {
  const path = await service.control.plug({ id: row.id });
  const record = new KeyboardRecord({ ...row, devAddr: path, connect: 'usb' });
  const keyboard = (await createDeviceObject(record)) as KeyboardDevice;
  expect(await keyboard.getDeviceIsBoot()).toBe(false);
  Object.assign(record.version, { usb: await keyboard.getUSBVersion(), rf: await keyboard.getRFVersion() });
  expect(record.version.usb).toBeGreaterThan(0x100);
  return { path, keyboard };
}

test.each([...models])('%s: a key, its Fn function, its travel and a light', async (_, row) => {
  const { path, keyboard } = await attach(row);
  const cellAt = async (position: number) => (await service.control.state(path)).layers[0]![0]![position];
  // Finds the first cell whose first byte is 0 and whose third byte is a key code of at least 4.
  // The search gives a byte offset, and `>> 2` turns it into a cell number: offset 38 becomes cell
  // 9.
  const position =
    keyboard.defaultMatrix.findIndex(
      (byte, at) => at % 4 === 2 && byte >= 4 && keyboard.defaultMatrix[at - 2] === 0,
    ) >> 2;
  const original = keyboard.defaultMatrix[position * 4 + 2]!;
  // Taken before the first write, since the reset at the end is compared with the whole of it.
  const factory = await service.control.state(path);
  const factoryFn = (await keyboard.getFnKeyConfig(0, 'win'))!;
  expect(await keyboard.getKeyConfig(0)).toEqual([]);

  const remap: KeyConfig = { type: 'combo', original, index: 0, skey: 224, key: 5, key2: 0 };
  expect(await keyboard.setKeyConfigSimple(remap, 0)).toBe(true);
  expect(await cellAt(position)).toEqual([0, 224, 5, 0]);
  expect(await keyboard.getKeyConfig(0)).toEqual([remap]);
  // An empty list means no remaps, so writing it puts the factory code back into the cell.
  expect(await keyboard.setKeyConfig([], 0)).toBe(true);
  expect(await cellAt(position)).toEqual([0, 0, original, 0]);

  expect(await keyboard.setFnKeyConfigSimple(remap, 0, 'win')).toEqual(remap);
  expect(await keyboard.getFnKeyConfig(0, 'win')).toContainEqual(remap);
  // An Fn entry whose `skey`, `key` and `key2` all equal the key's own code asks for the factory
  // function, not for a combo.
  const restore = { ...remap, skey: original, key: original };
  await keyboard.setFnKeyConfigSimple({ ...restore, key2: original }, 0, 'win');
  expect(await keyboard.getFnKeyConfig(0, 'win')).toEqual(factoryFn);

  if (row.magnetism) {
    const modes = (await keyboard.getMultiMagnetismInfo())!;
    const old = modes.find((mode) => mode.original === original)!;
    const changed = { ...old, travel: 1.5, fire: true, firePressTravel: 0.3, fireLiftTravel: 0.4 };
    expect(await keyboard.setMagnetismInfoSimple(changed, old)).toBe(true);
    const read = (await keyboard.getMultiMagnetismInfo())!;
    expect(read.find((mode) => mode.original === original)).toEqual(changed);
    // The single write must leave the other keys alone, so their travels are compared with those
    // read before it.
    expect(read.filter((mode) => mode.original !== original).map(({ travel }) => travel)).toEqual(
      modes.filter((mode) => mode.original !== original).map(({ travel }) => travel),
    );
    expect(await keyboard.setMultiMagnetismInfo(modes)).toBe(true);
    expect(await keyboard.getMultiMagnetismInfo()).toEqual(modes);
  }

  const light = { type: 'LightWave', bright: 3, speed: 1, rgb: 0x123456, dazzle: true, option: 2 };
  for (const dazzle of [true, false]) {
    expect(await keyboard.setLightSetting({ ...light, dazzle })).toBe(true);
    expect(await keyboard.getLightSetting()).toEqual({ ...light, dazzle });
  }
  expect(await keyboard.setSideLightSetting(light)).toBe(true);
  expect(await keyboard.getSideLightSetting()).toEqual(light);

  expect(await keyboard.reset()).toBe(true);
  expect(await service.control.state(path)).toEqual(factory);
  // The simulated firmware marks reports it does not accept. Looking at them catches a malformed
  // report even where the calls themselves returned true.
  const refused = (await service.control.reports(path)).filter((report) => report.refused);
  expect(refused).toEqual([]);
  keyboard.dispose();
});
