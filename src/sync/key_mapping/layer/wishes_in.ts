import type { KeyEdit, KeyWish } from '../../../store';
import { emptyLayer } from '../../key_cache/default_cache';
import type { KeyMapping } from '../key_mapping';

export const isConfiguration = ({ type }: KeyEdit): boolean => type === '配置修改';

/** What edits set of the key layer on the pages, one after the other. */
export const wishesIn = (mapping: KeyMapping, edits: readonly KeyEdit[]): KeyWish[] =>
  edits.flatMap((edit) => [...(isConfiguration(edit) ? allKeysAsMade(mapping) : []), ...(edit.wishes ?? [])]);

/** A configuration is a wish for every key: those that it does not name are what they were made to be. */
const allKeysAsMade = ({ dev, prev按键层索引: profile }: KeyMapping): KeyWish[] =>
  emptyLayer(dev).map(({ original, index }) => {
    return { profile, original, index, remap: null, advanced: null, partner: null };
  });
