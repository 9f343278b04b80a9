import { ownAction } from '../../../devices';
import type { ToldLayer } from '../../../store';
import { subLayersOf } from '../../key_cache/default_cache';
import { withoutKeys } from '../../key_cache/key_config_cache';
import type { KeyMapping } from '../key_mapping';
import { isAdvanced } from '../layer/key_layer';
import { onLayer } from './layer_in_use';
import { cachedModes, fnLayerRecord, partsOfKeyLayer, readParts, subLayerRecord } from './read_keys';

/** A key layer with its travels, or an Fn layer of the system on the pages. */
export async function tellKeys(
  mapping: KeyMapping,
  profile: number,
  isFn: boolean,
): Promise<ToldLayer | undefined> {
  if (isFn) {
    const fnSys = mapping.prevFn系统;
    if (!(await readParts(mapping, [{ of: 'fn', profile, fnSys }]))) return undefined;
    return { subLayers: [fnLayerRecord(mapping, profile, fnSys)!.configs], modes: [] };
  }
  const isElsewhere =
    mapping.支持磁轴设置标志 &&
    profile !== mapping.prev按键层索引 &&
    !mapping.parts.isTold({ of: 'modes', profile });
  const read = () => readParts(mapping, partsOfKeyLayer(mapping, profile));
  if (!(await (isElsewhere ? onLayer(mapping, profile, read) : read()))) return undefined;
  const modes = cachedModes(mapping, profile);
  const advanced = modes.filter((mode) => isAdvanced({ mode }));
  return {
    subLayers: subLayersOf(mapping.dev).map((sonProfile) => {
      const { configs } = subLayerRecord(mapping, profile, sonProfile)!;
      // An action that is the key itself has no record, but of an advanced key nobody could guess it.
      return [...configs, ...withoutKeys(advanced, configs).map(ownAction)];
    }),
    modes,
  };
}
