import type { KeyConfig, KeyConfigOf, KeyIdentity } from '../../devices';
import { KeyCodeConverter } from '../../keys';

const maxComboKeys = 3;

/** A click on a key of a combination: out when it is in, in while there is room. */
export function toggleComboKey(keys: string[], key: string): string[] {
  if (keys.includes(key)) return keys.filter((other) => other !== key);
  return keys.length < maxComboKeys ? [...keys, key] : keys;
}

/** A combination of up to three keys; a missing or unknown key counts as 0. */
export function comboOf(owner: KeyIdentity, keys: readonly string[]): KeyConfigOf<'combo'> {
  const code = (key?: string) => (key && KeyCodeConverter.htmlCodeMapHIDCode(key)) || 0;
  return { type: 'combo', ...owner, skey: code(keys[0]), key: code(keys[1]), key2: code(keys[2]) };
}

/** The keys that a combination record presses; none for a record of another type. */
export function keysOfCombo(config: KeyConfig | undefined, maxKeys = maxComboKeys): string[] {
  if (config?.type !== 'combo') return [];
  return [config.skey, config.key, config.key2]
    .slice(0, maxKeys)
    .filter((code) => code !== 0)
    .map((code) => KeyCodeConverter.hidCodeMapHtmlCode(code))
    .filter((key) => key !== undefined);
}
