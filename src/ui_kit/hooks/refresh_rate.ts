import { appStore, type WJ } from '../../store';

/** Renders a second: 60, or 1 while nobody looks or the device needs the page's time. */
export function refreshRate(force: boolean): 60 | 1 {
  if (force) return 60;
  if (appStore.isInitializingDevice || isBusy(appStore.getCurrentDevice())) return 1;
  if (appStore.isMouseMoving) return 60;
  return appStore.mouseIdleDuration > 3 ? 1 : 60;
}

function isBusy(device: WJ) {
  if (device.按键修改动作 || device.磁轴.磁轴按键校准页面是否开启) return true;
  const { 灯效编辑 } = device;
  const requests = [
    device.屏幕设置.写入事件,
    device.读取设备状态事件,
    device.恢复默认状态事件,
    device.按键层切换事件,
    device.fn层切换事件,
    灯效编辑.写入动态灯效,
    灯效编辑.写入自定义层,
    灯效编辑.读取自定义层,
  ];
  return requests.includes('ing_调用中');
}
