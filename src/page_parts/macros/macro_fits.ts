import { macroCapacity, macroSize, playableEventsOf, type UiMacro } from '../../devices';
import { showToast } from '../../driver_link';
import { getStrings } from '../../JSON';
import { faultOfSteps } from '../../store';

/**
 * Whether a key or button can be given the macro: a device has room for it, and it lets go of every key. The user is
 * told when it is not so. Its editor saves no other, but may have it open, and a downloaded one has not been there.
 */
export function macroFits(macro: UiMacro): boolean {
  const size = macroSize(playableEventsOf(macro));
  const fault = faultOfSteps(macro.event);
  if (size > macroCapacity) tellMacroTooLong(size, macroCapacity);
  else if (fault) tell(fault);
  return size <= macroCapacity && !fault;
}

export const tellMacroTooLong = (size: number, limit: number): void =>
  tell(`${getStrings().宏过长与当前设备不匹配} (${size}/${limit})`);

const tell = (message: string) => showToast({ type: 'error', message });
