import type { KeyLabelMap } from '../key_labels/language_labels';

/**
 * The cells of a key picker in the order shown. A cell stands for a place on the board: on a French
 * one the cell "A" picks KeyQ. A line feed parts the two lines of a label.
 */
export interface KeyCharacterSet {
  /** Letters, digits and punctuation. */
  basic: KeyLabelMap;
  /** Named keys. */
  extended: KeyLabelMap;
}
