/** Ordered key ids of one layout. */
export type KeyLayoutKeyList = readonly string[];

export const allKeyCodes: KeyLayoutKeyList = [];

export function keyListForLayout(_keyLayout: string): KeyLayoutKeyList {
  throw new Error('not built yet');
}
