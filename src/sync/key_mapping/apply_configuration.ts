import { deepEqual } from '../../common';
import { KeyActionCodec, type KeyConfig, type KeyConfigType } from '../../devices';
import { isSameKey, keyIdOf } from '../../keys';
import { appStore, type KeyEdit } from '../../store';
import { emptyLayer, factoryFnKeys, subLayersOf } from '../key_cache/default_cache';
import { findKey } from '../key_cache/key_config_cache';
import { macroSlotsIn } from '../key_cache/macro_slots';
import { forgetFormer, rememberFormer } from './former_layer';
import type { HeldFnLayer } from './held_fn_layer';
import type { HeldLayer } from './held_layer';
import type { KeyMapping } from './key_mapping';
import { nextUnreadPart } from './read_keys';
import { UnwritableRecord, withMacroSlot } from './unwritable';
import type { WantedLayer } from './wanted_layer';

/**
 * Writes the current key layer whole, with all its sub-layers and magnetic modes. All of it is tested before the first
 * packet. Where the write breaks off or is refused, the former layer is left to come back.
 */
export async function writeWholeLayer(
  mapping: KeyMapping,
  held: HeldLayer,
  wanted: WantedLayer,
  edits: readonly KeyEdit[],
): Promise<void> {
  // A pair of which the keyboard lacks a key.
  if (held.failure) return;
  const { profile, subLayers, modes } = held;
  const usedSlots = mapping.___getOtherCpMacroIDList(profile, false);
  const layers = fitting(mapping, wholeLayer(mapping, wanted), usedSlots);
  rememberFormer(mapping, edits, { profile, subLayers, modes, wanted: layers[0]! });
  await held.writeWhole({ subLayers: layers, modes: wanted.modes });
  if (!held.failure) forgetFormer(mapping);
}

export async function writeWholeFnLayer(
  mapping: KeyMapping,
  held: HeldFnLayer,
  wanted: KeyConfig[],
  edits: readonly KeyEdit[],
): Promise<void> {
  const usedSlots = mapping.___getOtherCpMacroIDList(held.profile, true);
  const configs = fitting(mapping, [withOwnFunctions(mapping, held, wanted)], usedSlots)[0]!;
  const { profile, fnSys } = held.part;
  rememberFormer(mapping, edits, { profile, fnSys, subLayers: [held.configs], modes: [], wanted: configs });
  await held.writeAll(configs);
  if (!held.failure) forgetFormer(mapping);
}

/**
 * What the keyboard does with Fn by itself has no name, and the pages refuse to change it: it stays. A configuration
 * brings such an action to no other key, unless the key had it when it left the factory.
 */
function withOwnFunctions({ dev }: KeyMapping, held: HeldFnLayer, wanted: readonly KeyConfig[]): KeyConfig[] {
  const isNameless = ({ type }: KeyConfig) => type === 'ConfigUnknown';
  const own = held.configs.filter(isNameless);
  const factory = factoryFnKeys(dev, held.part.fnSys);
  const others = wanted
    .filter((config) => !findKey(own, config))
    .flatMap((config) => {
      if (!isNameless(config) || deepEqual(config, findKey(factory, config))) return [config];
      return findKey(held.configs, config) ?? [];
    });
  return [...others, ...own];
}

/** By sub-layer. Beyond the first one, keys without an action there do nothing. */
function wholeLayer({ dev }: KeyMapping, { remaps, modes }: WantedLayer): KeyConfig[][] {
  const actionOn = (subLayer: number, key: KeyConfig) =>
    modes.find((mode) => isSameKey(mode, key))?.configs?.[subLayer] ?? key;
  return subLayersOf(dev).map((subLayer) =>
    subLayer === 0 ? remaps : emptyLayer(dev).map((key) => actionOn(subLayer, key)),
  );
}

/** Boards with magnetic switches have other means for the same. */
const kindsOfPlainBoards: readonly KeyConfigType[] = ['ConfigSnap', 'ConfigMT'];

/**
 * The records as this keyboard can take them. They may come from another model: where one does not fit, none is
 * written. Keys that it lacks may be disabled, as most of them are on an Fn layer.
 */
function fitting(
  mapping: KeyMapping,
  layers: readonly KeyConfig[][],
  usedSlots: readonly number[],
): KeyConfig[][] {
  const keys = emptyLayer(mapping.dev);
  const missing = layers.flat().filter((config) => config.type !== 'forbidden' && !findKey(keys, config));
  if (missing.length > 0) throw new UnwritableRecord({ message: '写入失败', detail: labelsOf(missing) });

  const taken = [...usedSlots];
  // Where a layer is still unread, its macros may stand in any slot that was not looked at.
  const areSlotsKnown = !nextUnreadPart(mapping);
  return layers.map((configs) =>
    configs
      .filter((config) => findKey(keys, config))
      .map((config) => {
        const record = withMacroSlot(config, areSlotsKnown ? config : undefined, taken);
        taken.push(...macroSlotsIn([{ configs: [record] }]));
        const isKnown = !mapping.支持磁轴设置标志 || !kindsOfPlainBoards.includes(config.type);
        if (isKnown && KeyActionCodec.configToMatrix(record)) return record;
        throw new UnwritableRecord({ message: '写入失败', detail: labelsOf([config]) });
      }),
  );
}

const mostLabels = 8;

function labelsOf(configs: readonly KeyConfig[]): string {
  const ids = new Set(configs.map((config) => keyIdOf(config) ?? String(config.original)));
  const labels = [...ids].map((id) => appStore.keyCodeToDisplayText[id] || id);
  return labels.length > mostLabels ? `${labels.slice(0, mostLabels).join(', ')}, …` : labels.join(', ');
}
