import { getStrings } from '../../JSON';

/** The text of a key in the interface language; a text that is no key stands for itself. */
export function textOf(key: string): string {
  return getStrings()[key] || key;
}
