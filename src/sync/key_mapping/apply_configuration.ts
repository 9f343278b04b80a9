import { KeyActionCodec, type KeyConfig } from '../../devices';
import { isSameKey } from '../../keys';
import { emptyLayer, subLayersOf } from '../key_cache/default_cache';
import { macroSlotsIn } from '../key_cache/macro_slots';
import type { FailureText } from '../tell_user';
import type { HeldFnLayer } from './held_fn_layer';
import type { HeldLayer } from './held_layer';
import type { KeyMapping } from './key_mapping';
import { isMacroTooLong, withMacroSlot } from './unwritable';
import type { WantedLayer } from './wanted_layer';

/** Writes the current key layer whole, with all its sub-layers and magnetic modes. */
export async function writeWholeLayer(
  mapping: KeyMapping,
  held: HeldLayer,
  wanted: WantedLayer,
): Promise<void> {
  const usedSlots = mapping.___getOtherCpMacroIDList(held.profile, false);
  const { layers, failure } = toWrite(mapping, wholeLayer(mapping, wanted), usedSlots);
  held.failure ??= failure;
  for (const [subLayer, configs] of layers.entries()) await held.writeSubLayer(configs, subLayer);
  if (mapping.支持磁轴设置标志) await held.writeAllModes(wanted.modes);
}

export async function writeWholeFnLayer(
  mapping: KeyMapping,
  held: HeldFnLayer,
  wanted: KeyConfig[],
): Promise<void> {
  const usedSlots = mapping.___getOtherCpMacroIDList(held.profile, true);
  const { layers, failure } = toWrite(mapping, [wanted], usedSlots);
  held.failure ??= failure;
  await held.writeAll(layers[0]!);
}

/** By sub-layer. Beyond the first one, keys without an action there do nothing. */
function wholeLayer({ dev }: KeyMapping, { remaps, modes }: WantedLayer): KeyConfig[][] {
  const actionOn = (subLayer: number, key: KeyConfig) =>
    modes.find((mode) => isSameKey(mode, key))?.configs?.[subLayer] ?? key;
  return subLayersOf(dev).map((subLayer) =>
    subLayer === 0 ? remaps : emptyLayer(dev).map((key) => actionOn(subLayer, key)),
  );
}

/**
 * The records as the keyboard can take them. A configuration may come from another model: keys that this one lacks
 * are left out, and so is what does not fit into it, which the user is told.
 */
function toWrite(
  { dev }: KeyMapping,
  layers: KeyConfig[][],
  usedSlots: readonly number[],
): { layers: KeyConfig[][]; failure?: FailureText } {
  const keys = emptyLayer(dev);
  const taken = [...usedSlots];
  let failure: FailureText | undefined;

  const records = layers.map((configs) =>
    configs.flatMap((config) => {
      if (!keys.some((key) => isSameKey(key, config))) return [];
      if (isMacroTooLong(config)) {
        failure = '宏过长与当前设备不匹配';
        return [];
      }
      const record = withMacroSlot(config, undefined, taken);
      taken.push(...macroSlotsIn([{ configs: [record] }]));
      if (KeyActionCodec.configToMatrix(record)) return [record];
      failure ??= '写入失败';
      return [];
    }),
  );
  return { layers: records, failure };
}
