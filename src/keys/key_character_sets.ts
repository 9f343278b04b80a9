import type { KeyLabelMap } from './key_labels';

/** The cells of a key picker in the order shown; a line feed parts the two lines of a label. */
export interface KeyCharacterSet {
  /** Letters, digits and punctuation. */
  basic: KeyLabelMap;
  /** Named keys. */
  extended: KeyLabelMap;
}

export function getKeyCharacterSet(_keyboardLanguage: string): KeyCharacterSet {
  throw new Error('not built yet');
}

export const keyShiftLabels: KeyLabelMap = {};
export const keyNameLabels: KeyLabelMap = {};
export const keyNameLabelsMac: KeyLabelMap = {};
