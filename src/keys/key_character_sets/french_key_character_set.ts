/*
 * Builds the French cells from the default letters and digits, its own punctuation and a partly
 * relabelled copy of the default named keys.
 */
import { defaultKeyCharacterSet } from './default_key_character_set';
import type { KeyCharacterSet } from './key_character_set';

/**
 * Keeps the first character of each label, so '2@' would become '2'. Default punctuation is
 * dropped, which lets the order written below decide where those cells stand.
 */
const lettersAndDigits = Object.fromEntries(
  Object.entries(defaultKeyCharacterSet.basic)
    .filter(([id]) => /^(Key|Digit)/.test(id))
    .map(([id, label]) => [id, label[0]]),
);

export const frenchKeyCharacterSet: KeyCharacterSet = {
  basic: {
    ...lettersAndDigits,
    KeyA: 'Q',
    KeyQ: 'A',
    KeyW: 'Z',
    KeyZ: 'W',
    KeyM: ',?',
    Minus: '°\n)',
    Equal: '=\n+',
    BracketLeft: '¨\n^',
    BracketRight: '$\n£',
    Backslash: '*\nµ',
    Semicolon: 'M',
    Quote: 'ù\n%',
    Backquote: '²',
    Comma: ',\n;',
    Period: '/\n:',
    Slash: '§\n!',
  },
  extended: {
    ...defaultKeyCharacterSet.extended,
    Escape: 'Échap',
    Space: 'Espace',
    PrintScreen: 'PrtSc',
    Home: 'Début',
    Insert: 'Inser',
    Delete: 'Suppr',
    PageDown: 'PgSv',
  },
};
