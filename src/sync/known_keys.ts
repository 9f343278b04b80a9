import { deviceKey } from '../driver_link';
import type { WJ } from '../store';
import type { KeyConfigCache } from './key_cache/key_config_cache';
import { KeyMappingSyncer } from './key_mapping/key_mapping_syncer';
import { deviceSyncEntries } from './sync_entries';

/**
 * What is known of the keys of an attached keyboard. The cache of the model is no substitute: it may picture another
 * keyboard of that model.
 */
export function knownKeysOf({ deviceType }: WJ): KeyConfigCache | undefined {
  const tasks = deviceSyncEntries.get(deviceKey(deviceType))?.served?.tasks;
  return structuredClone(tasks?.find((task) => task instanceof KeyMappingSyncer)?.本地存储的按键信息);
}
