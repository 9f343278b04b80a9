import type { ToldLayer } from '../../../store';
import { subLayersOf } from '../../key_cache/default_cache';
import type { KeyMapping } from '../key_mapping';
import { onLayer } from './on_layer';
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
    !mapping.isKnown({ of: 'modes', profile });
  const read = () => readParts(mapping, partsOfKeyLayer(mapping, profile));
  if (!(await (isElsewhere ? onLayer(mapping, profile, read) : read()))) return undefined;
  return {
    subLayers: subLayersOf(mapping.dev).map((sonProfile) => {
      return subLayerRecord(mapping, profile, sonProfile)!.configs;
    }),
    modes: cachedModes(mapping, profile),
  };
}
