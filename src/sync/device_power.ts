import { type DevicePowerEvent, type DeviceRecord, deviceKey } from '../driver_link';
import { appStore, type WJ } from '../store';

type Power = Pick<WJ, 'isSleep' | 'battery'>;

/** A device may fall asleep while its state is still being made. */
const toldLast = new WeakMap<DeviceRecord, Power>();

/** Wireless devices sleep and wake. The frame sees to it that one that is awake is current. */
export function followDevicePower({ type, deviceType, battery }: DevicePowerEvent): void {
  const power = { isSleep: type === 'sleep', battery };
  toldLast.set(deviceType, power);
  const wj = appStore.deviceDic[deviceKey(deviceType)];
  if (wj) Object.assign(wj, power);
}

/** What has been told of a device since it came. */
export const powerOf = (record: DeviceRecord): Power | undefined => toldLast.get(record);
