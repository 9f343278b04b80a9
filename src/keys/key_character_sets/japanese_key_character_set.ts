/*
 * Derives the Japanese cells from the default set, with single-character digits and punctuation
 * and several keys the default set lacks.
 */
import { defaultKeyCharacterSet } from './default_key_character_set';
import type { KeyCharacterSet } from './key_character_set';

/**
 * Overrides digit labels in place, for example Digit2 with '2'.
 */
const digits = [...'1234567890'].map((digit) => [`Digit${digit}`, digit]);
/**
 * NumLock is taken out so that it can return after NumpadEnter, a new cell that would otherwise
 * follow it.
 */
const { NumLock = '', ...namedKeys } = defaultKeyCharacterSet.extended;

export const japaneseKeyCharacterSet: KeyCharacterSet = {
  basic: {
    ...defaultKeyCharacterSet.basic,
    ...Object.fromEntries(digits),
    Minus: '-',
    Equal: '^',
    BracketLeft: '@',
    BracketRight: '[',
    Semicolon: ';',
    Quote: ':',
    Comma: ',',
    Period: '.',
    Slash: '/',
    Backslash: ']',
    Backquote: 'E/J',
    IntlBackslash: '\\',
    IntlRo: '\\',
    IntlYen: '¥',
  },
  extended: {
    ...namedKeys,
    PrintScreen: 'Print\nScreen',
    Insert: 'Insert',
    Delete: 'Delete',
    PageUp: 'Page\nUp',
    PageDown: 'Page\nDown',
    NumpadEnter: 'Num\nEnt',
    NumLock,
    KanaMode: 'Kana',
    Convert: '変換',
    NonConvert: '無変換',
  },
};
