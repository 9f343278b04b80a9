import { type Collection, NOTIFICATIONS } from './known_devices';
import { readDescriptor, reportIds } from './report_descriptor';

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
  const descriptor = await readDescriptor(channel);
  if (descriptor) {
    const ids = reportIds(descriptor, NOTIFICATIONS, 'input');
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
