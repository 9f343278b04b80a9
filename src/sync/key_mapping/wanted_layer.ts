import { deepEqual } from '../../common';
import type { KeyConfig, KeyConfigOf, MagnetismMode } from '../../devices';
import { isSameKey } from '../../keys';
import { emptyLayer } from '../key_cache/default_cache';
import type { HeldLayer } from './held_layer';
import type { KeyMapping } from './key_mapping';
import { pageModes, pageRemaps, partnerOf } from './page_keys';

/** The current key layer as the pages show it when an edit begins. */
export interface WantedLayer {
  /** With the first actions of advanced keys. */
  remaps: KeyConfig[];
  /** None on boards without magnetic switches. */
  modes: MagnetismMode[];
}

/**
 * Half a pair makes no sense. A key whose partner was taken away is free as well, and one cannot be bound to a key
 * that this keyboard lacks: the user is told.
 */
export const wantedLayer = (mapping: KeyMapping, held: HeldLayer): WantedLayer => ({
  remaps: withWholePairs(pageRemaps(mapping), held),
  modes: mapping.支持磁轴设置标志 ? withWholeBindings(pageModes(mapping), held) : [],
});

/** On boards without magnetic switches a pair is made of two remaps with one number. */
type HalfPair = KeyConfigOf<'ConfigSnap' | 'ConfigMDS'>;

const isHalfPair = (config: KeyConfig): config is HalfPair =>
  config.type === 'ConfigSnap' || config.type === 'ConfigMDS';

const otherHalf = (configs: readonly KeyConfig[], half: HalfPair) =>
  configs.find(
    (other) => other.type === half.type && other.number === half.number && !isSameKey(other, half),
  );

function withWholePairs(remaps: KeyConfig[], held: HeldLayer): KeyConfig[] {
  return remaps.flatMap((config): KeyConfig[] => {
    if (!isHalfPair(config)) return [config];
    const old = held.recordOf(config);
    const partner = otherHalf(remaps, config);
    if (!partner) return deepEqual(config, old) && !otherHalf(held.subLayers[0]!, config) ? [config] : [];
    if (emptyLayer(held.keyboard).some((key) => isSameKey(key, partner))) return [config];
    held.failure = '写入失败';
    return old && !isHalfPair(old) ? [old] : [];
  });
}

function withWholeBindings(modes: MagnetismMode[], held: HeldLayer): MagnetismMode[] {
  const isThere = (mode: MagnetismMode) =>
    modes.some((other) => isSameKey(other, partnerOf(mode))) && held.modeOf(partnerOf(mode));
  return modes.map((mode) => {
    if (mode.option !== 'snap' || isThere(mode)) return mode;
    held.failure = '写入失败';
    const { bindKeyOriginal: _, bindKeyIndex: __, ...travels } = mode;
    return { ...travels, option: 'normal' };
  });
}
