import { type DevicePowerEvent, deviceKey } from '../driver_link';
import { appStore } from '../store';

/** Wireless devices sleep and wake. The frame sees to it that one that is awake is current. */
export function followDevicePower({ type, deviceType, battery }: DevicePowerEvent): void {
  const wj = appStore.deviceDic[deviceKey(deviceType)];
  if (!wj) return;
  wj.isSleep = type === 'sleep';
  wj.battery = battery;
}
