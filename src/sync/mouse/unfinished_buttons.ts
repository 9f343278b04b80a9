import type { KeyConfig } from '../../devices';
import { isConfigurationOnItsWay, type KeyEdit, type WJ } from '../../store';
import { createUnfinished } from '../unfinished';
import type { MouseButtons } from './mouse_buttons';

interface Unfinished {
  profile: number;
  edits: KeyEdit[];
  pages: WJ['KB改键设置'];
  laid: readonly KeyConfig[];
  told?: readonly KeyConfig[] | undefined;
  given?: readonly KeyConfig[] | undefined;
}

const left = createUnfinished<Unfinished>('buttons', ({ edits }) => edits.length > 0);

/**
 * What the mouse has not taken of its buttons is finished at its next visit. The number of their profile is kept as well
 * for settings that belong to it.
 */
export function keepUnfinishedButtons(
  { wj, laid, toldBefore: told, given }: MouseButtons,
  profile: number,
  hasSettings: boolean,
): void {
  // It is not finished, and has taken the place of all on the pages. What waited before it was kept then.
  if (isConfigurationOnItsWay(wj)) return;
  const { KB改键设置: pages, waitingKeyEdits } = wj;
  const edits = waitingKeyEdits.filter(({ type }) => type !== '切换设备');
  const isDone = edits.length === 0 && !hasSettings && pages.当前按键层 === profile;
  left.keep(wj.deviceType, isDone ? undefined : { profile, edits, pages, laid, told, given });
}

/** Puts them back on the pages, as they were, with the profile that the user has chosen; gives the one before. */
export function takeUpUnfinishedButtons(buttons: MouseButtons): number {
  const { wj } = buttons;
  const old = left.of(wj.deviceType);
  if (!old) return 0;
  const { profile, edits, pages, laid, told, given } = old;
  if (edits.length === 0) {
    wj.KB改键设置.当前按键层 = pages.当前按键层;
    return profile;
  }
  wj.KB改键设置 = pages;
  wj.waitingKeyEdits = edits;
  buttons.laid = laid;
  buttons.given = given;
  if (told) buttons.waiting = { edits, told };
  return profile;
}
