import type { KeyboardDevice } from '../../devices';
import { asMade, type KeyEdit, type KeyEditType, type KeyWish } from '../../store';
import { emptyLayer } from '../key_cache/default_cache';

const otherEdits: readonly KeyEditType[] = ['切换设备', 'fn键', '恢复fn键', 'fn配置修改'];

export const isOfKeyLayer = ({ type }: KeyEdit): boolean => !otherEdits.includes(type);
export const isConfiguration = ({ type }: KeyEdit): boolean => type === '配置修改';

/** What edits set of this key layer, one after the other. A configuration is a wish for every key, also for those that it does not name. */
export const wishesIn = (
  { dev, prev按键层索引: profile }: { dev: KeyboardDevice; prev按键层索引: number },
  edits: readonly KeyEdit[],
): KeyWish[] =>
  edits.filter(isOfKeyLayer).flatMap((edit) => {
    const others = isConfiguration(edit) ? emptyLayer(dev) : [];
    return [
      ...others.map(({ original, index }) => ({ profile, original, index, ...asMade })),
      ...edit.wishes,
    ];
  });
