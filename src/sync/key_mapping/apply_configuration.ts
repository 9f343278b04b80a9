import { deepEqual } from '../../common';
import { KeyActionCodec, type KeyConfig, type KeyConfigType, type MagnetismMode } from '../../devices';
import { isSameKey, keyIdOf } from '../../keys';
import { appStore, type KeyEdit } from '../../store';
import { emptyLayer, factoryFnKeys, subLayersOf } from '../key_cache/default_cache';
import { findKey } from '../key_cache/key_config_cache';
import { macroSlotsIn } from '../key_cache/macro_slots';
import { HeldFnLayer } from './held_fn_layer';
import { HeldLayer } from './held_layer';
import type { KeyMapping } from './key_mapping';
import { nextUnreadPart } from './read_keys';
import { UnwritableRecord, withMacroSlot } from './unwritable';
import type { WantedLayer } from './wanted_layer';

/**
 * Writes the current key layer whole, with all its sub-layers and magnetic modes, or leaves it as it was: all of it
 * is tested before the first packet, and after a refusal the former layer comes back.
 */
export async function writeWholeLayer(
  mapping: KeyMapping,
  held: HeldLayer,
  wanted: WantedLayer,
  edits: readonly KeyEdit[],
): Promise<void> {
  // A pair of which the keyboard lacks a key.
  if (held.failure) return;
  const usedSlots = mapping.___getOtherCpMacroIDList(held.profile, false);
  const layers = fitting(mapping, wholeLayer(mapping, wanted), usedSlots);
  remember(mapping, edits, held.profile, held.subLayers, held.modes);

  for (const [subLayer, configs] of layers.entries()) {
    if (!held.failure) await held.writeSubLayer(configs, subLayer);
  }
  if (mapping.支持磁轴设置标志 && !held.failure) await held.writeAllModes(wanted.modes);
  if (held.failure) await putBack(mapping, held);
  mapping.former = undefined;
}

export async function writeWholeFnLayer(
  mapping: KeyMapping,
  held: HeldFnLayer,
  wanted: KeyConfig[],
  edits: readonly KeyEdit[],
): Promise<void> {
  const usedSlots = mapping.___getOtherCpMacroIDList(held.profile, true);
  const [configs] = fitting(mapping, [withOwnFunctions(mapping, held, wanted)], usedSlots);
  remember(mapping, edits, held.profile, [held.configs], []);
  await held.writeAll(configs!);
  if (held.failure) await held.writeAll(mapping.former!.subLayers[0]!);
  mapping.former = undefined;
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

/** For when the keyboard did not take a configuration in many passes. Rejects when it does not take this either. */
export async function bringBackFormerLayer(mapping: KeyMapping, edits: readonly KeyEdit[]): Promise<void> {
  const { former } = mapping;
  if (!former || !edits.includes(former.edit)) return;
  if (former.edit.type === 'fn配置修改') {
    const held = new HeldFnLayer(mapping);
    await held.writeAll(former.subLayers[0]!);
    held.keep();
  } else {
    const held = new HeldLayer(mapping, former.profile);
    await putBack(mapping, held);
    held.keep();
  }
  mapping.former = undefined;
}

/** A write that broke off is tried again, over a layer of which a part is new already. */
function remember(
  mapping: KeyMapping,
  edits: readonly KeyEdit[],
  profile: number,
  subLayers: KeyConfig[][],
  modes: MagnetismMode[],
): void {
  const edit = edits.find(({ type }) => type === '配置修改' || type === 'fn配置修改')!;
  if (mapping.former?.edit === edit) return;
  mapping.former = { edit, profile, subLayers: [...subLayers], modes };
}

async function putBack(mapping: KeyMapping, held: HeldLayer): Promise<void> {
  const { subLayers, modes } = mapping.former!;
  for (const [subLayer, configs] of subLayers.entries()) await held.writeSubLayer(configs, subLayer);
  if (mapping.支持磁轴设置标志) await held.writeAllModes(modes);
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
