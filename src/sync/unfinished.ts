import type { DeviceRecord } from '../driver_link';
import { lastingKey } from './sync_entries';

const all: Map<string, unknown>[] = [];

/** What the user still wants of devices that are gone. Each gets its own when it comes back. */
export function createUnfinished<Value>() {
  const left = new Map<string, Value>();
  all.push(left);
  return {
    keep(device: Partial<DeviceRecord>, value: Value): void {
      left.set(lastingKey(device), value);
    },
    take(device: Partial<DeviceRecord>): Value | undefined {
      const value = left.get(lastingKey(device));
      left.delete(lastingKey(device));
      return value;
    },
  };
}

/** Somebody else uses the device now. */
export function dropUnfinished(device: Partial<DeviceRecord>): void {
  for (const left of all) left.delete(lastingKey(device));
}
