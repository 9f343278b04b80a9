/*
 * Lays a second set of labels over the shared French caps.
 */
import { frenchCaps, frenchTwoLineCaps } from './french_azerty';
import { breakAfterNumAndAtBlank, type LanguageLabels } from './language_labels';

/**
 * 'r_Win' has no blank to break at, so its two-line spelling needs its own entry.
 */
export const frenchW: LanguageLabels = {
  labels: {
    ...frenchCaps,
    KeyM: ',?',
    Period: ': /',
    Slash: '! §',
    PageUp: 'PgPr',
    PageDown: 'PgSv',
    IntlRo: '*µ',
    MetaRight: 'r_Win',
  },
  breakAt: breakAfterNumAndAtBlank,
  twoLine: {
    ...frenchTwoLineCaps,
    MetaRight: 'R_Win',
  },
};
