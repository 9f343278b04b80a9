import { keyboardUiInfo } from './expand';
import { isoHomeRow, isoQRow, jisArrowShiftRow, jisNumberRow, tightFunctionRow } from './rows';

export const keyboard_82_jis_keymappings_ui_info = keyboardUiInfo(
  [
    `${tightFunctionRow} Delete`,
    9,
    jisNumberRow,
    isoQRow,
    isoHomeRow,
    jisArrowShiftRow,
    'ControlLeft MetaLeft AltLeft NonConvert Space:178 Convert KanaMode AI Fn ArrowLeft ArrowDown ArrowRight',
  ],
  {
    Backquote: '半/全',
    Digit2: '2"',
    Digit6: '6&',
    Digit7: "7'",
    Digit8: '8(',
    Digit9: '9)',
    Digit0: '0',
    Minus: '-=',
    Equal: '^~',
    IntlYen: '¥|',
    Backspace: 'Back',
    BracketLeft: '@`',
    BracketRight: '[{',
    Semicolon: ';+',
    Quote: ':*',
    IntlRo: ']}',
    R_IntlBackslash: '\\_',
    NonConvert: '無変換',
    Convert: '変換',
    KanaMode: 'かな',
  },
);
