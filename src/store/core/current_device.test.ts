import { describe, expect, test } from 'vitest';
import { createAppStore } from '../app_store';
import { attachKeyboard } from '../test_support/attach_keyboard';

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
    expect(store.keyLayout).toBe('常规104键');
  });

  test('the chosen device stays current while it is online, and does not take over when it comes back', async () => {
    const { store, first, second, key1, key2 } = storeWithTwo();
    expect(store.getCurrentDevice()).toBe(first);
    await store.handleSwitchDevice(key2);
    expect(store.getCurrentDevice()).toBe(second);
    expect(store.getCurrentDevice()).toBe(second);

    second.isOnline = false;
    expect(store.getCurrentDeviceIdAddr()).toBe(key1);
    second.isOnline = true;
    expect(store.getCurrentDeviceIdAddr()).toBe(key1);
  });

  test('a removal leaves the program connected while another device is online', () => {
    const { store, first, second } = storeWithTwo();
    first.isOnline = false;
    store.updateIsDeviceConnected();
    expect(store.isDeviceConnected).toBe(true);
    second.isOnline = false;
    store.updateIsDeviceConnected();
    expect(store.isDeviceConnected).toBe(false);
    expect(store.getCurrentDeviceIdAddr()).toBe('offline');
  });
});

describe('switching', () => {
  test('has the keys of the new device loaded and clears the drawing board', async () => {
    const { store, second, key2 } = storeWithTwo();
    store.drawingBoard.totalFrames = ['picture'];
    await store.handleSwitchDevice(key2);
    expect(second.按键修改动作).toEqual({ type: '切换设备', keys: [] });
    expect(store.drawingBoard.totalFrames).toEqual([]);
  });

  test('an edit that still waits on that device is not lost', async () => {
    const { store, second, key2 } = storeWithTwo();
    const edit = { type: '改键', keys: ['KeyA'] } as const;
    second.按键修改动作 = { ...edit, keys: [...edit.keys] };
    await store.handleSwitchDevice(key2);
    expect(second.按键修改动作).toEqual(edit);
  });

  test('to the current device, an unknown one or a receiver posts nothing', async () => {
    const { store, first, second, key1, key2 } = storeWithTwo();
    store.drawingBoard.totalFrames = ['picture'];
    await store.handleSwitchDevice(key1);
    await store.handleSwitchDevice('3_gone');
    expect([first.按键修改动作, store.drawingBoard.totalFrames]).toEqual([undefined, ['picture']]);
    second.deviceType.type = 'dongle';
    await store.handleSwitchDevice(key2);
    expect(store.getCurrentDevice()).toBe(second);
    expect(second.按键修改动作).toBeUndefined();
  });
});
