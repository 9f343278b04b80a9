import {
  audioHidFilters,
  bleHidFilters,
  bootModeHidFilters,
  dongleHidFilters,
  type HidFilter,
  wiredHidFilters,
} from '../../catalogue/hid_filters';

/** How a device is attached, or that it waits for new firmware. */
export type DeviceKind = 'wired' | 'receiver' | 'bluetooth' | 'audio' | 'boot';

/** Where a device sends its notifications. */
export const NOTIFICATIONS = { usagePage: 0xffff, usage: 0x0001 };

/** The only devices that the service ever opens, and the collections that take their reports. */
const tables: [DeviceKind, HidFilter[]][] = [
  ['wired', wiredHidFilters],
  ['audio', audioHidFilters],
  ['receiver', dongleHidFilters],
  ['bluetooth', bleHidFilters],
  ['boot', bootModeHidFilters],
];
const knownDevices = tables.flatMap(([kind, rows]) => rows.map((row) => ({ kind, ...row })));

export const makerIds = [...new Set(knownDevices.map(({ vid }) => vid))];

/** A collection as the HID library lists it. */
export interface Collection {
  vendorId: number;
  productId: number;
  path?: string | undefined;
  serialNumber?: string | undefined;
  interface: number;
  usagePage?: number | undefined;
  usage?: number | undefined;
}

/** The kind of the device whose reports the collection takes, if it is such a collection. */
export function kindOf(collection: Collection): DeviceKind | undefined {
  const { usagePage, usage } = collection;
  return rowsOf(collection).find((row) => row.usage_page === usagePage && row.usage === usage)?.kind;
}

export function isNotificationChannel(collection: Collection): boolean {
  const { usagePage, usage } = collection;
  const isChannel = usagePage === NOTIFICATIONS.usagePage && usage === NOTIFICATIONS.usage;
  return isChannel && rowsOf(collection).length > 0;
}

function rowsOf({ vendorId, productId }: Collection) {
  return knownDevices.filter((row) => row.vid === vendorId && row.pid === productId);
}
