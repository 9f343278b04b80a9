/*
 * Names a model's gun cache and removes it from local storage together with the model's key cache.
 */
import { LocalStorageUtil } from '../common';
import { DeviceGun } from '../store';
import { keyCacheName } from './key_cache/key_config_cache';

export const gunCacheName = (modelId: number) => `${DeviceGun}_${modelId}`;

/** The next reading asks the device itself. */
export function dropCaches(modelId: number): void {
  LocalStorageUtil.removeLocalStorage(keyCacheName(modelId));
  LocalStorageUtil.removeLocalStorage(gunCacheName(modelId));
}
