import type { TextKey } from '../../JSON';
import { appStore, overlayOf } from '../../store';

/**
 * What locks the window: the text of the overlay, or nothing. Edits do not: they wait in a list, and the window stays open
 * while they are written.
 */
export function busyWith(): TextKey | undefined {
  const device = appStore.getCurrentDevice();
  const { connect } = device.deviceType;
  const isWireless = connect === '24g' || connect === 'bt';

  const linkStatus = serviceStatus();
  if (linkStatus) return linkStatus;
  if (isCurrentDeviceInitialising()) return '初始化设备加载文本';
  if (!appStore.isWindowLocked) return undefined;
  return overlayOf(device) ?? (device.isSleep && isWireless ? '设备未连接' : '请稍候');
}

/** How the link to the driver service stands, when it is in trouble. */
export function serviceStatus(): TextKey | undefined {
  // An update of the program ends the service on purpose.
  if (sessionStorage.getItem('appUpPath')) return undefined;
  return troubles[appStore.changeIotMethod];
}

/** Why a driver service that runs lets the page in no longer. */
export const refusals: Record<string, TextKey | undefined> = {
  reconnect_refused: '设备正被本机其他用户使用',
  program_ended: '程序已退出请重新启动',
};

const troubles: typeof refusals = {
  reconnecting: '正在尝试重启IOT',
  reconnect_failed: '未检测到iot请重启驱动',
  ...refusals,
};

export function isCurrentDeviceInitialising(): boolean {
  return appStore.初始化设备列表.includes(appStore.getCurrentDeviceIdAddr());
}
