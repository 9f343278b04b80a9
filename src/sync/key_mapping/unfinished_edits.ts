import type { KeyEdit, WJ } from '../../store';
import { isMixOf } from '../key_cache/mix_of_layers';
import { createUnfinished } from '../unfinished';
import { keepOwedFormer, takeUpFormer } from './former_layer';
import type { KeyMapping, KeyPart } from './key_mapping';
import { pageRemaps } from './page_keys';
import { subLayerRecord } from './read_keys';

/** What the user has changed, as the pages tell it: by what differs from that which was laid before him. */
interface Wishes
  extends Pick<KeyMapping, 'prev按键层索引' | 'prevFn层索引' | 'prevFn系统' | 'shown' | 'shownFn'> {
  KB改键设置: WJ['KB改键设置'];
  磁轴: Pick<WJ['磁轴'], '所有按键' | 'snapKeys'>;
  waitingKeyEdits: KeyEdit[];
  /** Nothing when no visit has told it. */
  cutOff?: KeyMapping['cutOff'];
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
  const part: KeyPart = { of: 'keys', profile: prev按键层索引, sonProfile: 0 };
  const before =
    mapping.isKnown(part) || mapping.isOwed(part)
      ? subLayerRecord(mapping, prev按键层索引, 0)?.configs
      : undefined;
  const cutOff = before ? { before, wanted: pageRemaps(mapping) } : mapping.cutOff;
  const pages = { KB改键设置, 磁轴: { 所有按键, snapKeys }, waitingKeyEdits };
  return { ...laid, ...pages, ...(cutOff && { cutOff }) };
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

/** The user was changing another keyboard of the model, which stood in this one's place. To be asked once it was read. */
export function isOfAnotherKeyboard(mapping: KeyMapping): boolean {
  const { cutOff, prev按键层索引 } = mapping;
  mapping.cutOff = undefined;
  const told = subLayerRecord(mapping, prev按键层索引, 0)?.configs ?? [];
  return cutOff !== undefined && !isMixOf(told, cutOff.before, cutOff.wanted);
}
