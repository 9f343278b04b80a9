/*
 * Derives the German cells from the default set by relabelling keys, adding one Meta key and
 * moving the keypad operators. Cell order is the insertion order of the object, so spreads and
 * removals matter as much as the labels.
 */
import { defaultKeyCharacterSet } from './default_key_character_set';
import type { KeyCharacterSet } from './key_character_set';

/**
 * Pairs such as ['Numpad7', '7'], which replace the default keypad labels without moving their
 * cells.
 */
const numpadDigits = [...'0123456789'].map((digit) => [`Numpad${digit}`, digit]);

// The keypad operators stand in another order here, so they are taken out and put back below.
const { NumpadDivide, NumpadDecimal, NumpadMultiply, NumpadAdd, NumpadSubtract, NumLock, ...namedKeys } =
  defaultKeyCharacterSet.extended;

/**
 * Assigning to an id that is already present keeps its old place. MetaRight is therefore inserted
 * while the entries are rebuilt, directly after MetaLeft; added at the end, it would come last.
 */
export const germanKeyCharacterSet: KeyCharacterSet = {
  basic: {
    ...defaultKeyCharacterSet.basic,
    KeyY: 'Z',
    KeyZ: 'Y',
    Digit2: '2"',
    Digit3: '3§',
    Digit6: '6&',
    Digit7: '7/',
    Digit8: '8(',
    Digit9: '9)',
    Digit0: '0=',
    Minus: 'ß?',
    Equal: '´`',
    BracketLeft: 'Ü',
    BracketRight: '+*',
    Semicolon: 'Ö',
    Quote: 'Ä',
    Comma: ',;',
    Period: '.:',
    Slash: '-_',
    Backslash: "#'",
    Backquote: '^°',
  },
  extended: {
    ...Object.fromEntries(
      Object.entries(namedKeys).flatMap(([id, label]) =>
        id === 'MetaLeft'
          ? [
              [id, label],
              ['MetaRight', 'Meta'],
            ]
          : [[id, label]],
      ),
    ),
    CapsLock: 'Caps',
    Backspace: '←',
    Enter: '↵',
    Space: '␣',
    ControlLeft: 'L-Strg',
    ControlRight: 'R-Strg',
    AltLeft: 'Alt',
    AltRight: 'AltGr',
    ContextMenu: 'Menü',
    PrintScreen: 'Druck',
    ScrollLock: 'Rollen',
    Home: 'Pos1',
    Insert: 'Einfg',
    End: 'Ende',
    Delete: 'Entf',
    PageUp: 'Bild↑',
    PageDown: 'Bild↓',
    ...Object.fromEntries(numpadDigits),
    NumpadDivide: '/',
    NumpadMultiply: '*',
    NumpadSubtract: '-',
    NumpadAdd: '+',
    NumpadDecimal: ',',
    NumLock: 'Num',
  },
};
