import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { type CatalogueRow, customDriverCompanies, deviceCatalogue } from '../../src/catalogue';
import { CheckSumType, type DeviceListEvent } from '../../src/driver_link';
import { type DriverService, startDriverService } from '../support/driver_service';
import { longestWait } from '../support/soon';

let service: DriverService;
beforeAll(async () => {
  service = await startDriverService({ simulate: [] });
});
afterAll(() => service.stop());

/** The page's modules as a build for the brand has them. */
async function buildFor(company: string) {
  vi.stubEnv('COMPANY', company);
  vi.resetModules();
  return { ...(await import('../../src/devices')), ...(await import('../../src/driver_link')) };
}

/** With the pauses of `soon` a thousand devices would take far longer. */
const until = (condition: () => boolean) => vi.waitUntil(condition, { interval: 1, timeout: longestWait });

/** Attaches a device of each row, one after the other, and gives the names of those that no object serves. */
async function attachAll(rows: CatalogueRow[], company: string): Promise<Set<string>> {
  const { createDeviceObject, deviceListEvents, DriverClient } = await buildFor(company);
  const events: DeviceListEvent[] = [];
  deviceListEvents.subscribe((event) => events.push(event));
  DriverClient.connectTo(service.address);
  DriverClient.watchDevList();

  const unserved = new Set<string>();
  for (const row of rows) {
    const { id, vid, pid, isBoot } = row;
    // This row stands for the boot loaders that have none of their own.
    const usb = row.name === 'XrlHelp' ? { vid: 0x3151, pid: 0x4001 } : { vid, pid };
    const path = await service.control.plug({ id, ...usb, boot: isBoot ?? false });
    await until(() => events.length > 0);
    // By this question the driver service learns the models of real devices.
    if (!isBoot && (row.type === 'keyboard' || row.type === 'mouse')) {
      await DriverClient.sendRawMsg([0x8f], path, CheckSumType.Bit7);
      const answer = await DriverClient.readRawMsg(path);
      expect([answer[0], answer[1]! + 256 * answer[2]!], row.name).toEqual([0x8f, id]);
    }
    await service.control.unplug(path);
    await until(() => events.length > 1);
    const [added, removed, ...more] = events.splice(0);
    expect([added!.type, removed!.type, more], row.name).toEqual(['add', 'remove', []]);

    const record = added!.deviceType;
    expect(record).toMatchObject({ id, name: row.name, vid, pid, devAddr: path });
    const device = await createDeviceObject(record);
    if (!device) unserved.add(row.name);
    else if (!isBoot && device.type !== 'audio' && device.type !== 'dongle') {
      expect(device.defaultMatrix, row.name).toHaveLength(device.type === 'keyboard' ? 512 : 64);
    }
  }
  DriverClient.closeStreams();
  return unserved;
}

test('a device of every model is recognised and served', async () => {
  const seen = new Set<number>();
  const rows = deviceCatalogue.filter(({ id }) => !seen.has(id) && seen.add(id));
  const hasOwnBuild = ({ company }: CatalogueRow) => customDriverCompanies.includes(company);

  const unserved = await attachAll(
    rows.filter((row) => !hasOwnBuild(row)),
    'Lirma',
  );
  for (const company of customDriverCompanies) {
    const own = rows.filter((row) => row.company === company);
    for (const name of await attachAll(own, company)) unserved.add(name);
  }
  expect([...unserved]).toEqual([]);
});
