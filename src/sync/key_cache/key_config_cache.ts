import { LocalStorageUtil, reportFault } from '../../common';
import type { HostSystem, KeyConfigLayer, KeyIdentity, MagnetismMode } from '../../devices';
import { isSameKey } from '../../keys';
import { DeviceTest_02 } from '../../store';

interface CacheRecord {
  /**
   * A write is under way, or broke off: the keyboard may hold something else by now. The record is shown while there
   * is no better one, but not stored, so that a page that is closed in the middle leaves no false one behind.
   */
  isUnsure?: true;
}

/** A key layer, or on magnetic boards one of its four sub-layers. */
export interface CachedLayer extends KeyConfigLayer, CacheRecord {
  /** Hz, at the time of a factory reset. */
  reportRate?: number;
}

export interface CachedModes extends CacheRecord {
  profile: number;
  modes: MagnetismMode[];
}

export interface CachedFnLayer extends CachedLayer {
  isFn: true;
  fnSys: HostSystem;
}

/**
 * What the keys of a model do, as a keyboard of that model was last read or written. It outlives the keyboard's
 * visit, so that a known layer is shown without reading it again.
 */
export interface KeyConfigCache {
  /** By layer, then sub-layer. */
  configs: CachedLayer[];
  磁轴: CachedModes[];
  fnConfigs: CachedFnLayer[];
}

export const keyCacheName = (modelId: number) => `${DeviceTest_02}_${modelId}`;

/** An empty cache when the model has none. */
export function loadKeyConfigCache(modelId: number): KeyConfigCache {
  const stored = LocalStorageUtil.getLocalStorage<Partial<KeyConfigCache>>(keyCacheName(modelId));
  return { configs: stored?.configs ?? [], 磁轴: stored?.磁轴 ?? [], fnConfigs: stored?.fnConfigs ?? [] };
}

/** A cache that cannot be stored is dropped: an older one would contradict the keyboard at its next visit. */
export function storeKeyConfigCache(modelId: number, cache: KeyConfigCache): void {
  const sure = <Item extends CacheRecord>(records: Item[]) => records.filter(({ isUnsure }) => !isUnsure);
  try {
    LocalStorageUtil.setLocalStorage(keyCacheName(modelId), {
      configs: sure(cache.configs),
      磁轴: sure(cache.磁轴),
      fnConfigs: sure(cache.fnConfigs),
    } satisfies KeyConfigCache);
  } catch (fault) {
    LocalStorageUtil.removeLocalStorage(keyCacheName(modelId));
    reportFault(fault);
  }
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

export const withoutKey = <Item extends KeyIdentity>(list: readonly Item[], key: KeyIdentity): Item[] =>
  list.filter((item) => !isSameKey(item, key));
