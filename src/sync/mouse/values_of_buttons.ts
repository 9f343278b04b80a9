import { KeyActionCodec, type KeyConfig, type KeyConfigOf, type KeyIdentity } from '../../devices';
import { valueOfFunction } from '../key_cache/is_same_function';
import { findKey } from '../key_cache/key_config_cache';
import type { Values } from '../still_holds';

type Layer = readonly KeyConfig[];

/**
 * What these buttons do. Of a macro the mouse tells no more than that it is one: what it plays counts only where it is
 * known for certain.
 */
export function valuesOfButtons(
  configs: Layer,
  buttons: readonly KeyIdentity[],
  isPlayKnown: (macro: KeyConfigOf<'ConfigMacro'>) => boolean = () => false,
): Values {
  const values = new Map<string, unknown>();
  for (const button of buttons) {
    const config = findKey(configs, button);
    const name = `${button.original} ${button.index}`;
    if (config?.type === 'ConfigMacro') {
      values.set(name, 'a macro');
      if (isPlayKnown(config)) values.set(`${name} plays`, valueOfFunction(config));
      continue;
    }
    values.set(name, config && !KeyActionCodec.isOwnAction(config) ? valueOfFunction(config) : 'its own');
    values.set(`${name} plays`, 'nothing');
  }
  return values;
}
