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

export const loneHalves = (configs: readonly KeyConfig[]): KeyConfig[] =>
  configs.filter((config) => isHalfPair(config) && !otherHalf(configs, config));

/** A key whose partner was taken away is free as well. The pages say so before the keyboard is told a part of it. */
export function freeLonePartners({ wj, prev按键层索引 }: KeyMapping, held: HeldLayer): void {
  const layer = wj.KB改键设置.所有改键信息.find(({ profile }) => profile === prev按键层索引);
  const isAlone = (half: HalfPair) =>
    deepEqual(half, held.recordOf(half)) && !otherHalf(held.subLayers[0]!, half);
  const stays = (config: KeyConfig) =>
    !isHalfPair(config) || otherHalf(layer!.configs, config) || isAlone(config);
  if (layer) layer.configs = layer.configs.filter(stays);
}

/** One cannot be bound to a key that this keyboard lacks: the user is told. */
function withWholePairs(remaps: KeyConfig[], held: HeldLayer): KeyConfig[] {
  return remaps.flatMap((config): KeyConfig[] => {
    const partner = isHalfPair(config) && otherHalf(remaps, config);
    if (!partner || emptyLayer(held.keyboard).some((key) => isSameKey(key, partner))) return [config];
    held.failure = '写入失败';
    const old = held.recordOf(config);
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
