import type { KeyMapping } from '../key_mapping';
import type { FnPlace } from '../key_parts';
import { type KeyLayer, layerOfRecords, withKnown } from '../layer/key_layer';
import { cachedModes, fnLayerRecord, partsOfKeyLayer, subLayerRecord } from './read_keys';

/** What this very keyboard has told or taken of a key layer. */
export function toldLayer(mapping: KeyMapping, profile: number): KeyLayer {
  const [modes, ...subLayers] = partsOfKeyLayer(mapping, profile).toReversed();
  const told = layerOfRecords(
    mapping.dev,
    subLayers
      .toReversed()
      .map((part, subLayer) =>
        mapping.parts.isTold(part) ? subLayerRecord(mapping, profile, subLayer)?.configs : undefined,
      ),
    mapping.parts.isTold(modes!) ? cachedModes(mapping, profile) : [],
  );
  const singleKeys = mapping.parts.singleKeys.get(profile);
  return singleKeys ? withKnown(singleKeys, told) : told;
}

/** A key layer with a picture of all that the keyboard has not told yet. */
export const picturedLayer = (mapping: KeyMapping, profile: number): KeyLayer =>
  layerOfRecords(
    mapping.dev,
    partsOfKeyLayer(mapping, profile)
      .filter(({ of }) => of === 'keys')
      .map((_, subLayer) => subLayerRecord(mapping, profile, subLayer)?.configs),
    cachedModes(mapping, profile),
  );

/** Of an Fn layer, in the same form. */
export function toldFnLayer(mapping: KeyMapping, { profile, fnSys }: FnPlace): KeyLayer {
  const isTold = mapping.parts.isTold({ of: 'fn', profile, fnSys });
  return layerOfRecords(mapping.dev, [isTold ? fnLayerRecord(mapping, profile, fnSys)?.configs : undefined]);
}
