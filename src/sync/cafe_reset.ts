import type { CatalogueRow } from '../catalogue';
import type { KeyboardDevice, MousePan1080Device } from '../devices';
import { forgetRtStab, type WJ } from '../store';
import { type KeyConfigCache, storeKeyConfigCache } from './key_cache/key_config_cache';
import { dropCaches } from './model_caches';

/**
 * The devices of internet cafés are reset between two guests, and tell so when they are attached. Then nothing of the
 * guest before may be left in the program either.
 */
export async function followCafeReset(
  dev: KeyboardDevice | MousePan1080Device,
  wj: WJ,
  cafeModels: readonly CatalogueRow[],
  createFactoryKeys: () => KeyConfigCache,
): Promise<void> {
  const { id } = dev.deviceType;
  if (wj.读取设备状态事件 === 'ing_调用中' || !cafeModels.some((row) => row.id === id)) return;
  if ((await dev.getWangBaReset()) !== 1) return;

  forgetRtStab(id);
  dropCaches(id);
  storeKeyConfigCache(id, createFactoryKeys());
}
