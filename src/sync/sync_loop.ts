import { deviceListEvents, devicePowerEvents } from '../driver_link';
import { followDeviceList } from './attach';
import { followDevicePower } from './device_power';

/** Binds the attached devices to the pages. Called once, at the start of the page; it never ends. */
export function startDeviceSyncLoop(): Promise<never> {
  deviceListEvents.subscribe(followDeviceList);
  devicePowerEvents.subscribe(followDevicePower);
  return new Promise(() => {});
}
