import { KeyActionCodec, type KeyConfig, type KeyConfigType } from '../../../devices';
import { keyIdOf } from '../../../keys';
import { appStore } from '../../../store';
import { emptyLayer } from '../../key_cache/default_cache';
import { findKey } from '../../key_cache/key_config_cache';
import type { KeyMapping } from '../key_mapping';
import { type KeyLayer, subLayersOfRecords } from '../layer/key_layer';
import type { HeldLayer } from './held_layer';
import { UnwritableRecord, withMacroSlots } from './unwritable';

/** The sub-layers as the keyboard can take them: all of it is tested before the first packet. */
export function fittingSubLayers(mapping: KeyMapping, held: HeldLayer, layer: KeyLayer): KeyConfig[][] {
  const usedSlots = [
    ...mapping.macroSlots.takenFor(),
    ...mapping.___getOtherCpMacroIDList(held.profile, false),
  ];
  return fitting(mapping, subLayersOfRecords(layer), subLayersOfRecords(held.keys).flat(), usedSlots);
}

/** Boards with magnetic switches have other means for the same. */
const kindsOfPlainBoards: readonly KeyConfigType[] = ['ConfigSnap', 'ConfigMT'];

/**
 * The records may come from another model: where one does not fit, none is written. Keys that this keyboard lacks may
 * be disabled, as most of them are on an Fn layer. They take the place of the former ones.
 */
export function fitting(
  mapping: KeyMapping,
  layers: readonly KeyConfig[][],
  former: readonly KeyConfig[],
  usedSlots: readonly number[],
): KeyConfig[][] {
  const keys = emptyLayer(mapping.dev);
  const missing = layers.flat().filter((config) => config.type !== 'forbidden' && !findKey(keys, config));
  if (missing.length > 0)
    throw new UnwritableRecord({ message: '当前设备缺少所需的按键或功能', detail: labelsOf(missing) });

  const fittingLayers = layers.map((configs) => configs.filter((config) => findKey(keys, config)));
  return withMacroSlots(fittingLayers, former, usedSlots).map((configs) =>
    configs.map((record) => {
      const isKnown = !mapping.支持磁轴设置标志 || !kindsOfPlainBoards.includes(record.type);
      if (isKnown && KeyActionCodec.configToMatrix(record)) return record;
      throw new UnwritableRecord({ message: '当前设备缺少所需的按键或功能', detail: labelsOf([record]) });
    }),
  );
}

const mostLabels = 8;

function labelsOf(configs: readonly KeyConfig[]): string {
  const ids = new Set(configs.map((config) => keyIdOf(config) ?? String(config.original)));
  const labels = [...ids].map((id) => appStore.keyCodeToDisplayText[id] || id);
  return labels.length > mostLabels ? `${labels.slice(0, mostLabels).join(', ')}, …` : labels.join(', ');
}
