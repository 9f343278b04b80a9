import { deepEqual } from '../../../common';
import type { KeyConfig } from '../../../devices';
import type { KeyEdit, KeyWish } from '../../../store';
import { factoryFnKeys } from '../../key_cache/default_cache';
import { hasKey } from '../../key_cache/has_key';
import { findKey, withoutKeys } from '../../key_cache/key_config_cache';
import type { KeyMapping } from '../key_mapping';
import { layerOfRecords, recordsOf } from '../layer/key_layer';
import { withFnWishes } from '../layer/with_fn_wishes';
import { beginChange } from './begun_change';
import { requireFitting } from './fitting';
import type { HeldFnLayer } from './held_fn_layer';
import { placeMacros } from './place_macros';

/** Writes a configuration of an Fn layer. What it does not name stays: it may come from a board with fewer keys. */
export async function writeWholeFnLayer(
  mapping: KeyMapping,
  held: HeldFnLayer,
  wishes: readonly KeyWish[],
  edits: readonly KeyEdit[],
): Promise<void> {
  const { profile, fnSys } = held.part;
  const factory = factoryFnKeys(mapping.dev, fnSys);
  // Most keys of an Fn layer are disabled, also those that this keyboard lacks.
  const isBeside = (wish: KeyWish) => wish.remap?.type === 'forbidden' && !hasKey(mapping.dev, wish);
  const taken = wishes.filter((wish) => isTaken(wish, held.configs, factory) && !isBeside(wish));
  const wanted = withFnWishes(held.configs, taken, factory);
  const others = withoutKeys(wanted, taken);
  requireFitting(mapping, withoutKeys(wanted, others));
  const layerOf = (records: readonly KeyConfig[]) => layerOfRecords(mapping.dev, [records]);
  const old = layerOf(held.configs);
  const { layer } = await placeMacros(mapping, held.part, old, layerOf(wanted), true);
  beginChange(mapping, edits, [old, layer], { profile, fnSys, isWhole: true });
  await held.writeAll(recordsOf(layer, 0));
}

/**
 * What the keyboard does with Fn by itself has no name, and the pages refuse to change it: it stays. A configuration
 * brings such an action to no other key, unless the key had it when it left the factory.
 */
function isTaken(wish: KeyWish, held: readonly KeyConfig[], factory: readonly KeyConfig[]): boolean {
  if (findKey(held, wish)?.type === 'ConfigUnknown') return false;
  return wish.remap?.type !== 'ConfigUnknown' || deepEqual(wish.remap, findKey(factory, wish));
}
