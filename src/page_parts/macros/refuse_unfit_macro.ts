import { macroCapacity, macroSize, playableEventsOf, type UiMacro } from '../../devices';
import { showToast } from '../../driver_link';
import { getStrings } from '../../JSON';
import { faultOfSteps } from '../../store';

/**
 * A key or button is given no macro for which a device has no room, or that never lets go of a key. Gives true when it
 * was refused. Its editor saves no such macro, but may have it open, and a downloaded one has not been there.
 */
export function refuseUnfitMacro(macro: UiMacro): boolean {
  const size = macroSize(playableEventsOf(macro));
  const fault = faultOfSteps(macro.event);
  if (size > macroCapacity) tellMacroTooLong(size, macroCapacity);
  else if (fault) tell(fault);
  return size > macroCapacity || fault !== undefined;
}

export const tellMacroTooLong = (size: number, limit: number): void =>
  tell(`${getStrings().宏过长与当前设备不匹配} (${size}/${limit})`);

const tell = (message: string) => showToast({ type: 'error', message });
