/** Cap labels by key id. A missing entry and an empty label both mean: show the id itself. */
export type KeyLabelMap = Readonly<Record<string, string>>;

/** The labels of one keyboard language: what differs from English, and how they break into two lines. */
export interface LanguageLabels {
  labels: KeyLabelMap;
  /** Ids without a label in this language. */
  without?: string[];
  /** Where a label breaks on a cap with room for two lines; without it labels stay on one. */
  breakAt?: RegExp;
  /** Two-line labels that are not the broken one-line label. */
  twoLine?: KeyLabelMap;
  withoutTwoLine?: string[];
}

export const breakAfterNum = /(?<=^Num)(?=.)/;
export const breakAfterNumAndAtBlank = /(?<=^Num)(?=.)| /;
