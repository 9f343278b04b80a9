import {
  bootHelpRows,
  bootModeHidFilters,
  type CatalogueRow,
  deviceCatalogue,
  loadModel,
  traitsOfBrand,
} from '../catalogue';
import { currentCompany, isDesktopShell, reportFault } from '../common';
import { begunUpgrades, type DevicePlace } from './begun_upgrades';
import {
  AudioRecord,
  type DeviceConnection,
  type DeviceRecord,
  type DeviceRecordSeed,
  DongleRecord,
  KeyboardRecord,
  MouseRecord,
} from './device_records';

/** The models that this build serves. A browser serves every brand, the desktop program its own. */
const companyCatalogue = (): CatalogueRow[] =>
  !isDesktopShell || currentCompany === ''
    ? deviceCatalogue
    : deviceCatalogue.filter((row) => row.company === currentCompany || row.isBoot);

/**
 * To be asked before a device is looked up, and again a little later when the answer is no: whoever serves the page may
 * be out of reach for a moment. A device that was left in its boot loader needs the row of its model as well.
 */
export async function isModelLoaded(id: number, devAddr: string): Promise<boolean> {
  try {
    await loadModel(id === -1 ? (begunUpgrades.of({ devAddr })?.id ?? id) : id);
    return true;
  } catch (fault) {
    reportFault(fault);
    return false;
  }
}

/** ms */
export const timeUntilNextTry = 1000;

/**
 * The record of a device by what it tells of itself, or nothing when no model fits. The record carries the
 * ids of the catalogue row, not the device's own.
 */
export function lookupDeviceRecord(
  id: number,
  vid: number,
  pid: number,
  connect: DeviceConnection,
  devAddr: string,
): DeviceRecord | undefined {
  let row = findModel(id);
  const bootProduct = id === -1 ? bootProductWithoutId.get(pid) : undefined;
  if (bootProduct) row = findBootRow(0x3151, bootProduct);
  if (bootModeHidFilters.some((filter) => filter.vid === vid && filter.pid === pid))
    row = findUpgradeModeRow(vid, pid);
  if (row) return createRecord({ devAddr, connect, ...row });
  return id === -1 ? findStranded({ vid, pid, address: devAddr }) : undefined;
}

/** The record of a known model whose boot loader is at that place. */
export function bootRecordOf(modelId: number, { vid, pid, address }: DevicePlace): DeviceRecord | undefined {
  const row = findModel(modelId);
  return row && createRecord({ ...row, vid, pid, isBoot: true, devAddr: address, connect: 'usb' });
}

/**
 * Not every boot loader has a row. A device that lies there after an upgrade is known by what was noted of that; when
 * only its wireless part is in the boot loader, it comes under its everyday ids.
 */
function findStranded(place: DevicePlace): DeviceRecord | undefined {
  const upgrade = begunUpgrades.of({ devAddr: place.address });
  const hasIds = (known: DevicePlace | undefined) => known?.vid === place.vid && known.pid === place.pid;
  return upgrade && (hasIds(upgrade) || hasIds(upgrade.bootLoader))
    ? bootRecordOf(upgrade.id, place)
    : undefined;
}

/** Known to the catalogue, served by no build. */
const withdrawnProduct = 'Plume68';

function findModel(id: number): CatalogueRow | undefined {
  const row = companyCatalogue().find(
    (row) =>
      row.id === id &&
      (row.company === currentCompany || !traitsOfBrand(row.company).hasOwnProgram) &&
      row.displayName !== withdrawnProduct,
  );
  if (row?.other?.isUniversal) row.displayName = `id:${id}/万能驱`;
  return row;
}

/** A device without an id is in upgrade mode, and its product id alone tells the chip. Two of these have no row. */
const bootProductWithoutId = new Map([
  [0x402a, 0x402b],
  [0x4035, 0x4035],
  [0x5009, 0x5009],
  [0x402d, 0x402e],
  [0x5007, 0x402e],
]);

/** Products in upgrade mode that are served by the row of another one. */
const sharedBootProduct = new Map([
  [0x5046, 0x503e],
  [0x5044, 0x503b],
]);

function findUpgradeModeRow(vid: number, pid: number): CatalogueRow | undefined {
  if (vid !== 0x3151) return undefined;
  return findBootRow(0x3151, sharedBootProduct.get(pid) ?? pid) ?? findBootRow(0x0461, 0x4001);
}

function findBootRow(vid: number, pid: number): CatalogueRow | undefined {
  return bootHelpRows.find((row) => row.vid === vid && row.pid === pid);
}

function createRecord(seed: DeviceRecordSeed): DeviceRecord | undefined {
  switch (seed.type) {
    case 'keyboard':
      return new KeyboardRecord(seed);
    case 'mouse':
      return new MouseRecord(seed);
    case 'audio':
      return new AudioRecord(seed);
    case 'dongle':
      return new DongleRecord(seed);
    default:
      return undefined;
  }
}
