import { macroCapacity, macroSize, playableEventsOf, type UiMacro } from '../../devices';
import { showToast } from '../../driver_link';
import { getStrings } from '../../JSON';
import { appStore } from '../../store';

/** Whether a device has room for the macro; the user is told when it has not. */
export function macroFits(macro: UiMacro): boolean {
  const size = macroSize(playableEventsOf(macro));
  if (size > macroCapacity) tellMacroTooLong(size, macroCapacity);
  return size <= macroCapacity;
}

export function tellMacroTooLong(size: number, limit: number): void {
  const message = `${getStrings().宏过长与当前设备不匹配} (${size}/${limit})`;
  showToast({ type: 'error', message, options: appStore.toastOptions });
}
