import { inTurn, LocalStorageUtil, sleep } from '../../common';
import type { HostSystem, KeyConfigLayer, MagnetismMode } from '../../devices';
import { deviceKey } from '../../driver_link';
import { DeviceTest_02 } from '../constants';
import type { ToldLayer } from '../device_state/event_state';
import type { WJ } from '../device_state/wj';
import type { ConfigRecord } from './config_record';

const pauseBetweenLooks = 50;

/** Nothing where nobody knows it. */
export const readLayer = async (
  device: WJ,
  profile: number,
  isFn: boolean,
): Promise<ToldLayer | undefined> =>
  device.layerReading.isServed ? askFor(device, profile, isFn) : cachedLayer(device, profile, isFn);

/**
 * From the device itself: the pages know the travels of one layer alone. The next reading waits until this one has been
 * fetched, or its layer would be taken for that of the other.
 */
const askFor = (device: WJ, profile: number, isFn: boolean): Promise<ToldLayer | undefined> =>
  inTurn(`layers of ${deviceKey(device.deviceType)}`, async () => {
    const { layerReading } = device;
    const isBusy = () => layerReading.事件 !== 'none_调用结束' && device.isOnline;
    while (isBusy()) await sleep(pauseBetweenLooks);
    const question = { profile, isFn, told: undefined, reason: undefined };
    Object.assign(layerReading, question, { 事件: 'start_开始调用' });
    while (isBusy()) await sleep(pauseBetweenLooks);
    return device.isOnline ? layerReading.told : undefined;
  });

interface KeyCache {
  configs?: KeyConfigLayer[];
  磁轴?: { profile: number; modes: MagnetismMode[] }[];
  fnConfigs?: (KeyConfigLayer & { fnSys: HostSystem })[];
}

/** As a keyboard of the model was last read or written. Of Fn layers, the one on the pages. */
function cachedLayer({ deviceType, KB改键设置 }: WJ, profile: number, isFn: boolean): ToldLayer | undefined {
  const cache = LocalStorageUtil.getLocalStorage<KeyCache>(`${DeviceTest_02}_${deviceType.id}`);
  const { 当前Fn按键层, 当前Fn系统 } = KB改键设置;
  const layers = isFn
    ? cache?.fnConfigs?.filter((layer) => layer.profile === 当前Fn按键层 && layer.fnSys === 当前Fn系统)
    : cache?.configs?.filter((layer) => layer.profile === profile);
  if (!layers?.length) return undefined;
  const modes = isFn ? undefined : cache?.磁轴?.find((layer) => layer.profile === profile)?.modes;
  return { subLayers: layers.map(({ configs }) => configs), modes: modes ?? [] };
}

/** As configurations hold it. */
export const contentOf = ({ subLayers, modes }: ToldLayer) =>
  ({
    value: subLayers[0] ?? [],
    configValuesForAllSonProfiles: subLayers,
    magnetismModes: modes,
  }) satisfies ConfigRecord;
