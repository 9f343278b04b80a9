import { fillMacroBuffer, KeyConfigEncodingError, macroCapacity, macroSize } from '../../../devices';
import type { Macro } from '../../key_cache/macro_slots';
import type { Failure } from '../../tell_user';

/** The device has no place for a record, so to try again would not help. */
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

/** Why no slot can take the macro. */
export const misfitOf = ({ macro, repeatCount }: Macro): Failure | undefined =>
  fillMacroBuffer(macro, repeatCount)
    ? undefined
    : { message: '宏过长与当前设备不匹配', detail: `${macroSize(macro)}/${macroCapacity}` };
