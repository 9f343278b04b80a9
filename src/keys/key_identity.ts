import { getKeyIndex, KeyCodeConverter } from './key_code_converter';

/**
 * Names the key that a device's record speaks of: `original` is the code of its factory action, `index` counts
 * the earlier keys with the same factory action. On mice `original` is a `MouseButton`.
 */
export interface KeyIdentity {
  original: number;
  index: number;
}

export const isSameKey = (a: KeyIdentity, b: KeyIdentity): boolean =>
  a.original === b.original && a.index === b.index;

/** Nothing for a key without a code. */
export function identify(htmlCode: string): KeyIdentity | undefined {
  const original = KeyCodeConverter.htmlCodeMapHIDCode(htmlCode);
  return original === undefined ? undefined : { original, index: getKeyIndex(htmlCode) };
}

/**
 * Nothing for a second key of a kind that has no id of its own: the id of the first one, which the conversion
 * gives for it, would put the records of the one in the place of the other's.
 */
export function keyIdOf({ original, index }: KeyIdentity): string | undefined {
  const htmlCode = KeyCodeConverter.hidCodeMapHtmlCode(original, index || undefined);
  return htmlCode !== undefined && getKeyIndex(htmlCode) === index ? htmlCode : undefined;
}
