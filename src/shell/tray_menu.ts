/*
 * Builds the items of the tray menu from three labels and three callbacks, in a fixed order with
 * an undefined entry before the exit.
 */
import type { TrayItem } from './host';

export type TrayLabels = [show: string, hide: string, exit: string];

/** Until the page tells those of the user's language. */
export const firstLabels: TrayLabels = ['显示', '隐藏', '退出'];

export function trayMenu(
  [show, hide, exit]: TrayLabels,
  choose: { show(): void; hide(): void; exit(): void },
): (TrayItem | undefined)[] {
  return [
    { label: show, choose: choose.show },
    { label: hide, choose: choose.hide },
    undefined,
    { label: exit, choose: choose.exit },
  ];
}
