import { realpath } from 'node:fs/promises';
import { basename, dirname } from 'node:path';
import type { Collection } from './known_devices';

/**
 * Names a collection by the place that its device is plugged in at. The page tells devices apart by
 * this text, and the system may give the same device another file each time.
 */
export async function placeOf(collection: Collection, platform = process.platform): Promise<string> {
  const { path = '', serialNumber, vendorId, productId } = collection;
  // There the path names the place already.
  if (platform === 'win32') return path;
  const socket = platform === 'linux' ? await usbSocket(path) : undefined;
  const place = socket ?? `${collection.interface}:${serialNumber ?? ''}`;
  return `hid#VID_${hex(vendorId)}&PID_${hex(productId)}#${place}`;
}

/** The folder in which Linux describes the device behind a device file. */
export function systemFolder(path = ''): string {
  return `/sys/class/hidraw/${basename(path)}/device`;
}

/**
 * Tells one visit of a device from the next. One that becomes its boot loader is back in a moment, and may get the
 * file that it had before.
 */
export async function visitOf({ path, vendorId, productId }: Collection): Promise<string> {
  const device = await realpath(systemFolder(path)).catch(() => '');
  return `${hex(vendorId)}:${hex(productId)} ${device}`;
}

async function usbSocket(path: string): Promise<string | undefined> {
  const device = await realpath(systemFolder(path)).catch(() => '');
  const socket = basename(dirname(device));
  return /^\d+-[\d.]+:[\d.]+$/.test(socket) ? socket : undefined;
}

function hex(id: number): string {
  return id.toString(16).toUpperCase().padStart(4, '0');
}
