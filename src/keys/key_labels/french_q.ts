/*
 * Lays its own labels over the shared French caps and reuses their two-line labels.
 */
import { frenchCaps, frenchTwoLineCaps } from './french_azerty';
import { breakAfterNumAndAtBlank, type LanguageLabels } from './language_labels';

/**
 * On two lines the first blank becomes the break, so 'Ctrl G' turns into 'Ctrl\nG' unless the
 * shared two-line labels replace it.
 */
export const frenchQ: LanguageLabels = {
  labels: {
    ...frenchCaps,
    KeyM: ',',
    Period: ': .',
    Slash: '! /',
    PageUp: 'Précéd',
    PageDown: 'Suivant',
    ControlLeft: 'Ctrl G',
    ShiftLeft: 'Maj G',
    AltLeft: 'Alt G',
    ControlRight: 'Ctrl D',
    ShiftRight: 'Maj D',
    AltRight: 'Alt D',
  },
  breakAt: breakAfterNumAndAtBlank,
  twoLine: frenchTwoLineCaps,
};
