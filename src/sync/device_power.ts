import { type DevicePowerEvent, deviceKey } from '../driver_link';
import { appStore } from '../store';

const searchPause = 1000;

let sleepSwitchTimer: ReturnType<typeof setInterval> | undefined;

/** Wireless devices sleep and wake. When the current one sleeps, the first that is awake takes its place. */
export function followDevicePower({ type, deviceType, battery }: DevicePowerEvent): void {
  const wj = appStore.deviceDic[deviceKey(deviceType)];
  if (!wj) return;
  wj.isSleep = type === 'sleep';
  wj.battery = battery;
  if (type !== 'sleep') return;

  clearInterval(sleepSwitchTimer);
  sleepSwitchTimer = appStore.getCurrentDevice().isSleep
    ? setInterval(switchToAwakeDevice, searchPause)
    : undefined;
}

function switchToAwakeDevice(): void {
  const awake = appStore.getAwakeDevice();
  if (!awake) return;
  const { id, devAddr } = awake.deviceType;
  appStore.setCurrentDeviceIdAddr(id!, String(devAddr));
  clearInterval(sleepSwitchTimer);
  sleepSwitchTimer = undefined;
}
