import { deviceListEvents, devicePowerEvents } from '../driver_link';
import { followDeviceList } from './attach';
import { followDevicePower } from './device_power';
import { keepUnfinished } from './unwritten_changes';

/** Binds the attached devices to the pages. Called once, at the start of the page; it never ends. */
export function startDeviceSyncLoop(): Promise<never> {
  deviceListEvents.subscribe(followDeviceList);
  devicePowerEvents.subscribe(followDevicePower);
  globalThis.addEventListener?.('pagehide', keepUnfinished);
  return new Promise(() => {});
}
