import { emptyLayer, subLayersOf } from '../../key_cache/default_cache';
import { withoutKeys } from '../../key_cache/key_config_cache';
import type { KeyMapping, KeyPart } from '../key_mapping';
import { cachedModes, isPictured, partsOfKeyLayer, readParts } from './read_keys';

/**
 * Asks for what the pages show of a key layer, where nobody has a picture of it. Beyond the first actions that is what
 * advanced keys do: of the others the keyboard is asked behind the pages.
 */
export async function readPicture(mapping: KeyMapping, profile: number): Promise<void> {
  const { dev } = mapping;
  const parts = partsOfKeyLayer(mapping, profile);
  if (isPictured(mapping, parts)) return;
  const isShown = (part: KeyPart) => part.of !== 'keys' || part.sonProfile === 0;
  if (!(await readParts(mapping, parts.filter(isShown)))) return;

  const modes = cachedModes(mapping, profile);
  for (const sonProfile of subLayersOf(dev).slice(1)) {
    // Of a layer that was not in use, all actions may have been told, and only its switches were missing.
    if (mapping.isKnown({ of: 'keys', profile, sonProfile })) continue;
    // Hold and tap are two actions, and only a dynamic keystroke has more.
    const keys = modes.filter(({ option }) => option === 'dks' || (option === 'mt' && sonProfile === 1));
    const told = keys.length > 0 ? await dev.getKeyConfig(profile, sonProfile, undefined, { keys }) : [];
    if (!told) return;
    const configs = [...withoutKeys(emptyLayer(dev), keys), ...told];
    mapping.keepPicture({ configs: [{ profile, sonProfile, configs }] });
  }
}
