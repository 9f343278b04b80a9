/*
 * Relabels the default cells for Turkish Q without adding or removing any.
 */
import { defaultKeyCharacterSet } from './default_key_character_set';
import type { KeyCharacterSet } from './key_character_set';

/**
 * Each id here exists in the default set, so the order equals the English one, as the test
 * demands. Dotless 'ı' is on KeyI and dotted 'i' on Quote.
 */
export const turkishQKeyCharacterSet: KeyCharacterSet = {
  basic: {
    ...defaultKeyCharacterSet.basic,
    KeyI: 'ı',
    Digit2: "2'",
    Digit3: '3^',
    Digit4: '4+',
    Digit6: '6&',
    Digit7: '7/',
    Digit8: '8(',
    Digit9: '9)',
    Digit0: '0=',
    Minus: '?*',
    Equal: '-_',
    BracketLeft: 'Ğ',
    BracketRight: 'Ü',
    Semicolon: 'Ş',
    Quote: 'i',
    Comma: 'Ö',
    Period: 'Ç',
    Slash: '. :',
    Backslash: '|',
  },
  extended: {
    ...defaultKeyCharacterSet.extended,
    ControlLeft: 'Ctrl',
    ControlRight: 'Ctrl',
    ShiftLeft: 'Shift',
    ShiftRight: 'Shift',
    AltLeft: 'Alt',
    AltRight: 'AltGr',
    PrintScreen: 'PrtSc',
  },
};
