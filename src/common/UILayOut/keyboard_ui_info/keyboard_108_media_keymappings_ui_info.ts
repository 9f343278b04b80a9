/*
 * Describes a board in three blocks: main keys, a middle block from x 707 and the number pad from
 * x 861.
 */
import { keyboardUiInfo } from './expand';
import {
  functionRow,
  homeRow,
  numberRow,
  numLockRow,
  numpad0Row,
  numpad1Row,
  numpad4Row,
  numpad7Row,
  qRow,
  shiftRow,
  wideSpaceRow,
} from './rows';

/**
 * ArrowUp starts at 753, one 46 px step after 707, so it stands right above ArrowDown.
 */
export const keyboard_108_media_keymappings_ui_info = keyboardUiInfo([
  `${functionRow} @707 PrintScreen ScrollLock Pause @861 LaunchCalculator AudioVolumeDown AudioVolumeUp AudioVolumeMute`,
  9,
  `${numberRow} @707 Insert Home PageUp @861 ${numLockRow}`,
  `${qRow} @707 Delete End PageDown @861 ${numpad7Row}`,
  `${homeRow} @861 ${numpad4Row}`,
  `${shiftRow} @753 ArrowUp @861 ${numpad1Row}`,
  `${wideSpaceRow} @707 ArrowLeft ArrowDown ArrowRight @861 ${numpad0Row}`,
]);
