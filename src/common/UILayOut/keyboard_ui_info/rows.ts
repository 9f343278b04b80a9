/**
 * Rows that many boards share, from x 1 to x 685 unless said otherwise. A column of keys beside them
 * begins at x 691 where it adjoins the block and at x 707 where it stands apart.
 */
export const functionRow = 'Escape @78 F1 F2 F3 F4 @293 F5 F6 F7 F8 @507 F9 F10 F11 F12';
/** Ends at x 639, with room for one more key in the block. */
export const tightFunctionRow = 'Escape @62 F1 F2 F3 F4 @261 F5 F6 F7 F8 @461 F9 F10 F11 F12';
/** Ends at x 673, so that a knob ends where a column that adjoins the block does. */
export const knobFunctionRow = 'Escape @74 F1 F2 F3 F4 @285 F5 F6 F7 F8 @495 F9 F10 F11 F12';

const digits = 'Digit1 Digit2 Digit3 Digit4 Digit5 Digit6 Digit7 Digit8 Digit9 Digit0 Minus Equal';
export const numberRow = `Backquote ${digits} Backspace:86`;
/** Of boards without a function row. */
export const escapeNumberRow = `Escape ${digits} Backspace:86`;
export const jisNumberRow = `Backquote ${digits} IntlYen Backspace`;

const qKeys = 'Tab:66 KeyQ KeyW KeyE KeyR KeyT KeyY KeyU KeyI KeyO KeyP BracketLeft BracketRight';
export const qRow = `${qKeys} Backslash:60`;
/** With the tall Enter; `isoHomeRow` goes below it. */
export const isoQRow = `${qKeys} @631 Enter:54x86`;

const homeKeys = 'CapsLock:72 KeyA KeyS KeyD KeyF KeyG KeyH KeyJ KeyK KeyL Semicolon Quote';
export const homeRow = `${homeKeys} Enter:100`;
export const isoHomeRow = `${homeKeys} IntlRo`;

const zKeys = 'KeyZ KeyX KeyC KeyV KeyB KeyN KeyM Comma Period Slash';
/** End at x 554. */
export const shiftKeys = `ShiftLeft:93 ${zKeys}`;
export const isoShiftKeys = `ShiftLeft:47 IntlBackslash ${zKeys}`;
export const shiftRow = `${shiftKeys} ShiftRight:125`;
export const isoShiftRow = `${isoShiftKeys} ShiftRight:125`;
/** With the arrow at x 645. */
export const arrowShiftRow = `${shiftKeys} ShiftRight:79 ArrowUp`;
export const jisArrowShiftRow = `ShiftLeft:86 ${zKeys} R_IntlBackslash ArrowUp ShiftRight`;

/** Ends at x 455, with room for four keys of 52, 51, 52 and 51 px. */
export const spaceRow = 'ControlLeft:52 MetaLeft:52 AltLeft:51 Space:281';
export const wideSpaceRow = `${spaceRow} AltRight:52 Fn:51 ContextMenu:52 ControlRight:51`;
/** Ends with an arrow in the column that adjoins the block. */
export const arrowSpaceRow = `${spaceRow} AltRight Fn ControlRight ArrowLeft ArrowDown ArrowRight`;
export const shortArrowSpaceRow = `${spaceRow} AltRight:63 Fn:63 ArrowLeft ArrowDown ArrowRight`;
/** Of boards with two columns that stand apart. */
export const twoColumnSpaceRow =
  'ControlLeft:48 MetaLeft:48 AltLeft:48 Space:312 AltRight:48 Fn:48 ControlRight:48 @661 ArrowLeft ArrowDown ArrowRight';

export const numLockRow = 'NumLock NumpadDivide NumpadMultiply NumpadSubtract';
export const numpad7Row = 'Numpad7 Numpad8 Numpad9 NumpadAdd:40x86';
export const numpad4Row = 'Numpad4 Numpad5 Numpad6';
export const numpad1Row = 'Numpad1 Numpad2 Numpad3 NumpadEnter:40x86';
export const numpad0Row = 'Numpad0:86 NumpadDecimal';
