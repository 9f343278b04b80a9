import { expect, test } from 'vitest';
import { soon } from '../../../tests/support/soon';
import { WJ } from '../device_state/wj';
import { readLayer } from './read_layer';

test('a layer that is asked for as soon as another one is there takes the place of neither', async () => {
  const device = new WJ({ isOnline: true });
  const { layerReading } = device;
  const answer = async () => {
    await soon(() => expect(layerReading.事件).toBe('start_开始调用'));
    const told = { subLayers: [], modes: [], reportRate: layerReading.profile };
    Object.assign(layerReading, { told, 事件: 'none_调用结束' });
  };
  const first = readLayer(device, 1, false);
  await answer();
  const second = readLayer(device, 2, false);
  await answer();
  expect([await first, await second]).toMatchObject([{ reportRate: 1 }, { reportRate: 2 }]);
});
