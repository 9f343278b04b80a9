import { LocalStorageUtil } from '../../common';
import type { HostSystem, KeyConfigLayer, KeyIdentity, MagnetismMode } from '../../devices';
import { isSameKey } from '../../keys';
import { areKeyConfigs, areMagnetismModes, DeviceTest_02 } from '../../store';

/** A key layer, or on magnetic boards one of its four sub-layers. */
export interface CachedLayer extends KeyConfigLayer {
  /** Hz, at the time of a factory reset. */
  reportRate?: number;
}

export interface CachedModes {
  profile: number;
  modes: MagnetismMode[];
}

export interface CachedFnLayer extends CachedLayer {
  isFn: true;
  fnSys: HostSystem;
}

/**
 * What the keys of a model do, as a keyboard of that model was last read or written. It is a picture that can be
 * shown at once: another keyboard of the model, or another computer, may have gone on since.
 */
export interface KeyConfigCache {
  /** By layer, then sub-layer. */
  configs: CachedLayer[];
  磁轴: CachedModes[];
  fnConfigs: CachedFnLayer[];
}

export const keyCacheName = (modelId: number) => `${DeviceTest_02}_${modelId}`;

/** An empty cache when the model has none. What is damaged is left out: the keyboard tells it again. */
export function loadKeyConfigCache(modelId: number): KeyConfigCache {
  const stored = LocalStorageUtil.getLocalStorage<Partial<KeyConfigCache>>(keyCacheName(modelId));
  const sound = <Layer extends { profile: number }>(
    layers: Layer[] | undefined,
    areSound: (layer: Layer) => boolean,
  ) =>
    Array.isArray(layers)
      ? layers.filter((layer) => Number.isInteger(layer?.profile) && areSound(layer))
      : [];
  return {
    configs: sound(stored?.configs, ({ configs }) => areKeyConfigs(configs)),
    磁轴: sound(stored?.磁轴, ({ modes }) => areMagnetismModes(modes)),
    fnConfigs: sound(stored?.fnConfigs, ({ configs }) => areKeyConfigs(configs)),
  };
}

/** A cache that cannot be stored is dropped: nobody is helped by an older picture. */
export function storeKeyConfigCache(modelId: number, cache: KeyConfigCache): void {
  const name = keyCacheName(modelId);
  if (!LocalStorageUtil.rememberInLocalStorage(name, cache)) LocalStorageUtil.removeLocalStorage(name);
}

/** A new cache in which copies of the given records stand in place of their forerunners. */
export function mergeKeyConfigCache(cache: KeyConfigCache, records: Partial<KeyConfigCache>): KeyConfigCache {
  const { configs = [], 磁轴 = [], fnConfigs = [] } = structuredClone(records);
  const isSameLayer = (a: CachedLayer, b: CachedLayer) =>
    a.profile === b.profile && a.sonProfile === b.sonProfile;
  return {
    configs: replaceIn(cache.configs, configs, isSameLayer).sort(
      (a, b) => a.profile - b.profile || a.sonProfile - b.sonProfile,
    ),
    磁轴: replaceIn(cache.磁轴, 磁轴, (a, b) => a.profile === b.profile),
    fnConfigs: replaceIn(cache.fnConfigs, fnConfigs, (a, b) => isSameLayer(a, b) && a.fnSys === b.fnSys),
  };
}

function replaceIn<Item>(list: Item[], items: Item[], isSame: (a: Item, b: Item) => boolean): Item[] {
  const merged = [...list];
  for (const item of items) {
    const place = merged.findIndex((other) => isSame(other, item));
    if (place < 0) merged.push(item);
    else merged[place] = item;
  }
  return merged;
}

/** The list with the record in place of the key's older one. */
export const withRecord = <Item extends KeyIdentity>(list: readonly Item[], record: Item): Item[] =>
  replaceIn([...list], [record], isSameKey);

export const withoutKeys = <Item extends KeyIdentity>(
  list: readonly Item[],
  keys: readonly KeyIdentity[],
): Item[] => list.filter((item) => !findKey(keys, item));

export const withoutKey = <Item extends KeyIdentity>(list: readonly Item[], key: KeyIdentity): Item[] =>
  withoutKeys(list, [key]);

export const findKey = <Item extends KeyIdentity>(
  list: readonly Item[],
  key: KeyIdentity,
): Item | undefined => list.find((item) => isSameKey(item, key));
