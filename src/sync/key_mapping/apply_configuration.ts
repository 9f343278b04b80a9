import { KeyActionCodec, type KeyConfig } from '../../devices';
import { isSameKey } from '../../keys';
import { emptyLayer, subLayersOf } from '../key_cache/default_cache';
import { macroSlotsIn } from '../key_cache/macro_slots';
import { type FailureText, tellFailure } from '../tell_user';
import { editKeyLayer } from './edit_key_layer';
import type { KeyMapping } from './key_mapping';
import { showFnLayer } from './load_layers';
import { isMacroTooLong, reasonToGiveUp, withMacroSlot } from './unwritable';
import type { WantedLayer } from './wanted_layer';

/** Writes the current key layer whole, with all its sub-layers and magnetic modes. */
export function applyConfiguration(mapping: KeyMapping): Promise<void> {
  return editKeyLayer(mapping, 'all', async (held, wanted) => {
    const usedSlots = mapping.___getOtherCpMacroIDList(held.profile, false);
    const { layers, failure } = toWrite(mapping, wholeLayer(mapping, wanted), usedSlots);
    held.failure ??= failure;
    for (const [subLayer, configs] of layers.entries()) await held.writeSubLayer(configs, subLayer);
    if (mapping.支持磁轴设置标志) await held.writeAllModes(wanted.modes);
  });
}

export async function applyFnConfiguration(mapping: KeyMapping): Promise<void> {
  const { 当前Fn按键层: profile, 当前Fn系统: fnSys, 所有Fn改键信息 } = mapping.wj.KB改键设置;
  const shown = 所有Fn改键信息.find((layer) => layer.profile === profile && layer.sonProfile === 0);
  let failure: FailureText | undefined;
  try {
    const usedSlots = mapping.___getOtherCpMacroIDList(profile, true);
    const written = toWrite(mapping, [structuredClone(shown?.configs ?? [])], usedSlots);
    failure = written.failure;
    const [configs] = written.layers;
    mapping.doubtFnLayer(profile, fnSys);
    if (await mapping.dev.setFnKeyConfig(configs!, profile, fnSys)) {
      mapping.___存储按键信息([], [], [{ isFn: true, profile, sonProfile: 0, fnSys, configs: configs! }]);
    } else failure = '写入失败';
  } catch (fault) {
    failure = reasonToGiveUp(fault);
    if (!failure) throw fault;
  }
  if (failure) tellFailure(failure);
  if (mapping.takenEdit === mapping.wj.按键修改动作) showFnLayer(mapping, profile);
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
