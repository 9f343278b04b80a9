import { deepEqual } from '../../../common';
import type { KeyIdentity } from '../../../keys';
import { factoryFnKeys } from '../../key_cache/default_cache';
import { type CachedFnLayer, findKey } from '../../key_cache/key_config_cache';
import type { KeyMapping } from '../key_mapping';
import { fnKeysNamedBy } from '../named_keys';
import { fnLayerParts, fnLayerRecord } from '../reading/read_keys';

export const pageFnLayers = ({ wj }: KeyMapping) => structuredClone(wj.KB改键设置.所有Fn改键信息);

type FnLayers = ReturnType<typeof pageFnLayers>;

/**
 * Lays the Fn layers of the shown system before the user, with what he has changed since `before` was laid there. One
 * that is still to be read stays as it was, or is that of the factory: an empty one would be a lie.
 */
export function showFnLayers(mapping: KeyMapping, before: FnLayers = mapping.shownFn): void {
  const { prevFn系统, wj } = mapping;
  const held = fnLayerParts(mapping)
    .filter(({ fnSys }) => fnSys === prevFn系统)
    .map(({ profile, fnSys }): CachedFnLayer => {
      const layer = { isFn: true, profile, fnSys, sonProfile: 0 } as const;
      const known = fnLayerRecord(mapping, profile, fnSys) ?? layerIn(mapping.shownFn, layer);
      return { ...layer, configs: known?.configs ?? factoryFnKeys(mapping.dev, fnSys) };
    });
  mapping.shownFn = held;
  const pages = pageFnLayers(mapping);
  wj.KB改键设置.所有Fn改键信息 = structuredClone(
    held.map((layer) => withUserChanges(mapping, layer, layerIn(before, layer), layerIn(pages, layer))),
  );
}

const layerIn = (layers: FnLayers, { profile, fnSys }: Omit<CachedFnLayer, 'configs'>) =>
  layers.find((layer) => layer.profile === profile && (layer.fnSys ?? fnSys) === fnSys);

function withUserChanges(
  { prevFn层索引, wj }: KeyMapping,
  held: CachedFnLayer,
  before: FnLayers[number] | undefined,
  pages: FnLayers[number] | undefined,
): CachedFnLayer {
  if (!before || !pages) return held;
  const isEdited = held.profile === prevFn层索引;
  const edits = isEdited ? wj.waitingKeyEdits : [];
  if (edits.some(({ type }) => type === 'fn配置修改')) return { ...held, configs: pages.configs };

  const named = fnKeysNamedBy(edits);
  const isChanged = (key: KeyIdentity) =>
    findKey(named, key) !== undefined ||
    !deepEqual(findKey(before.configs, key), findKey(pages.configs, key));
  const untouched = held.configs.filter((config) => !isChanged(config));
  return { ...held, configs: [...untouched, ...pages.configs.filter(isChanged)] };
}
