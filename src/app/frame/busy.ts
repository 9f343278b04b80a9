import type { TextKey } from '../../JSON';
import { appStore, type DeviceEventState, type WJ } from '../../store';

/**
 * What keeps the program busy: the text of the overlay that locks the window, or nothing. It is told from the
 * requests themselves, since a request waits in a single field and the next one would replace it: from the moment
 * one is posted until the sync engine has taken it, nothing else may come in.
 */
export function busyWith(): TextKey | undefined {
  const device = appStore.getCurrentDevice();
  const { connect } = device.deviceType;
  const isWireless = connect === '24g' || connect === 'bt';

  const linkStatus = serviceStatus();
  if (linkStatus) return linkStatus;
  if (isCurrentDeviceInitialising()) return '初始化设备加载文本';
  if (isUnderWay(device.恢复默认状态事件)) return '恢复出厂提示文本';
  if (isUnderWay(device.读取设备状态事件))
    return appStore.isInWirelessMode ? '读取设备配置加载文本_无线模式' : '读取设备配置加载文本_有线模式';
  if (device.isSleep && isWireless) return '设备未连接';
  return appStore.isLoading || device.isSleep || hasWaitingEdit(device) ? '请稍候' : undefined;
}

/** How the link to the driver service stands, when it is in trouble. */
export function serviceStatus(): TextKey | undefined {
  // An update of the program ends the service on purpose.
  if (sessionStorage.getItem('appUpPath')) return undefined;
  if (appStore.changeIotMethod === 'reconnect_failed') return '未检测到iot请重启驱动';
  return appStore.changeIotMethod === 'reconnecting' ? '正在尝试重启IOT' : undefined;
}

export function isCurrentDeviceInitialising(): boolean {
  return appStore.初始化设备列表.includes(appStore.getCurrentDeviceIdAddr());
}

const isUnderWay = (event: DeviceEventState) => event !== 'none_调用结束';

function hasWaitingEdit({ 按键修改动作, 按键层切换事件, fn层切换事件, 灯效编辑 }: WJ): boolean {
  return (
    !!按键修改动作 ||
    isUnderWay(按键层切换事件) ||
    isUnderWay(fn层切换事件) ||
    isUnderWay(灯效编辑.写入自定义层) ||
    isUnderWay(灯效编辑.读取自定义层) ||
    isUnderWay(灯效编辑.写入动态灯效)
  );
}
