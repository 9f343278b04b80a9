import type { ToldLayer } from '../../store';
import { subLayersOf } from '../key_cache/default_cache';
import type { KeyMapping } from './key_mapping';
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
  const isWhole = mapping.支持磁轴设置标志 && profile !== mapping.prev按键层索引;
  const read = () => readParts(mapping, partsOfKeyLayer(mapping, profile));
  if (!(await (isWhole ? onLayer(mapping, profile, read) : read()))) return undefined;
  return {
    subLayers: subLayersOf(mapping.dev).map((sonProfile) => {
      return subLayerRecord(mapping, profile, sonProfile)!.configs;
    }),
    modes: cachedModes(mapping, profile),
  };
}

/** Keyboards tell the travels of the layer in use alone, so this one turns to the other for a moment. */
async function onLayer(mapping: KeyMapping, profile: number, read: () => Promise<boolean>): Promise<boolean> {
  if (mapping.isKnown({ of: 'modes', profile })) return read();
  const { dev, prev按键层索引: shown } = mapping;
  let isRead = false;
  try {
    isRead = (await dev.setCurrentProfile(profile)) && (await read());
  } finally {
    // Until it is back, nobody knows on which layer it works.
    mapping.isProfileKnown = false;
    mapping.hasProfileNews = true;
    const isBack = await dev.setCurrentProfile(shown);
    if (isBack) {
      mapping.isProfileKnown = true;
      mapping.hasProfileNews = false;
    }
    isRead &&= isBack;
  }
  return isRead;
}
