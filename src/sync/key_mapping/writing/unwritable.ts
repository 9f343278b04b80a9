import { deepEqual } from '../../../common';
import {
  fillMacroBuffer,
  type KeyConfig,
  KeyConfigEncodingError,
  type KeyConfigOf,
  macroCapacity,
  macroSize,
  macroSlotCount,
} from '../../../devices';
import { valuesOfAction } from '../../key_cache/is_same_function';
import { lowestFreeSlot } from '../../key_cache/macro_slots';
import type { Failure } from '../../tell_user';

/** The keyboard has no place for a record, so to try again would not help. */
export class UnwritableRecord extends Error {
  constructor(readonly reason: Failure) {
    super(typeof reason === 'string' ? reason : `${reason.message}: ${reason.detail}`);
  }
}

/** Why a record is given up at once; nothing for a fault that may pass. */
export function reasonToGiveUp(fault: unknown): Failure | undefined {
  if (fault instanceof UnwritableRecord) return fault.reason;
  return fault instanceof KeyConfigEncodingError ? '写入失败' : undefined;
}

type Macro = KeyConfigOf<'ConfigMacro'>;
const isMacro = (config: KeyConfig): config is Macro => config.type === 'ConfigMacro';

const tooLong = ({ macro }: Macro): Failure => ({
  message: '宏过长与当前设备不匹配',
  detail: `${macroSize(macro)}/${macroCapacity}`,
});

/**
 * A macro goes into a slot of the keyboard. A key keeps the one that it has, unless another key plays the same
 * macro. Every other record passes through.
 */
export function withMacroSlot(
  config: KeyConfig,
  own: KeyConfig | undefined,
  usedByOthers: readonly number[],
): KeyConfig {
  if (!isMacro(config)) return config;
  const ownSlot = own && isMacro(own) ? own.macroIndex : undefined;
  const isOwnFree = ownSlot !== undefined && ownSlot < macroSlotCount && !usedByOthers.includes(ownSlot);
  return inSlot(config, isOwnFree ? ownSlot : lowestFreeSlot(usedByOthers));
}

function inSlot(config: Macro, macroIndex: number | undefined): Macro {
  if (!fillMacroBuffer(config.macro, config.repeatCount)) throw new UnwritableRecord(tooLong(config));
  if (macroIndex === undefined) throw new UnwritableRecord('写入失败');
  return { ...config, macroIndex };
}

/**
 * Gives slots to the macros of layers that replace others. Until all has arrived, keys may play what stands in their former slots, or
 * get it back: so a macro that is there already stays, and another one takes its place when no other slot is left.
 */
export function withMacroSlots(
  layers: readonly KeyConfig[][],
  former: readonly KeyConfig[],
  usedByOthers: readonly number[],
): KeyConfig[][] {
  const replaced = new Map<number, unknown>();
  for (const macro of former.filter(isMacro)) {
    const { macroIndex: slot = macroSlotCount } = macro;
    if (slot < macroSlotCount && !usedByOthers.includes(slot))
      replaced.set(slot, valuesOfAction(macro).plays);
  }
  const taken = [...usedByOthers, ...replaced.keys()];
  const kept = new Map<KeyConfig, number>();
  for (const macro of layers.flat().filter(isMacro)) {
    const { plays } = valuesOfAction(macro);
    const same = [...replaced].find(([, former]) => deepEqual(former, plays));
    if (!same) continue;
    kept.set(macro, same[0]);
    replaced.delete(same[0]);
  }
  const nextSlot = () => {
    const slot = lowestFreeSlot(taken) ?? [...replaced.keys()][0];
    if (slot !== undefined) taken.push(slot);
    replaced.delete(slot!);
    return slot;
  };
  return layers.map((configs) =>
    configs.map((config) => (isMacro(config) ? inSlot(config, kept.get(config) ?? nextSlot()) : config)),
  );
}
