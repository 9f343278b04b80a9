import { deepEqual } from '../../../common';
import { type KeyConfig, type KeyConfigOf, type KeyPair, MagnetismModeConverter } from '../../../devices';
import { keyIdOf } from '../../../keys';
import { subLayersOf } from '../../key_cache/default_cache';
import { wishesIn } from '../key_edits';
import type { KeyMapping, ShownKeys } from '../key_mapping';
import { isOwnAction, type KeyLayer, modesOf } from '../layer/key_layer';
import { withWishes } from '../layer/with_wishes';
import { picturedLayer } from '../reading/layers_in_parts';

function inFormOfPages({ dev }: KeyMapping, profile: number, layer: KeyLayer): ShownKeys {
  const modes = modesOf(layer);
  const subLayers = subLayersOf(dev).map((sonProfile) => ({
    profile,
    sonProfile,
    configs: [...layer.values()].flatMap(({ actions }) => actions[sonProfile] ?? []),
  }));
  const { wj_按键磁轴设置数组: travels, wj_SnapKey数组: pairs } =
    MagnetismModeConverter.固件读取磁轴ListToWJ磁轴List(profile, subLayers, modes);
  const remaps = subLayers[0]!.configs.filter((config) => !isOwnAction(config));
  return { profile, remaps: MagnetismModeConverter.固件读取改键ToWJ改键(remaps, modes), travels, pairs };
}

/**
 * Lays the keys of the current layer before the user: what the keyboard has told, or a picture of it, with all that he
 * wishes. The pages may show something of their own meanwhile, such as the travels of a fixed mode, so they are left
 * alone where there is nothing new; after an edit they are not.
 */
export function showKeyLayer(mapping: KeyMapping, isAfterEdit = false): void {
  const { wj, prev按键层索引: profile } = mapping;
  const wishes = wishesIn(mapping, wj.waitingKeyEdits).filter((wish) => wish.profile === profile);
  const layer = withWishes(picturedLayer(mapping, profile), wishes, mapping.dev);
  const shown = inFormOfPages(mapping, profile, layer);
  wj.磁轴.isOutline = mapping.parts.isOutlined(profile);
  if (!isAfterEdit && deepEqual(mapping.shown, shown)) return;
  mapping.shown = shown;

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
