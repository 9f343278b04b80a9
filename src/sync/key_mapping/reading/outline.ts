import type { KeyReading } from '../../../devices';
import { defaultTravels, emptyLayer, subLayersOf } from '../../key_cache/default_cache';
import { withoutKeys } from '../../key_cache/key_config_cache';
import type { KeyMapping } from '../key_mapping';
import type { KeyPart } from '../key_parts';
import { modesOf } from '../layer/key_layer';
import { toldLayer } from './layers_in_parts';
import { learnForms, silence } from './learn_keys';
import { cachedModes, isPictured, partsOfKeyLayer, readParts } from './read_keys';

/**
 * Where nobody has a picture of the layer in use, its outline is asked for: what keys do first, which of them are advanced
 * ones, and who is paired with whom. Most pages show no more. The distances take three times as long to tell.
 */
export async function readOutline(mapping: KeyMapping): Promise<void> {
  const { dev, prev按键层索引: profile, 支持磁轴设置标志: isMagnetic } = mapping;
  const parts = partsOfKeyLayer(mapping, profile);
  if (isPictured(mapping, parts)) return;
  // On other boards the first action tells all of a key.
  const isShown = (part: KeyPart) => (part.of === 'keys' ? part.sonProfile === 0 : !isMagnetic);
  if (!(await readParts(mapping, parts.filter(isShown))) || !isMagnetic) return;

  const areModesKnown = mapping.parts.isTold({ of: 'modes', profile });
  if (!areModesKnown && !(await learnForms(mapping))) return;
  const forms = modesOf(toldLayer(mapping, profile));
  mapping.parts.noteOutline(parts.filter((part) => !mapping.parts.isTold(part)));
  mapping.keepPicture({
    configs: parts.flatMap((part) =>
      part.of === 'keys' && !mapping.parts.isTold(part) ? { ...part, configs: emptyLayer(dev) } : [],
    ),
    磁轴: areModesKnown
      ? []
      : [{ profile, modes: forms.map((form) => ({ ...defaultTravels(dev), ...form })) }],
  });
}

/** Asks for the rest: what advanced keys do beyond their first action, and the values of all switches. */
export async function completeOutline(mapping: KeyMapping, reading: KeyReading): Promise<void> {
  const { dev, prev按键层索引: profile } = mapping;
  const modes = cachedModes(mapping, profile);
  for (const sonProfile of subLayersOf(dev).slice(1)) {
    if (mapping.parts.isTold({ of: 'keys', profile, sonProfile })) continue;
    // Hold and tap are two actions, and only a dynamic keystroke has more.
    const keys = modes.filter(({ option }) => option === 'dks' || (option === 'mt' && sonProfile === 1));
    const told =
      keys.length > 0 ? await dev.getKeyConfig(profile, sonProfile, undefined, { ...reading, keys }) : [];
    if (!told) throw silence();
    const configs = [...withoutKeys(emptyLayer(dev), keys), ...told];
    mapping.keepPicture({ configs: [{ profile, sonProfile, configs }] });
  }
  if (!(await readParts(mapping, [{ of: 'modes', profile }], reading))) throw silence();
}
