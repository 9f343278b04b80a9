import { sleep } from '../../common';
import type { ToldLayer } from '../device_state/event_state';
import type { WJ } from '../device_state/wj';
import type { ConfigRecord } from './config_record';

const pauseBetweenLooks = 50;

/** From the device itself: the pages know the travels of one layer alone. */
export async function readLayer(device: WJ, profile: number, isFn: boolean): Promise<ToldLayer | undefined> {
  const { layerReading } = device;
  const isBusy = () => layerReading.事件 !== 'none_调用结束' && device.isOnline;
  while (isBusy()) await sleep(pauseBetweenLooks);
  Object.assign(layerReading, { profile, isFn, told: undefined, reason: undefined, 事件: 'start_开始调用' });
  while (isBusy()) await sleep(pauseBetweenLooks);
  return device.isOnline ? layerReading.told : undefined;
}

/** As configurations hold it. */
export const contentOf = ({ subLayers, modes }: ToldLayer) =>
  ({
    value: subLayers[0] ?? [],
    configValuesForAllSonProfiles: subLayers,
    magnetismModes: modes,
  }) satisfies ConfigRecord;
