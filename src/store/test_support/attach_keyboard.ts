import type { KeyTravelSetting } from '../../devices';
import { KeyboardRecord } from '../../driver_link';
import type { AppStore } from '../app_store_shape';
import { WJ } from '../device_state/wj';

const keys = ['KeyA', 'KeyB', 'KeyC', 'KeyD', 'KeyW', 'Space', 'Space_index1'];

const plainRecord = (key: string): KeyTravelSetting => ({
  按键: key,
  轴体: '磁玉',
  RT: false,
  rt按下: 0,
  rt抬起: 0,
  行程设置: { type: '行程设置', 死区: 0.3, 顶部死区: 0.3, 行程按下: 2, 行程抬起: 2.8 },
});

/** A keyboard as it stands in the store once it has been read: no remaps, plain travel on a few keys. */
export function attachKeyboard(store: AppStore, record: Partial<KeyboardRecord> = {}): WJ {
  const deviceType = new KeyboardRecord({
    id: 2426,
    type: 'keyboard',
    company: 'tessavik',
    devAddr: 'port1',
    connect: 'usb',
    layer: 4,
    fnSysLayer: { win: 1 },
  });
  deviceType.version = { usb: 0x400 };
  Object.assign(deviceType, record);

  const device = new WJ({ isOnline: true, deviceType });
  device.KB改键设置.所有改键信息 = [{ profile: 0, sonProfile: 0, configs: [] }];
  device.KB改键设置.所有Fn改键信息 = [{ profile: 0, sonProfile: 0, isFn: true, fnSys: 'win', configs: [] }];
  device.磁轴.所有按键 = keys.map(plainRecord);
  store.deviceDic[`${deviceType.id}_${deviceType.devAddr}`] = device;
  return device;
}

/** A click on a key of the keyboard picture in the mode "单选". */
export function pick(store: AppStore, key: string): void {
  store.更新键盘_选中状态(key);
  store.set当前选中按键(key);
}
