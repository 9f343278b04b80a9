import type { KeyConfig } from '../../devices';
import { type KeyEdit, replacesLayer } from '../../store';
import { withoutKey } from '../key_cache/key_config_cache';

/** The buttons of a profile as they are when the user has what he wishes. */
export function withEdits(configs: readonly KeyConfig[], edits: readonly KeyEdit[]): KeyConfig[] {
  let wanted = [...configs];
  for (const edit of edits) {
    // It speaks of all buttons: those that it does not name do what they were made to.
    if (replacesLayer(edit)) wanted = [];
    for (const wish of edit.wishes) wanted = [...withoutKey(wanted, wish), wish.remap ?? []].flat();
  }
  return structuredClone(wanted);
}
