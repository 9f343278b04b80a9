/*
 * Describes a Japanese board with two further columns from x 707, three in the top row; jisLabels
 * replaces single labels.
 */
import { keyboardUiInfo } from './expand';
import { jisLabels } from './jis_labels';
import { functionRow, isoHomeRow, numberRow } from './rows';

/**
 * The arrows begin at 661, left of those columns, so that ArrowDown lands at 707, below ArrowUp.
 */
export const keyboard_91_jis_keymappings_ui_info = keyboardUiInfo(
  [
    `${functionRow} @707 PrintScreen ScrollLock Pause`,
    9,
    `${numberRow} @707 Insert Home`,
    'Tab:66 KeyQ KeyW KeyE KeyR KeyT KeyY KeyU KeyI KeyO KeyP BracketLeft BracketRight IntlYen:60 @707 Delete End',
    `${isoHomeRow} Enter:54 @707 PageUp PageDown`,
    'ShiftLeft:86 KeyZ KeyX KeyC KeyV KeyB KeyN KeyM Comma Period Slash R_IntlBackslash ShiftRight:86 @707 ArrowUp',
    'ControlLeft:52 MetaLeft:52 AltLeft:51 NonConvert Space:166 Convert KanaMode AltRight Fn ControlRight:56 @661 ArrowLeft ArrowDown ArrowRight',
  ],
  jisLabels,
);
