/*
 * Describes the left half of a split board with a block of nine further keys, three by three, from
 * x 345.
 */
import { keyboardUiInfo } from './expand';

/**
 * Space ends at 324, as KeyB does.
 */
export const keyboard_38_left_half_keymappings_ui_info = keyboardUiInfo([
  'Escape Digit1 Digit2 Digit3 Digit4 Digit5 Digit6 @345 PageUp MediaTrackPrevious AudioVolumeDown',
  'Tab:66 KeyQ KeyW KeyE KeyR KeyT @345 PageDown MediaTrackNext AudioVolumeUp',
  'CapsLock:72 KeyA KeyS KeyD KeyF KeyG @345 Powersave MediaPlayPause AudioVolumeMute',
  'ShiftLeft:93 KeyZ KeyX KeyC KeyV KeyB',
  'ControlLeft:52 Fn:52 AltLeft:51 Space:150',
]);
