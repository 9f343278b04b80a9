import type { KeyConfig } from '../../devices';
import { type KeyEdit, replacesLayer } from '../../store';
import { createUnfinished } from '../unfinished';
import type { MouseButtons } from './mouse_buttons';

interface Unfinished {
  profile: number;
  /** What the user has chosen and not been shown yet. */
  当前按键层: number;
  edits: KeyEdit[];
  told?: readonly KeyConfig[] | undefined;
}

const left = createUnfinished<Unfinished>('buttons', ({ edits }) => edits.length > 0);

/**
 * What the mouse has not taken of its buttons is finished at its next visit. The number of their profile is kept as well
 * for settings that belong to it.
 */
export function keepUnfinishedButtons(
  { wj, toldBefore }: MouseButtons,
  profile: number,
  hasSettings: boolean,
): void {
  // A configuration is not finished: the user was told that it did not arrive, or has gone.
  const edits = wj.waitingKeyEdits.filter((edit) => edit.type !== '切换设备' && !replacesLayer(edit));
  const { 当前按键层 } = wj.KB改键设置;
  const isDone = edits.length === 0 && !hasSettings && 当前按键层 === profile;
  left.keep(wj.deviceType, isDone ? undefined : { profile, 当前按键层, edits, told: toldBefore(profile) });
}

/** Lets them wait again, with the profile that the user has chosen; gives the one before. */
export function takeUpUnfinishedButtons(buttons: MouseButtons): number {
  const { wj } = buttons;
  const old = left.of(wj.deviceType);
  if (!old) return 0;
  const { profile, 当前按键层, edits, told } = old;
  wj.KB改键设置.当前按键层 = 当前按键层;
  wj.waitingKeyEdits = edits;
  if (told && edits.length > 0) buttons.waiting = { edits, told };
  return profile;
}
