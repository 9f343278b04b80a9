/*
 * Describes a Japanese board with a knob; rows that differ from the shared ones are written out,
 * and jisLabels replaces single labels.
 */
import { keyboardUiInfo } from './expand';
import { jisLabels } from './jis_labels';
import { isoHomeRow, knobFunctionRow, numberRow } from './rows';

/**
 * Widths are chosen so that ArrowUp and ArrowDown both start at x 645.
 */
export const keyboard_83_jis_knob_keymappings_ui_info = keyboardUiInfo(
  [
    `${knobFunctionRow} knob:AudioVolumeDown,AudioVolumeMute,AudioVolumeUp`,
    9,
    `${numberRow} Delete`,
    'Tab:66 KeyQ KeyW KeyE KeyR KeyT KeyY KeyU KeyI KeyO KeyP BracketLeft BracketRight IntlYen:60 PageUp',
    `${isoHomeRow} Enter:54 PageDown`,
    'ShiftLeft:86 KeyZ KeyX KeyC KeyV KeyB KeyN KeyM Comma Period Slash R_IntlBackslash ShiftRight ArrowUp',
    'ControlLeft:52 MetaLeft:52 AltLeft:51 NonConvert Space:195 Convert KanaMode Fn:80 ArrowLeft ArrowDown ArrowRight',
  ],
  jisLabels,
);
