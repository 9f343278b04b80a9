import type { KeyEdit, KeyWish, WJ } from '../../../store';
import { createUnfinished } from '../../unfinished';
import type { BegunChange, KeyMapping } from '../key_mapping';
import { keepOwedChange, takeUpBegunChange } from './begun_change';

interface Unfinished extends Pick<KeyMapping, 'begunWrites' | 'openWishes' | 'prev按键层索引'> {
  edits: KeyEdit[];
  keyWishes: KeyWish[];
  begun?: BegunChange;
  /** What the user has chosen and not been shown yet. */
  当前按键层: number;
  /** Fn keys have a single value, so what is wanted of them is told by what the pages show beyond what was laid there. */
  fnKeys?: Pick<KeyMapping, 'prevFn层索引' | 'prevFn系统' | 'shownFn'> &
    Pick<WJ['KB改键设置'], '当前Fn按键层' | '当前Fn系统' | '所有Fn改键信息'>;
}

const left = createUnfinished<Unfinished>('keys');

/** It is taken back instead of finished: the user was told that it did not arrive, or has gone. */
export const isConfigurationUnderWay = ({ waitingKeyEdits }: WJ): boolean =>
  waitingKeyEdits.some(({ type }) => type === '配置修改' || type === 'fn配置修改');

export function keepUnfinished(mapping: KeyMapping): void {
  const { wj, dev, begunWrites, openWishes, prev按键层索引, begun } = mapping;
  keepOwedChange(mapping);
  const isTakenBack = isConfigurationUnderWay(wj);
  const edits = isTakenBack ? [] : wj.waitingKeyEdits.filter(({ type }) => type !== '切换设备');
  const keyWishes = isTakenBack ? [] : wj.keyWishes;
  const { 当前按键层 } = wj.KB改键设置;
  const isNothing =
    edits.length + keyWishes.length + openWishes.length === 0 &&
    begunWrites.cells.length + begunWrites.modes.length === 0 &&
    (当前按键层 === prev按键层索引 || isTakenBack);
  if (isNothing) {
    left.keep(dev.deviceType, undefined);
    return;
  }
  const isOfFnLayer = edits.some(({ type }) => type === 'fn键' || type === '恢复fn键');
  const isUnderWay = begun?.edits?.some((edit) => edits.includes(edit));
  left.keep(dev.deviceType, {
    begunWrites,
    openWishes,
    prev按键层索引,
    edits,
    keyWishes,
    当前按键层: isTakenBack ? prev按键层索引 : 当前按键层,
    ...(isUnderWay && { begun: { ...begun, edits: undefined } as BegunChange }),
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
  const unfinished = left.take(dev.deviceType);
  if (!unfinished) return;
  const { edits, keyWishes, begun, 当前按键层, fnKeys, ...known } = unfinished;
  Object.assign(mapping, known);
  Object.assign(wj, { waitingKeyEdits: edits, keyWishes });
  if (begun) mapping.begun = { ...begun, edits, isOfEarlierVisit: true };
  wj.KB改键设置.当前按键层 = 当前按键层;
  if (!fnKeys) return;
  const { prevFn层索引, prevFn系统, shownFn, ...onPages } = fnKeys;
  Object.assign(mapping, { prevFn层索引, prevFn系统, shownFn });
  Object.assign(wj.KB改键设置, onPages);
}
