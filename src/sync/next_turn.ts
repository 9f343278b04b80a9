import { type KeyEdit, replacesLayer } from '../store';

/** A configuration comes alone: one that is refused takes no edit along. */
export function nextTurn(edits: readonly KeyEdit[]): readonly KeyEdit[] {
  const place = edits.findIndex(replacesLayer);
  return place < 0 ? edits : edits.slice(0, Math.max(place, 1));
}
