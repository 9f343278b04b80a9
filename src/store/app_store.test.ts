import { expect, test } from 'vitest';
import { soon } from '../../tests/support/soon';
import { getStrings } from '../JSON';
import { appStore, DeviceStateModel, WJ } from '.';
import { createAppStore, parts } from './app_store';
import { attachKeyboard } from './test_support/attach_keyboard';

test('every member can be read without a device', () => {
  const failing = Object.keys(appStore).filter((name) => {
    try {
      void appStore[name as keyof typeof appStore];
      return false;
    } catch {
      return true;
    }
  });
  expect(failing).toEqual([]);
  expect(appStore.getCurrentDevice()).toBeInstanceOf(DeviceStateModel.WJ);
});

test('texts come in the language of the store', async () => {
  appStore.languageCode = 'en';
  await soon(() => expect(getStrings().登录).toBe('Login'));
});

test('who sets what is worked out changes nothing, and goes on', () => {
  const values = { isLoading: true, isDeviceConnected: true, isWriteConfigStarted: true, eventStarted: true };
  Object.assign(appStore, values);
  expect(appStore).toMatchObject({ isLoading: false, isDeviceConnected: false });
  Object.assign(appStore.state_screenSettingsPage, { isEditing: true, currentItemId: 'a' });
  Object.assign(appStore.state_lightCustomizationPage, { undoList: [1], redoList: [1] });
  expect(appStore.state_screenSettingsPage.isEditing).toBe(false);
  expect(appStore.state_lightCustomizationPage.undoList).toEqual([]);
});

test('no part of the store replaces a member of another', () => {
  const store = createAppStore();
  const names = parts.flatMap((createPart) => Object.keys(createPart(store)));
  expect(names.filter((name, place) => names.indexOf(name) !== place)).toEqual([]);
});

test('all page states can be replaced, and their limits follow a device that comes later', () => {
  appStore.resetAllPageState();
  const device = attachKeyboard(appStore, { version: {} });
  expect(appStore.state_行程设置.按下行程步进).toBe(0.1);
  // The record is shared with the device object, and its versions arrive after the device state was made.
  device.deviceType.version!.usb = 0x500;
  expect(appStore.state_行程设置.按下行程步进).toBe(0.005);
});

test('a device state takes lights and screen from its record, and keeps the record itself', () => {
  const deviceType = { other: { screen: { size: { w: 128, h: 128 }, mode: '24' as const } } };
  const device = new WJ({ isOnline: true, deviceType });
  expect(device.deviceType).toBe(deviceType);
  expect(device.屏幕设置.屏幕尺寸).toEqual({ w: 128, h: 128, rgb: '24' });
  expect(device.light).toMatchObject({ lightType: 'LightOff', data: {} });
  expect(DeviceStateModel.轴体类型_TypeArr).toHaveLength(142);
});
