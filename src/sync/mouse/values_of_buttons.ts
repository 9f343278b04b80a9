import { type KeyConfig, type KeyConfigOf, type KeyIdentity, ownAction } from '../../devices';
import { valuesOfAction } from '../key_cache/is_same_function';
import { findKey } from '../key_cache/key_config_cache';
import type { Values } from '../still_holds';

/** What these buttons do. Of a macro a mouse tells no steps: they count only where they are known for certain. */
export function valuesOfButtons(
  configs: readonly KeyConfig[],
  buttons: readonly KeyIdentity[],
  isPlayKnown: (macro: KeyConfigOf<'ConfigMacro'>) => boolean = () => false,
): Values {
  const values = new Map<string, unknown>();
  for (const button of buttons) {
    const config = findKey(configs, button) ?? ownAction(button);
    const { plays, ...others } = valuesOfAction(config);
    const isUnknown = config.type === 'ConfigMacro' && !isPlayKnown(config);
    for (const [name, value] of Object.entries({ ...others, ...(!isUnknown && { plays }) }))
      values.set(`${button.original} ${button.index} ${name}`, value);
  }
  return values;
}
