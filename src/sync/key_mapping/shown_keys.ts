import { MagnetismModeConverter } from '../../devices';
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

export function pageKeys({ prev按键层索引: profile, wj: { KB改键设置, 磁轴 } }: KeyMapping): ShownKeys {
  const remaps = KB改键设置.所有改键信息.find((layer) => layer.profile === profile)?.configs ?? [];
  return structuredClone({ profile, remaps, travels: 磁轴.所有按键, pairs: 磁轴.snapKeys });
}

/**
 * Lays the keys of the current layer before the user. What he has changed since `before` was laid there stays as he
 * wants it.
 */
export function showKeyLayer(mapping: KeyMapping, before: ShownKeys | undefined = mapping.shown): void {
  const { wj, prev按键层索引: profile } = mapping;
  const held = heldKeys(mapping, profile);
  const isSameLayer = before?.profile === profile;
  const shown = isSameLayer ? withUserChanges(held, before, pageKeys(mapping), wj) : held;
  mapping.shown = held;

  const { remaps: configs, travels, pairs } = structuredClone(shown);
  wj.KB改键设置.所有改键信息 = [{ profile, sonProfile: 0, configs }];
  wj.磁轴.所有按键 = travels;
  wj.磁轴.snapKeys = pairs;
  wj.磁轴.mdsKeys = [];
}
