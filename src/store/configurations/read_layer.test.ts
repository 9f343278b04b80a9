/*
 * Checks how a layer is read through the engine and what is saved when no engine answers. The
 * first test plays the engine by hand on the shared layerReading state; the second saves from a
 * cache in localStorage and decodes what reaches the item store.
 */
import { expect, test, vi } from 'vitest';
import { soon } from '../../../tests/support/soon';
import { ItemStore, toastRequests } from '../../driver_link';
import { appStore } from '../app_store';
import { WJ } from '../device_state/wj';
import { attachKeyboard } from '../test_support/attach_keyboard';
import { type ConfigRecord, decodeConfigRecord } from './config_record';
import { readLayer } from './read_layer';

test('a layer that is asked for as soon as another one is there takes the place of neither', async () => {
  const device = new WJ({ isOnline: true });
  const { layerReading } = device;
  layerReading.isServed = true;
  // Waits for a request to start, then answers with the requested profile as the report rate, so
  // that each result shows which layer it belongs to.
  const answer = async () => {
    await soon(() => expect(layerReading.事件).toBe('start_开始调用'));
    const told = { subLayers: [], modes: [], reportRate: layerReading.profile };
    Object.assign(layerReading, { told, 事件: 'none_调用结束' });
  };
  const first = readLayer(device, 1, false);
  await answer();
  // Asked for before the first result is awaited, when a mix-up of the two answers would show.
  const second = readLayer(device, 2, false);
  await answer();
  expect([await first, await second]).toMatchObject([{ reportRate: 1 }, { reportRate: 2 }]);
});

test('without the engine a configuration holds the keys as they were last read, or there is none', async () => {
  const device = attachKeyboard(appStore);
  const saved: ConfigRecord[] = [];
  const said: string[] = [];
  toastRequests.subscribe(({ message }) => said.push(message));
  vi.spyOn(ItemStore, 'getAllItems').mockResolvedValue([]);
  vi.spyOn(ItemStore, 'saveItemToDb').mockImplementation(async ({ data }) => {
    saved.push((await decodeConfigRecord(data))!);
    return true;
  });
  // Nothing is cached yet, so this save fails and accounts for the first message.
  await appStore.handleSaveConfig('A', false);

  // Keys 4 to 7 mark one place each in the cache, so a record taken from the wrong layer shows by
  // its key.
  const [plain, second, other, fn] = [4, 5, 6, 7].map((original) => [
    { type: 'forbidden', original, index: 0 },
  ]);
  const modes = [{ mode: 'normal', option: 'normal', original: 4, index: 0 }];
  const cache = {
    configs: [
      { profile: 0, sonProfile: 0, configs: other },
      { profile: 1, sonProfile: 0, configs: plain },
      { profile: 1, sonProfile: 1, configs: second },
    ],
    磁轴: [{ profile: 1, modes }],
    fnConfigs: [{ profile: 2, sonProfile: 0, fnSys: 'win', isFn: true, configs: fn }],
  };
  localStorage.setItem(`DeviceTest_02_${device.deviceType.id}`, JSON.stringify(cache));
  // Picks profile 1 for the ordinary save, while the line below picks profile 2 for Fn. Key 6, in
  // profile 0, must turn up in neither record.
  appStore.layerToShare = 1;
  device.KB改键设置.当前Fn按键层 = 2;
  for (const isFn of [false, true]) await appStore.handleSaveConfig('A', isFn);
  expect(said).toEqual(['保存失败', '保存配置成功', '保存配置成功']);
  expect(saved).toMatchObject([
    { fn: false, value: plain, configValuesForAllSonProfiles: [plain, second], magnetismModes: modes },
    { fn: true, value: fn },
  ]);
});
