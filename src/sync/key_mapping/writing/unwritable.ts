import {
  fillMacroBuffer,
  type KeyConfig,
  KeyConfigEncodingError,
  type KeyConfigOf,
  macroCapacity,
  macroSize,
  macroSlotCount,
} from '../../../devices';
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

const tooLong = ({ macro }: KeyConfigOf<'ConfigMacro'>): Failure => ({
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
  if (config.type !== 'ConfigMacro') return config;
  if (!fillMacroBuffer(config.macro, config.repeatCount)) throw new UnwritableRecord(tooLong(config));
  const ownSlot = own?.type === 'ConfigMacro' ? own.macroIndex : undefined;
  const isOwnFree = ownSlot !== undefined && ownSlot < macroSlotCount && !usedByOthers.includes(ownSlot);
  const macroIndex = isOwnFree ? ownSlot : lowestFreeSlot(usedByOthers);
  if (macroIndex === undefined) throw new UnwritableRecord('写入失败');
  return { ...config, macroIndex };
}
