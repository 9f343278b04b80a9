export type KeyboardLanguage =
  'english' | 'turkishQ' | 'french' | 'frenchQ' | 'german' | 'frenchW' | 'frenchA' | 'japanese' | 'Russian';

/** Cap labels by key id. A missing entry and an empty label both mean: show the id itself. */
export type KeyLabelMap = Readonly<Record<string, string>>;

export const defaultKeyLabels: KeyLabelMap = {};
export const defaultKeyLabelsWrapped: KeyLabelMap = {};

export function getKeyLabelMap(_keyboardLanguage = 'english', _twoLine = false): KeyLabelMap {
  throw new Error('not built yet');
}
