/*
 * Builds the key positions of three keyboards from short row descriptions. layOut turns runs of
 * codes into GridKey entries once, as the module loads; getDeviceLayout then picks one of the
 * shared results, and extentOf measures the box that a layout needs.
 */
import { KeyCodeConverter, KeyLayout } from '../keys';

/** A key of a grid. Measures are px from the grid's top left. */
export interface GridKey {
  /** `htmlCode` */
  readonly code: string;
  /** `hidCode` */
  readonly value: number;
  readonly x: number;
  readonly y: number;
  readonly w: number;
  readonly h: number;
}

export type GridLayout = readonly GridKey[];

/** Keys side by side from x on; those that are not 44 x 44 stand alone. */
type Run = readonly [x: number, codes: string, w?: number, h?: number];

/**
 * 44 px of key and 1 px of gap.
 */
const pitch = 45;

/**
 * Keys of a run share its size and step by the pitch: [65, upperLetters] puts KeyQ at 65, KeyW at
 * 110 and BracketRight at 65 + 11 * 45 = 560, which ends at 604, just before Backslash at 605.
 */
function layOut(rows: readonly (readonly [y: number, ...runs: Run[]])[]): GridLayout {
  return rows.flatMap(([y, ...runs]) =>
    runs.flatMap(([start, codes, w = 44, h = 44]) =>
      codes.split(' ').map((code, index) => {
        const value = KeyCodeConverter.htmlCodeMapHIDCode(code) ?? 0;
        return { code, value, x: start + index * pitch, y, w, h };
      }),
    ),
  );
}

/**
 * Split at single spaces, so a double one would add a key with an empty code.
 */
const digits = 'Digit1 Digit2 Digit3 Digit4 Digit5 Digit6 Digit7 Digit8 Digit9 Digit0 Minus Equal';
const upperLetters = 'KeyQ KeyW KeyE KeyR KeyT KeyY KeyU KeyI KeyO KeyP BracketLeft BracketRight';
const middleLetters = 'KeyA KeyS KeyD KeyF KeyG KeyH KeyJ KeyK KeyL Semicolon Quote';
const lowerLetters = 'KeyZ KeyX KeyC KeyV KeyB KeyN KeyM Comma Period Slash';

/**
 * Also the line at which legacyLayout87 is cut, so no key outside the pad may start at 840 or
 * beyond.
 */
const numericPad = 840;

export const legacyLayout104 = layOut([
  [
    0,
    [0, 'Escape'],
    [90, 'F1 F2 F3 F4'],
    [290, 'F5 F6 F7 F8'],
    [495, 'F9 F10 F11 F12'],
    [690, 'PrintScreen ScrollLock Pause'],
  ],
  [
    60,
    [0, `Backquote ${digits}`],
    [585, 'Backspace', 87],
    [690, 'Insert Home PageUp'],
    [numericPad, 'NumLock NumpadDivide NumpadMultiply NumpadSubtract'],
  ],
  [
    105,
    [0, 'Tab', 62],
    [65, upperLetters],
    [605, 'Backslash', 67],
    [690, 'Delete End PageDown'],
    [numericPad, 'Numpad7 Numpad8 Numpad9'],
    [975, 'NumpadAdd', 44, 87],
  ],
  [
    150,
    [0, 'CapsLock', 72],
    [75, middleLetters],
    [570, 'Enter', 102],
    [numericPad, 'Numpad4 Numpad5 Numpad6'],
  ],
  [
    195,
    [0, 'ShiftLeft', 97],
    [100, lowerLetters],
    [550, 'ShiftRight', 122],
    [735, 'ArrowUp'],
    [numericPad, 'Numpad1 Numpad2 Numpad3'],
    [975, 'NumpadEnter', 44, 87],
  ],
  [
    240,
    [0, 'ControlLeft', 52],
    [55, 'MetaLeft', 52],
    [110, 'AltLeft', 52],
    [165, 'Space', 287],
    [455, 'AltRight', 52],
    [510, 'Fn', 52],
    [565, 'ContextMenu', 52],
    [620, 'ControlRight', 52],
    [690, 'ArrowLeft ArrowDown ArrowRight'],
    [numericPad, 'Numpad0', 87],
    [930, 'NumpadDecimal'],
  ],
]);

/**
 * Leaves out the 17 keys of the pad. The others keep their positions, as the pad is rightmost;
 * they end at 780 + 44 = 824.
 */
export const legacyLayout87: GridLayout = legacyLayout104.filter(({ x }) => x < numericPad);

export const legacyLayout67 = layOut([
  [0, [0, `Escape ${digits}`], [585, 'Backspace', 87], [680, 'Delete']],
  [45, [0, 'Tab', 67], [68, upperLetters], [608, 'Backslash', 64], [680, 'PageUp']],
  [90, [0, 'CapsLock', 78], [79, middleLetters], [574, 'Enter', 98], [680, 'PageDown']],
  [135, [0, 'ShiftLeft', 104], [105, lowerLetters], [555, 'ShiftRight', 72], [628, 'ArrowUp']],
  [
    180,
    [0, 'ControlLeft', 56],
    [57, 'MetaLeft', 56],
    [114, 'AltLeft', 56],
    [171, 'Space', 276],
    [448, 'AltRight Fn ControlRight ArrowLeft ArrowDown ArrowRight'],
  ],
]);

/**
 * Whatever is not one of the two named layouts gets the 67 keys, undefined included.
 */
export function getDeviceLayout(layout: KeyLayout | undefined): GridLayout {
  if (layout === KeyLayout.Common104) return legacyLayout104;
  return layout === KeyLayout.Common87 ? legacyLayout87 : legacyLayout67;
}

/**
 * Takes the farthest edges, as the last key need not reach them: 104 keys give 975 + 44 = 1019 by
 * 240 + 44 = 284. Needs at least one key, since Math.max of nothing is -Infinity.
 */
export const extentOf = (layout: GridLayout) => ({
  layoutW: Math.max(...layout.map(({ x, w }) => x + w)),
  layoutH: Math.max(...layout.map(({ y, h }) => y + h)),
});
