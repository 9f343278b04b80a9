import type { KeyEdit, WJ } from '../../store';
import { createUnfinished } from '../unfinished';
import { keepOwedFormer, takeUpFormer } from './former_layer';
import type { KeyMapping } from './key_mapping';

/** What the user has changed, as the pages tell it: by what differs from that which was laid before him. */
interface Wishes
  extends Pick<KeyMapping, 'prev按键层索引' | 'prevFn层索引' | 'prevFn系统' | 'shown' | 'shownFn'> {
  KB改键设置: WJ['KB改键设置'];
  磁轴: Pick<WJ['磁轴'], '所有按键' | 'snapKeys'>;
  waitingKeyEdits: KeyEdit[];
}

const left = createUnfinished<Pick<KeyMapping, 'begunWrites'> & { wishes?: Wishes }>('keys');

/** It is taken back instead of finished: the user was told that it did not arrive, or has gone. */
export const isConfigurationUnderWay = ({ waitingKeyEdits }: WJ): boolean =>
  waitingKeyEdits.some(({ type }) => type === '配置修改' || type === 'fn配置修改');

export function keepUnfinished(mapping: KeyMapping): void {
  const { begunWrites, dev } = mapping;
  keepOwedFormer(mapping);
  const wishes = wishesIn(mapping);
  const hasBegun = begunWrites.cells.length > 0 || begunWrites.modes.length > 0;
  left.keep(dev.deviceType, hasBegun || wishes ? { begunWrites, ...(wishes && { wishes }) } : undefined);
}

function wishesIn(mapping: KeyMapping): Wishes | undefined {
  const { wj, prev按键层索引, prevFn层索引, prevFn系统, shown, shownFn } = mapping;
  const { KB改键设置, 磁轴 } = wj;
  const waitingKeyEdits = wj.waitingKeyEdits.filter(({ type }) => type !== '切换设备');
  const isLayerChosen = KB改键设置.当前按键层 !== prev按键层索引;
  if ((waitingKeyEdits.length === 0 && !isLayerChosen) || isConfigurationUnderWay(wj)) return undefined;
  const { 所有按键, snapKeys } = 磁轴;
  const laid = { prev按键层索引, prevFn层索引, prevFn系统, shown, shownFn };
  return { ...laid, KB改键设置, 磁轴: { 所有按键, snapKeys }, waitingKeyEdits };
}

export function takeUpUnfinished(mapping: KeyMapping): void {
  const { wj, dev } = mapping;
  takeUpFormer(mapping);
  const { begunWrites, wishes } = left.take(dev.deviceType) ?? {};
  if (begunWrites) mapping.begunWrites = begunWrites;
  if (!wishes) return;
  const { KB改键设置, 磁轴, waitingKeyEdits, ...laid } = wishes;
  Object.assign(mapping, laid);
  Object.assign(wj, { KB改键设置, waitingKeyEdits });
  Object.assign(wj.磁轴, 磁轴);
  // As when it was chosen: until its keys are there, an edit would reach the layer before.
  if (KB改键设置.当前按键层 !== laid.prev按键层索引) wj.按键层切换事件 = 'start_开始调用';
}
