import { LocalStorageUtil } from '../common';
import type { DeviceRecord } from '../driver_link';
import { lastingKey } from './sync_entries';

type Device = Partial<DeviceRecord>;

const placeOf = (device: Device) => `unfinished_${lastingKey(device)}`;

const allOf = (device: Device) =>
  LocalStorageUtil.getLocalStorage<Record<string, unknown>>(placeOf(device)) ?? {};

/**
 * What was begun on a device, or is still wanted of it, when its cable is pulled or its page ends. The next visit of
 * that device takes it up, whichever page it comes to.
 */
export function createUnfinished<Value extends object>(name: string) {
  const of = (device: Device) => allOf(device)[name] as Value | undefined;
  function keep(device: Device, value: Value | undefined): void {
    const { [name]: before, ...others } = allOf(device);
    if (!before && !value) return;
    const all = value ? { ...others, [name]: value } : others;
    if (Object.keys(all).length > 0) LocalStorageUtil.rememberInLocalStorage(placeOf(device), all);
    else dropUnfinished(device);
  }
  return {
    of,
    /** In place of what was kept before; nothing when all is done. */
    keep,
    take(device: Device): Value | undefined {
      const value = of(device);
      keep(device, undefined);
      return value;
    },
  };
}

/** Somebody else uses the device now. */
export function dropUnfinished(device: Device): void {
  LocalStorageUtil.removeLocalStorage(placeOf(device));
}
