import { appStore, arePagesSlowedBy } from '../../store';

/** Renders a second: 60, or 1 while nobody looks or the device needs the page's time. */
export function refreshRate(force: boolean): 60 | 1 {
  if (force) return 60;
  if (appStore.isInitializingDevice || isBusy()) return 1;
  if (appStore.isMouseMoving) return 60;
  return appStore.mouseIdleDuration > 3 ? 1 : 60;
}

function isBusy() {
  const device = appStore.getCurrentDevice();
  return device.磁轴.磁轴按键校准页面是否开启 || arePagesSlowedBy(device);
}
