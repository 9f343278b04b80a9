import { deepEqual } from '../../../common';
import type { KeyConfig } from '../../../devices';
import type { KeyEdit, KeyWish } from '../../../store';
import { factoryFnKeys } from '../../key_cache/default_cache';
import { findKey, withoutKeys } from '../../key_cache/key_config_cache';
import { macroSlotsIn } from '../../key_cache/macro_slots';
import type { KeyMapping } from '../key_mapping';
import { layerOfRecords } from '../layer/key_layer';
import { withFnWishes } from '../layer/with_fn_wishes';
import { beginChange } from './begun_change';
import type { HeldFnLayer } from './held_fn_layer';
import { fitting } from './write_whole_layer';

/** Writes a configuration of an Fn layer. What it does not name stays: it may come from a board with fewer keys. */
export async function writeWholeFnLayer(
  mapping: KeyMapping,
  held: HeldFnLayer,
  wishes: readonly KeyWish[],
  edits: readonly KeyEdit[],
): Promise<void> {
  const { profile, fnSys } = held.part;
  const factory = factoryFnKeys(mapping.dev, fnSys);
  const taken = wishes.filter((wish) => isTaken(wish, held.configs, factory));
  const wanted = withFnWishes(held.configs, taken, factory);
  const others = withoutKeys(wanted, taken);
  const usedSlots = [
    ...mapping.macroSlots.takenFor(),
    ...mapping.___getOtherCpMacroIDList(profile, true, fnSys),
    ...macroSlotsIn([{ configs: others }]),
  ];
  const named = wanted.filter((config) => findKey(taken, config));
  const configs = [...others, ...fitting(mapping, [named], held.configs, usedSlots)[0]!];
  const layerOf = (records: readonly KeyConfig[]) => layerOfRecords(mapping.dev, [records]);
  beginChange(mapping, edits, [layerOf(held.configs), layerOf(configs)], { profile, fnSys, isWhole: true });
  await held.writeAll(configs);
}

/**
 * What the keyboard does with Fn by itself has no name, and the pages refuse to change it: it stays. A configuration
 * brings such an action to no other key, unless the key had it when it left the factory.
 */
function isTaken(wish: KeyWish, held: readonly KeyConfig[], factory: readonly KeyConfig[]): boolean {
  if (findKey(held, wish)?.type === 'ConfigUnknown') return false;
  return wish.remap?.type !== 'ConfigUnknown' || deepEqual(wish.remap, findKey(factory, wish));
}
