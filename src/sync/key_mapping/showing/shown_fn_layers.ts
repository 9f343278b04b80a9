import { factoryFnKeys } from '../../key_cache/default_cache';
import type { KeyMapping } from '../key_mapping';
import { withFnWishes } from '../layer/with_fn_wishes';
import { fnLayerParts, fnLayerRecord } from '../reading/read_keys';

/**
 * Lays the Fn layers of the shown system before the user, with all that he wishes. One that is still to be read stays as
 * it was, or is that of the factory: an empty one would be a lie.
 */
export function showFnLayers(mapping: KeyMapping): void {
  const { dev, prevFn系统, wj } = mapping;
  const { 所有Fn改键信息: pages } = wj.KB改键设置;
  const wishes = wj.waitingKeyEdits.flatMap((edit) => edit.wishes);
  const layers = fnLayerParts(mapping).filter(({ fnSys }) => fnSys === prevFn系统);
  wj.KB改键设置.所有Fn改键信息 = layers.map(({ profile, fnSys }) => {
    const isHere = (place: { profile: number; fnSys?: string }) =>
      place.profile === profile && place.fnSys === fnSys;
    const factory = factoryFnKeys(dev, fnSys);
    const held = (fnLayerRecord(mapping, profile, fnSys) ?? pages.find(isHere))?.configs ?? factory;
    const configs = structuredClone(withFnWishes(held, wishes.filter(isHere), factory));
    return { isFn: true, profile, fnSys, sonProfile: 0, configs };
  });
}
