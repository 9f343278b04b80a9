/*
 * Describes the left half of a split board, every row written out here.
 */
import { keyboardUiInfo } from './expand';

/**
 * The knob lowers its row's keys by 6 px.
 */
export const keyboard_33_left_half_knob_keymappings_ui_info = keyboardUiInfo([
  'Escape Backquote Digit1 Digit2 Digit3 Digit4 Digit5 Digit6 @391 knob:AudioVolumeUp,AudioVolumeDown,AudioVolumeMute',
  'Tab:66 KeyQ KeyW KeyE KeyR KeyT',
  'CapsLock:72 KeyA KeyS KeyD KeyF KeyG',
  'ShiftLeft:93 KeyZ KeyX KeyC KeyV KeyB',
  'ControlLeft:52 Fn:52 AltLeft:51 KeyM Space:105',
]);
