import { KeyActionCodec, type KeyConfig, type KeyIdentity } from '../../devices';
import { findKey } from './key_config_cache';

type Layer = readonly KeyConfig[];

/**
 * A change was cut off, and each key does what it did before or what it was to do. Otherwise another device of the
 * model stands in the place of the one that was being changed.
 */
export const isMixOf = (told: Layer, before: Layer, wanted: Layer): boolean =>
  [...told, ...before, ...wanted].every((key) =>
    [before, wanted].some((configs) => cellOf(configs, key) === cellOf(told, key)),
  );

/** A macro may have changed its slot. */
function cellOf(configs: Layer, key: KeyIdentity): string {
  const config = findKey(configs, key);
  if (config?.type === 'ConfigMacro') return 'a macro';
  return config && !KeyActionCodec.isOwnAction(config)
    ? String(KeyActionCodec.configToMatrix(config))
    : 'its own';
}
