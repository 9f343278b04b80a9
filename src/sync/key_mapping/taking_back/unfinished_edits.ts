import { type KeyEdit, replacesLayer, type WJ } from '../../../store';
import { tellFailure } from '../../tell_user';
import { createUnfinished } from '../../unfinished';
import type { KeyMapping, WaitingEdits } from '../key_mapping';
import { isOfKeyLayer } from '../named_keys';
import { keepOwedChange, takeUpBegunChange } from './begun_change';
import { waitingEditsOf } from './waiting_edits';

interface Unfinished extends Pick<KeyMapping, 'begunWrites' | 'prev按键层索引'> {
  waitingEdits: WaitingEdits[];
  /** Minutes since 1970 */
  time: number;
  /** What the user has chosen and not been shown yet. */
  当前按键层: number;
  /** Fn keys have a single value, so what is wanted of them is told by what the pages show beyond what was laid there. */
  fnKeys?: Pick<KeyMapping, 'prevFn层索引' | 'prevFn系统' | 'shownFn'> &
    Pick<WJ['KB改键设置'], '当前Fn按键层' | '当前Fn系统' | '所有Fn改键信息'>;
}

const left = createUnfinished<Unfinished>('keys', ({ waitingEdits }) => waitingEdits.length > 0);

/** On short visits nobody comes to look who plays the macros in them. */
const leftSlots = createUnfinished<number[]>('macro slots', () => false);

export function keepUnfinished(mapping: KeyMapping): void {
  const { touchedSlots } = mapping.macroSlots;
  leftSlots.keep(mapping.dev.deviceType, touchedSlots.length > 0 ? touchedSlots : undefined);
  const { wj, dev, begunWrites, prev按键层索引, begun } = mapping;
  keepOwedChange(mapping);
  // A configuration is not finished: the user was told that it did not arrive, or has gone.
  const replaced = wj.waitingKeyEdits.filter(replacesLayer).map(isOfKeyLayer);
  // Nor is what waits beside it, unless it says what it sets and no configuration was on its way.
  const stands = (edit: KeyEdit) =>
    !replaced.includes(isOfKeyLayer(edit)) || (!begun?.isWhole && isOfKeyLayer(edit) && !replacesLayer(edit));
  const edits = wj.waitingKeyEdits.filter((edit) => edit.type !== '切换设备' && stands(edit));
  const waitingEdits = waitingEditsOf(mapping, edits);
  const 当前按键层 = replaced.length > 0 ? prev按键层索引 : wj.KB改键设置.当前按键层;
  const isNothing =
    waitingEdits.length === 0 &&
    begunWrites.cells.length + begunWrites.modes.length === 0 &&
    当前按键层 === prev按键层索引;
  if (isNothing) {
    left.keep(dev.deviceType, undefined);
    return;
  }
  const isOfFnLayer = edits.some((edit) => !isOfKeyLayer(edit));
  left.keep(dev.deviceType, {
    begunWrites,
    prev按键层索引,
    waitingEdits,
    time: minutesNow(),
    当前按键层,
    ...(isOfFnLayer && { fnKeys: fnKeysOf(mapping) }),
  });
}

function fnKeysOf({ wj, prevFn层索引, prevFn系统, shownFn }: KeyMapping): Unfinished['fnKeys'] {
  const { 当前Fn按键层, 当前Fn系统, 所有Fn改键信息 } = wj.KB改键设置;
  return { prevFn层索引, prevFn系统, shownFn, 当前Fn按键层, 当前Fn系统, 所有Fn改键信息 };
}

export function takeUpUnfinished(mapping: KeyMapping): void {
  const { wj, dev } = mapping;
  takeUpBegunChange(mapping);
  mapping.macroSlots.takeUp(leftSlots.of(dev.deviceType) ?? []);
  const unfinished = left.of(dev.deviceType);
  if (!unfinished) return;
  const { waitingEdits, time, 当前按键层, fnKeys, ...known } = unfinished;
  Object.assign(mapping, known);
  wj.KB改键设置.当前按键层 = 当前按键层;
  if (!waitingEdits.every(({ change }) => change.firstActions || isOfLastMinutes(time))) {
    tellFailure('写入失败', wj);
    return;
  }
  wj.waitingKeyEdits = waitingEdits.flatMap(({ edits }) => edits);
  mapping.waitingEdits = waitingEdits;
  if (!fnKeys) return;
  const { prevFn层索引, prevFn系统, shownFn, ...onPages } = fnKeys;
  Object.assign(mapping, { prevFn层索引, prevFn系统, shownFn });
  Object.assign(wj.KB改键设置, onPages);
}

/** An edit from before the keyboard had told its keys stands only as long as its user still waits for it. */
const isOfLastMinutes = (time: number): boolean => minutesNow() - time < 10;
const minutesNow = () => Math.floor(Date.now() / 60_000);
