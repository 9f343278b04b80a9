import { deepEqual } from '../../../common';
import type { KeyConfig } from '../../../devices';
import type { KeyEdit } from '../../../store';
import { factoryFnKeys } from '../../key_cache/default_cache';
import { findKey, withoutKeys } from '../../key_cache/key_config_cache';
import { macroSlotsIn } from '../../key_cache/macro_slots';
import type { KeyMapping } from '../key_mapping';
import { layerOfRecords } from '../layer/key_layer';
import { fnKeysNamedBy } from '../named_keys';
import { beginChange, endChange } from '../taking_back/begun_change';
import type { HeldFnLayer } from './held_fn_layer';
import { fitting } from './write_whole_layer';

/**
 * Writes a configuration of an Fn layer. What it does not name stays: it may come from a board with fewer keys. Keys that
 * were restored beside it are what they were made to be.
 */
export async function writeWholeFnLayer(
  mapping: KeyMapping,
  held: HeldFnLayer,
  named: readonly KeyConfig[],
  edits: readonly KeyEdit[],
): Promise<void> {
  const restored = fnKeysNamedBy(edits).filter((key) => !findKey(named, key));
  const asMade = factoryFnKeys(mapping.dev, held.part.fnSys).filter((config) => findKey(restored, config));
  const taken = [...functionsFrom(mapping, held, named), ...asMade];
  const others = withoutKeys(held.configs, [...taken, ...restored]);
  const usedSlots = [
    ...mapping.macroSlots.takenFor(),
    ...mapping.___getOtherCpMacroIDList(held.profile, true),
    ...macroSlotsIn([{ configs: others }]),
  ];
  const configs = [...others, ...fitting(mapping, [taken], held.configs, usedSlots)[0]!];
  const layerOf = (records: readonly KeyConfig[]) => layerOfRecords(mapping.dev, [records]);
  const { profile, fnSys } = held.part;
  beginChange(mapping, edits, [layerOf(held.configs), layerOf(configs)], { profile, fnSys, isWhole: true });
  await held.writeAll(configs);
  if (!held.failure) endChange(mapping);
}

/**
 * What the keyboard does with Fn by itself has no name, and the pages refuse to change it: it stays. A configuration
 * brings such an action to no other key, unless the key had it when it left the factory.
 */
function functionsFrom({ dev }: KeyMapping, held: HeldFnLayer, named: readonly KeyConfig[]): KeyConfig[] {
  const isNameless = ({ type }: KeyConfig) => type === 'ConfigUnknown';
  const factory = factoryFnKeys(dev, held.part.fnSys);
  const isTaken = (config: KeyConfig) => {
    const own = findKey(held.configs, config);
    if (own && isNameless(own)) return false;
    return !isNameless(config) || deepEqual(config, findKey(factory, config));
  };
  return named.filter(isTaken);
}
