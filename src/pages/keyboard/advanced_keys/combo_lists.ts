import { KeyCodeConverter } from '../../../keys';
import { appStore } from '../../../store';

const mostKeys = 3;

/** Boards without magnetic switches keep a single key for each half of an advanced key. */
export const comboLimit = () =>
  appStore.getCurrentDevice().deviceType.other?.noMagneticSwitch ? 1 : mostKeys;

/** A keyboard keeps the keys of a combination as one byte each. */
function fitsCombination(key: string): boolean {
  const code = KeyCodeConverter.htmlCodeMapHIDCode(key);
  return code !== undefined && code >= 1 && code <= 255;
}

/** In place; in a full list the new key takes the place of the last one. */
export function typeInto(list: string[], key: string, limit = mostKeys): void {
  if (list.includes(key) || !fitsCombination(key)) return;
  if (list.length >= limit) list.length = limit - 1;
  list.push(key);
}

/** One of the editors holds a list that takes no further key. */
export function isAnyListFull(): boolean {
  const { 改键_组合键列表_全局, state_高级键_动态键程, state_高级键_切换开关, state_高级键_按住单击 } =
    appStore;
  const isFull = (list: readonly string[] | null | undefined, limit = mostKeys) =>
    (list?.length ?? 0) >= limit;
  return (
    isFull(改键_组合键列表_全局) ||
    isFull(appStore.comboKeysAtRow(state_高级键_动态键程.currentRow)) ||
    isFull(state_高级键_切换开关.组合键) ||
    isFull(state_高级键_按住单击.按住组合键, comboLimit()) ||
    isFull(state_高级键_按住单击.单击组合键, comboLimit())
  );
}
