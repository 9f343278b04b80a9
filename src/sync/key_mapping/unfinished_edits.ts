import type { WJ } from '../../store';
import { createUnfinished } from '../unfinished';
import type { KeyMapping } from './key_mapping';

const left = createUnfinished<KeyMapping>();

/** The user was told that it did not arrive, and may have another one applied by now. */
export const isConfigurationUnderWay = ({ waitingKeyEdits }: WJ): boolean =>
  waitingKeyEdits.some(({ type }) => type === '配置修改' || type === 'fn配置修改');

/** The keyboard is gone. What it has not taken whole is finished when it comes back. */
export function keepUnfinished(mapping: KeyMapping): void {
  left.keep(mapping.dev.deviceType, mapping);
}

export function takeUpUnfinished(mapping: KeyMapping): void {
  const old = left.take(mapping.dev.deviceType);
  if (!old) return;
  mapping.begunWrites = old.begunWrites;
  const edits = old.wj.waitingKeyEdits.filter(({ type }) => type !== '切换设备');
  const isLayerChosen = old.wj.KB改键设置.当前按键层 !== old.prev按键层索引;
  if ((edits.length === 0 && !isLayerChosen) || isConfigurationUnderWay(old.wj)) return;

  const { prev按键层索引, prevFn层索引, prevFn系统, shown, shownFn } = old;
  Object.assign(mapping, { prev按键层索引, prevFn层索引, prevFn系统, shown, shownFn });
  const { wj } = mapping;
  wj.KB改键设置 = old.wj.KB改键设置;
  wj.磁轴.所有按键 = old.wj.磁轴.所有按键;
  wj.磁轴.snapKeys = old.wj.磁轴.snapKeys;
  wj.waitingKeyEdits = edits;
}
