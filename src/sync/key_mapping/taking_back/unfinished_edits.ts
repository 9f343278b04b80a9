import { type KeyEdit, replacesLayer } from '../../../store';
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
}

const left = createUnfinished<Unfinished>('keys', ({ waitingEdits }) => waitingEdits.length > 0);

/** On short visits nobody comes to look who plays the macros in them. */
const leftSlots = createUnfinished<number[]>('macro slots', () => false);

export function keepUnfinished(mapping: KeyMapping): void {
  const { touchedSlots } = mapping.macroSlots;
  leftSlots.keep(mapping.dev.deviceType, touchedSlots.length > 0 ? touchedSlots : undefined);
  const { wj, dev, begunWrites, prev按键层索引, begun } = mapping;
  keepOwedChange(mapping);
  // A configuration is not finished: the user was told that it did not arrive, or has gone. What he has set on top of one
  // that had begun goes with it.
  const isGone = (edit: KeyEdit) =>
    replacesLayer(edit) || (begun?.isWhole && isOfKeyLayer(edit) === !begun.fnSys);
  const edits = wj.waitingKeyEdits.filter((edit) => edit.type !== '切换设备' && !isGone(edit));
  const waitingEdits = waitingEditsOf(mapping, edits);
  const 当前按键层 = wj.waitingKeyEdits.some(replacesLayer) ? prev按键层索引 : wj.KB改键设置.当前按键层;
  const isNothing =
    waitingEdits.length === 0 &&
    begunWrites.cells.length + begunWrites.modes.length === 0 &&
    当前按键层 === prev按键层索引;
  if (isNothing) {
    left.keep(dev.deviceType, undefined);
    return;
  }
  left.keep(dev.deviceType, { begunWrites, prev按键层索引, waitingEdits, time: minutesNow(), 当前按键层 });
}

export function takeUpUnfinished(mapping: KeyMapping): void {
  const { wj, dev } = mapping;
  takeUpBegunChange(mapping);
  mapping.macroSlots.takeUp(leftSlots.of(dev.deviceType) ?? []);
  const unfinished = left.of(dev.deviceType);
  if (!unfinished) return;
  const { waitingEdits, time, 当前按键层, ...known } = unfinished;
  Object.assign(mapping, known);
  wj.KB改键设置.当前按键层 = 当前按键层;
  if (!waitingEdits.every(({ change }) => change.firstActions || isOfLastMinutes(time))) {
    tellFailure('写入失败', wj);
    return;
  }
  wj.waitingKeyEdits = waitingEdits.flatMap(({ edits }) => edits);
  mapping.waitingEdits = waitingEdits;
}

/** An edit from before the keyboard had told its keys stands only as long as its user still waits for it. */
const isOfLastMinutes = (time: number): boolean => minutesNow() - time < 10;
const minutesNow = () => Math.floor(Date.now() / 60_000);
