import { type DevicePowerEvent, type DeviceRecord, deviceKey } from '../driver_link';
import { appStore, type WJ } from '../store';
import { beginNextPass } from './next_pass';
import { deviceSyncEntries, doubt } from './sync_entries';

type Power = Pick<WJ, 'isSleep' | 'battery'>;

/** A device may fall asleep while its state is still being made. */
const toldLast = new WeakMap<DeviceRecord, Power>();

/**
 * Wireless devices sleep and wake. The frame sees to it that one that is awake is current. Meanwhile it may have been
 * on its cable, or at another computer.
 */
export function followDevicePower({ type, deviceType, battery }: DevicePowerEvent): void {
  const power = { isSleep: type === 'sleep', battery };
  toldLast.set(deviceType, power);
  const key = deviceKey(deviceType);
  const wj = appStore.deviceDic[key];
  if (!wj) return;
  const entry = deviceSyncEntries.get(key);
  if (entry && power.isSleep) doubt(entry);
  const isBack = wj.isSleep && !power.isSleep;
  Object.assign(wj, power);
  if (isBack) beginNextPass();
}

/** What has been told of a device since it came. */
export const powerOf = (record: DeviceRecord): Power | undefined => toldLast.get(record);
