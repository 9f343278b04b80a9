import { getSupportDevById } from '../../catalogue';
import { KeyboardRecord } from '../../driver_link';
import { appStore, WJ } from '../../store';

/** Makes a keyboard of that model the current device, as it stands in the store once it has been read. */
export function attachPretendedKeyboard(model: number): WJ {
  const deviceType = new KeyboardRecord({
    ...getSupportDevById(model),
    devAddr: 'gallery',
    connect: 'usb',
  });
  deviceType.version = { usb: 0x400 };
  const device = new WJ({ isOnline: true, deviceType });
  device.KB改键设置.所有改键信息 = [{ profile: 0, sonProfile: 0, configs: [] }];
  device.KB改键设置.所有Fn改键信息 = [{ profile: 0, sonProfile: 0, isFn: true, fnSys: 'win', configs: [] }];
  appStore.deviceDic = { [`${model}_gallery`]: device };
  appStore.setCurrentDeviceIdAddr(model, 'gallery');
  return device;
}
