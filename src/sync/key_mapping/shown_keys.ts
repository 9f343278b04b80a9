import { deepEqual } from '../../common';
import { type KeyConfig, type KeyConfigOf, type KeyPair, MagnetismModeConverter } from '../../devices';
import { keyIdOf } from '../../keys';
import type { KeyMapping } from './key_mapping';
import { cachedModes, subLayerRecord } from './read_keys';
import { type ShownKeys, withUserChanges } from './user_changes';

/** As the keyboard holds them, or as long as it has not told them, as the cache pictures them. */
function heldKeys(mapping: KeyMapping, profile: number): ShownKeys {
  const { configs } = mapping.本地存储的按键信息;
  const modes = cachedModes(mapping, profile);
  const { wj_按键磁轴设置数组: travels, wj_SnapKey数组: pairs } =
    MagnetismModeConverter.固件读取磁轴ListToWJ磁轴List(profile, configs, modes);
  const remaps = subLayerRecord(mapping, profile, 0)?.configs ?? [];
  return { profile, remaps: MagnetismModeConverter.固件读取改键ToWJ改键(remaps, modes), travels, pairs };
}

export function pageKeys(mapping: KeyMapping): ShownKeys {
  const { prev按键层索引: profile, wj } = mapping;
  const { KB改键设置, 磁轴 } = wj;
  const remaps = KB改键设置.所有改键信息.find((layer) => layer.profile === profile)?.configs ?? [];
  return structuredClone({
    profile,
    remaps,
    travels: 磁轴.所有按键,
    pairs: mapping.支持磁轴设置标志 ? 磁轴.snapKeys : [],
  });
}

/**
 * Lays the keys of the current layer before the user. What he has changed since `before` was laid there stays as he
 * wants it.
 */
export function showKeyLayer(mapping: KeyMapping, before: ShownKeys | undefined = mapping.shown): void {
  const { wj, prev按键层索引: profile } = mapping;
  const held = heldKeys(mapping, profile);
  // The pages may show something of their own meanwhile, such as the travels of a fixed mode.
  if (before === mapping.shown && deepEqual(before, held)) return;
  const isSameLayer = before?.profile === profile;
  const shown = isSameLayer ? withUserChanges(held, before, pageKeys(mapping), wj) : held;
  mapping.shown = held;

  const { remaps: configs, travels, pairs } = structuredClone(shown);
  wj.KB改键设置.所有改键信息 = [{ profile, sonProfile: 0, configs }];
  wj.磁轴.所有按键 = travels;
  wj.磁轴.snapKeys = mapping.支持磁轴设置标志 ? pairs : pairsOf(configs, 'ConfigSnap');
  wj.磁轴.mdsKeys = pairsOf(configs, 'ConfigMDS');
}

type HalfPair = KeyConfigOf<'ConfigSnap' | 'ConfigMDS'>;

/** Boards without magnetic switches keep a pair as two remaps with one number. */
function pairsOf(configs: readonly KeyConfig[], type: HalfPair['type']): KeyPair[] {
  const halves = configs.filter((config): config is HalfPair => config.type === type);
  return halves.flatMap((half, place) => {
    const partner = halves.slice(place + 1).find(({ number }) => number === half.number);
    const key1 = keyIdOf(half);
    const key2 = partner && keyIdOf(partner);
    return key1 && key2 ? [{ key1, key2 }] : [];
  });
}
