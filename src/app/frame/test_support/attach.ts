import type { DeviceRecord } from '../../../driver_link';
import { appStore, WJ } from '../../../store';

/** For tests: a device in the store, as the sync engine puts it there. */
export function attach(record: Partial<DeviceRecord> = {}, state: Partial<WJ> = {}): WJ {
  const deviceType = { id: 2116, type: 'keyboard', connect: 'usb', devAddr: 'port1', ...record } as const;
  const device = new WJ({ isOnline: true, deviceType });
  Object.assign(device, state);
  appStore.deviceDic[`${deviceType.id}_${deviceType.devAddr}`] = device;
  return device;
}

export function detachAll(): void {
  appStore.deviceDic = {};
  appStore.currentDeviceIdAddr = undefined;
}
