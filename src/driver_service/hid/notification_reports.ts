import { readFile } from 'node:fs/promises';
import { type Collection, NOTIFICATIONS } from './known_devices';
import { systemFolder } from './place';

/** Gives a notification with its report id in front, or nothing for a report of another kind. */
export type NotificationReader = (data: Uint8Array) => Uint8Array | undefined;

/**
 * Finds out how to read the notifications of a channel. A device file may carry key presses and
 * other reports beside them, and those must never leave the service.
 */
export async function notificationReader(
  channel: Collection,
  all: Collection[],
): Promise<NotificationReader> {
  const descriptor = await readFile(`${systemFolder(channel.path)}/report_descriptor`).catch(() => undefined);
  if (descriptor) {
    const ids = notificationReportIds(descriptor);
    return ids.has(0) ? withoutId : (data) => (ids.has(data[0]!) ? data : undefined);
  }
  // Commands go out as report 0, and an interface has a report 0 only when it numbers none.
  const takesCommands = all.some(
    (other) =>
      other.vendorId === channel.vendorId &&
      other.productId === channel.productId &&
      other.interface === channel.interface &&
      other.usagePage === NOTIFICATIONS.usagePage &&
      other.usage !== NOTIFICATIONS.usage,
  );
  return takesCommands ? withoutId : (data) => data;
}

function withoutId(data: Uint8Array): Uint8Array {
  return Uint8Array.of(0, ...data);
}

const USAGE_PAGE = 0x04;
const USAGE = 0x08;
const REPORT_ID = 0x84;
const COLLECTION = 0xa0;
const END_COLLECTION = 0xc0;
const INPUT = 0x80;

/** The ids of the input reports of the notification collection; 0 when reports are not numbered. */
export function notificationReportIds(descriptor: Uint8Array): Set<number> {
  const ids = new Set<number>();
  let usagePage = 0;
  let usage = 0;
  let reportId = 0;
  let depth = 0;
  let inside = false;
  // The low two bits of each item tell how much data follows it.
  for (let at = 0; at < descriptor.length; ) {
    const item = descriptor[at]!;
    const size = [0, 1, 2, 4][item & 3]!;
    const value = descriptor.subarray(at + 1, at + 1 + size).reduceRight((sum, byte) => sum * 256 + byte, 0);
    at += 1 + size;
    const kind = item & 0xfc;
    if (kind === USAGE_PAGE) usagePage = value;
    if (kind === USAGE) usage = value;
    if (kind === REPORT_ID) reportId = value;
    if (kind === COLLECTION) {
      if (depth === 0) inside = usagePage === NOTIFICATIONS.usagePage && usage === NOTIFICATIONS.usage;
      depth += 1;
    }
    if (kind === END_COLLECTION) depth -= 1;
    if (kind === INPUT && inside) ids.add(reportId);
  }
  return ids;
}
