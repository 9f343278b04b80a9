import type { KeyboardDevice } from '../../devices';
import { asMade, isOfFnLayer, type KeyEdit, type KeyWish, replacesLayer } from '../../store';
import { emptyLayer } from '../key_cache/default_cache';

export const isOfKeyLayer = (edit: KeyEdit): boolean => edit.type !== '切换设备' && !isOfFnLayer(edit);

/**
 * What edits set of this key layer, one after the other. A configuration is a wish for every key, also for those that it
 * does not name.
 */
export const wishesIn = (
  { dev, prev按键层索引: profile }: { dev: KeyboardDevice; prev按键层索引: number },
  edits: readonly KeyEdit[],
): KeyWish[] =>
  edits.filter(isOfKeyLayer).flatMap((edit) => {
    const others = replacesLayer(edit) ? emptyLayer(dev) : [];
    return [
      ...others.map(({ original, index }) => ({ profile, original, index, ...asMade })),
      ...edit.wishes,
    ];
  });
