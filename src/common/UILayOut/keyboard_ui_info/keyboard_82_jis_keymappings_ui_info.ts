/*
 * Describes a Japanese board, whose cap labels come partly from jisLabels.
 */
import { keyboardUiInfo } from './expand';
import { jisLabels } from './jis_labels';
import { isoHomeRow, isoQRow, jisArrowShiftRow, jisNumberRow, tightFunctionRow } from './rows';

/**
 * In the bottom row only Space has a width of its own; ArrowRight ends at x 685.
 */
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
  jisLabels,
);
