import { asMade, type KeyEdit, type KeyWish } from '../../../store';
import { emptyLayer } from '../../key_cache/default_cache';
import type { KeyMapping } from '../key_mapping';
import { isOfKeyLayer } from '../named_keys';

export const isConfiguration = ({ type }: KeyEdit): boolean => type === '配置修改';

/** What edits set of key layers, one after the other. */
export const wishesIn = (mapping: KeyMapping, edits: readonly KeyEdit[]): KeyWish[] =>
  edits
    .filter(isOfKeyLayer)
    .flatMap((edit) => [...(isConfiguration(edit) ? allKeysAsMade(mapping) : []), ...edit.wishes]);

/** A configuration is a wish for every key: those that it does not name are what they were made to be. */
const allKeysAsMade = ({ dev, prev按键层索引: profile }: KeyMapping): KeyWish[] =>
  emptyLayer(dev).map(({ original, index }) => ({ profile, original, index, ...asMade }));
