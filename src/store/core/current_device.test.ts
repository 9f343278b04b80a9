/*
 * Drives a real app store through the moments in which the current device changes: none attached,
 * one chosen, one unplugged, one back. Tests flip `isOnline` by hand and then read the store,
 * which works out who is current at each read instead of being told. A switch is judged by two
 * traces, the device that is current afterwards and the key edit posted on it. Each test builds
 * its own store, yet the offline placeholder is one module-wide object behind all of them, so a
 * change that reached it would show up in later tests too.
 */
import { describe, expect, test } from 'vitest';
import { createAppStore } from '../app_store';
import { attachKeyboard } from '../test_support/attach_keyboard';

/**
 * `first` is current to begin with: without a remembered choice the store takes the first online
 * key in the order of attachment.
 */
function storeWithTwo() {
  const store = createAppStore();
  const first = attachKeyboard(store, { id: 1 });
  const second = attachKeyboard(store, { id: 2 });
  return { store, first, second, key1: '1_port1', key2: '2_port1' };
}

describe('who is current', () => {
  test('without devices it is a placeholder that every page can read', () => {
    const store = createAppStore();
    const device = store.getCurrentDevice();
    expect(device).toMatchObject({ isOnline: false, name: '离线设备', deviceType: {} });
    expect(Object.keys(store.deviceDic)).toEqual(['offline']);
    expect(store.isNoActualDeviceConnected).toBe(true);
    expect(store.getCurrentDeviceId()).toBeUndefined();
    // Without a model id there is no catalogue row, so the layout falls back to the common one
    // with 104 keys.
    expect(store.keyLayout).toBe('常规104键');
  });

  test('the placeholder keeps nothing that a page changes in the moment when the device is pulled out', () => {
    const store = createAppStore();
    const placeholder = store.getCurrentDevice();
    // Kept as text, because the object itself would change along with any write and then compare
    // equal to itself.
    const untouched = JSON.stringify(placeholder);
    store.sku = 1;
    store.板载 = 1;
    store.板载_fn层 = 1;
    store.setWASDSwap(true);
    store.设置防误触(true);
    store.设置按下(1);
    store.toggleRTStab();
    store.addSnapKey('KeyA', 'KeyB');
    store.resetSnapKey('KeyA', 'KeyB');
    store.set24gCloseBacklightTimeForDevice(60);
    store.读取设备配置();
    store.恢复出厂设置();
    store.state_模拟测试.模拟测试_已开启 = true;
    Object.assign(store.state_行程设置, { 当前模式: '舒适模式' }).同步当前磁轴模式();
    Object.assign(store.state_行程校准, { 显示行程校准弹窗: true, 磁轴按键校准事件: 'start_开始调用' });
    expect(store.getCurrentDevice()).toBe(placeholder);
    expect(JSON.stringify(placeholder)).toBe(untouched);
  });

  test('the chosen device stays current while it is online, and does not take over when it comes back', async () => {
    const { store, first, second, key1, key2 } = storeWithTwo();
    expect(store.getCurrentDevice()).toBe(first);
    await store.handleSwitchDevice(key2);
    expect(store.getCurrentDevice()).toBe(second);
    expect(store.getCurrentDevice()).toBe(second);

    second.isOnline = false;
    // This read matters beyond its result: it remembers `key1` as the new choice. Were it left
    // out, `key2` would still be the remembered key and would be current again once `second` is
    // back online.
    expect(store.getCurrentDeviceIdAddr()).toBe(key1);
    second.isOnline = true;
    expect(store.getCurrentDeviceIdAddr()).toBe(key1);
  });

  test('a removal leaves the program connected while another device is online', () => {
    const { store, first, second } = storeWithTwo();
    first.isOnline = false;
    expect(store.isDeviceConnected).toBe(true);
    second.isOnline = false;
    expect(store.isDeviceConnected).toBe(false);
    expect(store.getCurrentDeviceIdAddr()).toBe('offline');
  });
});

// The number is the place among online devices with the same display name. With both there, the
// second Lumo is at index 1 and reads "Lumo (2)"; with the first gone, one is left and nobody gets
// a number.
test('two devices of one model are told apart by a number, for as long as both are there', () => {
  const store = createAppStore();
  const devices = [1, 2, 3].map((port) =>
    attachKeyboard(store, { id: port, displayName: port < 3 ? 'Lumo' : 'Ivo' }),
  );
  const names = () => devices.map(({ deviceType }) => store.nameOfDevice(deviceType));
  expect(names()).toEqual(['Lumo (1)', 'Lumo (2)', 'Ivo']);
  devices[0]!.isOnline = false;
  expect(names()).toEqual(['Lumo', 'Lumo', 'Ivo']);
});

describe('switching', () => {
  test('has the keys of the new device loaded', async () => {
    const { store, second, key2 } = storeWithTwo();
    await store.handleSwitchDevice(key2);
    expect(second.按键修改动作).toEqual({ type: '切换设备', keys: [] });
  });

  test('an edit that still waits on that device is not lost', async () => {
    const { store, second, key2 } = storeWithTwo();
    const edit = { type: '改键', keys: ['KeyA'] } as const;
    // The keys are copied so that the device holds an object of its own and `edit` stays a fixed
    // yardstick.
    second.按键修改动作 = { ...edit, keys: [...edit.keys] };
    await store.handleSwitchDevice(key2);
    expect(second.按键修改动作).toEqual(edit);
  });

  test('to the current device, an unknown one, one that is gone or a receiver posts nothing', async () => {
    const { store, first, second, key1, key2 } = storeWithTwo();
    await store.handleSwitchDevice(key1);
    await store.handleSwitchDevice('3_unknown');
    second.isOnline = false;
    await store.handleSwitchDevice(key2);
    expect(first.按键修改动作).toBeUndefined();
    second.isOnline = true;
    // A receiver does become current, unlike the three refused before it; only the request to load
    // its keys is left out.
    second.deviceType.type = 'dongle';
    await store.handleSwitchDevice(key2);
    expect(store.getCurrentDevice()).toBe(second);
    expect(second.按键修改动作).toBeUndefined();
  });
});
