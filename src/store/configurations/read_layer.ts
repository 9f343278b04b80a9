import { inTurn, sleep } from '../../common';
import { deviceKey } from '../../driver_link';
import type { ToldLayer } from '../device_state/event_state';
import type { WJ } from '../device_state/wj';
import type { ConfigRecord } from './config_record';

const pauseBetweenLooks = 50;

/**
 * From the device itself: the pages know the travels of one layer alone. The next reading waits until this one has been
 * fetched, or its layer would be taken for that of the other.
 */
export const readLayer = (device: WJ, profile: number, isFn: boolean): Promise<ToldLayer | undefined> =>
  inTurn(`layers of ${deviceKey(device.deviceType)}`, async () => {
    const { layerReading } = device;
    const isBusy = () => layerReading.事件 !== 'none_调用结束' && device.isOnline;
    while (isBusy()) await sleep(pauseBetweenLooks);
    const question = { profile, isFn, told: undefined, reason: undefined };
    Object.assign(layerReading, question, { 事件: 'start_开始调用' });
    while (isBusy()) await sleep(pauseBetweenLooks);
    return device.isOnline ? layerReading.told : undefined;
  });

/** As configurations hold it. */
export const contentOf = ({ subLayers, modes }: ToldLayer) =>
  ({
    value: subLayers[0] ?? [],
    configValuesForAllSonProfiles: subLayers,
    magnetismModes: modes,
  }) satisfies ConfigRecord;
