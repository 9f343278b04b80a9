import { LocalStorageUtil } from '../../common';
import type { HostSystem, KeyConfigLayer, MagnetismMode } from '../../devices';
import { DeviceTest_02 } from '../../store';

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
 * What the keys of a model do, as a keyboard of that model was last read or written. It outlives the keyboard's
 * visit, so that a known layer is shown without reading it again.
 */
export interface KeyConfigCache {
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
