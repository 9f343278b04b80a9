/** How a device is attached, or that it waits for new firmware. */
export type DeviceKind = 'wired' | 'receiver' | 'bluetooth' | 'audio' | 'boot';

interface KnownDevice {
  vid: number;
  pid: number;
  kind: DeviceKind;
  /** The collection that takes the reports. */
  usagePage: number;
  usage: number;
}

/** Where a device sends its notifications. */
export const NOTIFICATIONS = { usagePage: 0xffff, usage: 0x0001 };

const configuration = { usagePage: 0xffff, usage: 0x0002 };
const keyboard = { usagePage: 0x0001, usage: 0x0006 };
const bootLoader = { usagePage: 0xff01, usage: 0x0001 };

/** The only devices that the service ever opens. */
const knownDevices: KnownDevice[] = [
  { vid: 0x05ac, pid: 0x024f, kind: 'wired', ...keyboard },
  { vid: 0x3151, pid: 0x5030, kind: 'wired', ...configuration },
  { vid: 0x3151, pid: 0x4026, kind: 'wired', ...configuration },
  { vid: 0x3151, pid: 0x402a, kind: 'wired', ...configuration },
  { vid: 0x38ee, pid: 0x0009, kind: 'wired', ...configuration },
  { vid: 0x1238, pid: 0x17b8, kind: 'audio', usagePage: 0xff00, usage: 0x55aa },
  { vid: 0x3151, pid: 0x4011, kind: 'receiver', ...configuration },
  { vid: 0x3151, pid: 0x4027, kind: 'receiver', ...configuration },
  { vid: 0x3151, pid: 0x402d, kind: 'receiver', ...configuration },
  { vid: 0x3151, pid: 0x5027, kind: 'bluetooth', usagePage: 0xff55, usage: 0x0202 },
  { vid: 0x3151, pid: 0x4012, kind: 'bluetooth', usagePage: 0xff66, usage: 0x0202 },
  { vid: 0x0c45, pid: 0x7040, kind: 'boot', usagePage: 0x000c, usage: 0x0001 },
  { vid: 0x0461, pid: 0x4001, kind: 'boot', ...bootLoader },
  { vid: 0x0461, pid: 0x4001, kind: 'boot', ...keyboard },
  { vid: 0x3151, pid: 0x4001, kind: 'boot', ...bootLoader },
  { vid: 0x3151, pid: 0x401a, kind: 'boot', ...configuration },
];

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
  return rowsOf(collection).find((row) => row.usagePage === usagePage && row.usage === usage)?.kind;
}

export function isNotificationChannel(collection: Collection): boolean {
  const { usagePage, usage } = collection;
  const isChannel = usagePage === NOTIFICATIONS.usagePage && usage === NOTIFICATIONS.usage;
  return isChannel && rowsOf(collection).length > 0;
}

function rowsOf({ vendorId, productId }: Collection): KnownDevice[] {
  return knownDevices.filter((row) => row.vid === vendorId && row.pid === productId);
}
