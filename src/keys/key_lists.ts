/*
 * Builds the ordered key id list of each layout and hands it out through `keyListForLayout`. The
 * lists are written as text, put together from shared runs of ids, and split into arrays once,
 * when the module loads. The resulting map is the only state, and it grows: a layout that is not
 * in it is asked of `drawForm`, and the keys of the board found are stored for later calls. The
 * small default list is the last resort.
 */
import { drawForm } from './form_boards';
import { KeyLayout, plainLayouts } from './key_layout';
import { functionKeys, homeRow, numberRow, numpad, qRow, shiftRow } from './key_runs';
import { modelKeyLists } from './model_key_lists';

/** Ordered key ids of one layout: "select all" and new light frames follow the order. */
export type KeyLayoutKeyList = readonly string[];

/**
 * The trim matters: a template text that begins and ends with a line break would otherwise give an
 * empty id at both ends. Line breaks and indentation inside a list count as one separator.
 * Duplicates are kept, and an empty text gives one empty id, not an empty list.
 */
const keyList = (ids: string): KeyLayoutKeyList => ids.trim().split(/\s+/);

/** Every id that the keyboard views accept. */
export const allKeyCodes = keyList(`
  Sleep WakeUp KeyA KeyB KeyB_index1 KeyC KeyD KeyE KeyF KeyG KeyH KeyI KeyJ KeyK KeyL KeyM KeyN KeyO
  KeyP KeyQ KeyR KeyS KeyT KeyU KeyV KeyW KeyX KeyY KeyZ Digit1 Digit2 Digit3 Digit4 Digit5 Digit6
  Digit7 Digit8 Digit9 Digit0 Enter Escape Backspace Tab Space Minus Equal BracketLeft BracketRight
  Backslash Semicolon Quote Backquote Comma Period Slash CapsLock F1 F2 F3 F4 F5 F6 F7 F8 F9 F10 F11 F12
  F13 F14 F15 F16 F17 F18 F19 F20 F21 F22 F23 F24 PrintScreen ScrollLock Pause Insert Home PageUp Delete
  End PageDown ArrowRight ArrowLeft ArrowDown ArrowUp NumLock Numpad1 Numpad2 Numpad3 Numpad4 Numpad5
  Numpad6 Numpad7 Numpad8 Numpad9 Numpad0 NumpadDivide NumpadMultiply NumpadSubtract NumpadAdd
  NumpadEnter NumpadDecimal NumpadEqual NumpadParenLeft NumpadParenRight IntlBackslash ContextMenu Power
  Help Undo Cut Copy Paste AudioVolumeMute AudioVolumeUp AudioVolumeDown NumpadComma IntlRo KanaMode
  IntlYen Convert NonConvert Lang1 Lang2 Lang3 Lang4 ControlLeft ShiftLeft AltLeft MetaLeft ControlRight
  ShiftRight AltRight MetaRight MediaTrackNext MediaTrackPrevious MediaStop Eject MediaPlayPause
  MediaSelect LaunchMail LaunchApp2 LaunchApp1 BrowserSearch BrowserHome BrowserBack BrowserForward
  BrowserStop BrowserRefresh BrowserFavorites Fn BracketLeft_index1 KeyI_index1 BracketRight_index1
  ArrowLeft_index1 ArrowRight_index1 Powersave Space_index1 AI Search Win_l Open_website
  LaunchCalculator Volume_Brightness LED_Mode MIC Emoji SelectAll R_IntlBackslash Enter_index1
  Backspace_index1
`);

const bottomRow = 'ControlLeft MetaLeft AltLeft Space AltRight';

/**
 * The navigation keys come between the home row and the shift row, so their order is part of the
 * list's order. Without a second argument the list ends in Fn alone.
 */
const smallList = (navigation: string, end = 'Fn') =>
  `Escape ${numberRow} ${qRow} ${homeRow} ${navigation} ${shiftRow} ${bottomRow} ${end}`;

/**
 * Split once here, because all plain layouts and the fallback share this one array.
 */
const defaultLayoutKeyList = keyList(
  smallList('Home Delete ArrowLeft ArrowDown ArrowUp PageUp PageDown ArrowRight'),
);

const compactNumpad = `NumLock NumpadDivide NumpadMultiply NumpadSubtract Numpad7 Numpad8 Numpad9 Numpad4 Numpad5
  Numpad6 Numpad1 Numpad2 Numpad3 Numpad0 NumpadDecimal NumpadAdd NumpadEnter`;

/**
 * PageDown and ArrowRight are placed here, after the numpad, so `navigation` must leave them out;
 * nothing would remove the second copy. In `smallList` the caller names them itself.
 */
const fullList = (navigation: string, end: string) =>
  `Escape Backquote ${numberRow} ${qRow} ${homeRow} ${functionKeys} ${navigation} ${compactNumpad}
  PageDown ArrowRight ${shiftRow} ${bottomRow} ${end}`;

/** Some are much shorter than the board is: the keyboard view brings the real keys when it opens. */
const plainKeyLists = {
  [KeyLayout.Special33]: `Escape Backquote Digit1 Digit2 Digit3 Digit4 Digit5 Digit6 Tab KeyQ KeyW KeyE KeyR KeyT
    CapsLock KeyA KeyS KeyD KeyF KeyG ShiftLeft KeyZ KeyX KeyC KeyV KeyB
    ControlLeft Fn AltLeft KeyM Space AudioVolumeMute AudioVolumeDown AudioVolumeUp`,
  [KeyLayout.Special29]: `Escape Backquote Digit1 Digit2 Digit3 Digit4 Digit5 Tab KeyQ KeyW KeyE KeyR KeyT
    CapsLock KeyA KeyS KeyD KeyF KeyG ShiftLeft KeyZ KeyX KeyC KeyV KeyB ControlLeft Fn AltLeft Space`,
  [KeyLayout.Common17]: numpad,
  [KeyLayout.Common67]: smallList(
    'ArrowLeft ArrowDown ArrowUp Delete PageUp PageDown ArrowRight',
    'ControlRight Fn',
  ),
  [KeyLayout.Common104]: smallList('Insert Delete ArrowLeft ArrowDown ArrowUp PageUp PageDown ArrowRight'),
  [KeyLayout.Common97]: fullList(
    'Delete ArrowLeft ArrowDown ArrowUp PageUp',
    'ControlRight Fn AudioVolumeDown MediaPlayPause AudioVolumeUp',
  ),
  [KeyLayout.Common100]: fullList('Insert Delete ArrowLeft ArrowDown ArrowUp PageUp', 'Fn ControlRight'),
  [KeyLayout.Common102]: fullList(
    'Insert PrintScreen Pause ScrollLock Delete ArrowLeft ArrowDown ArrowUp PageUp End Home',
    'Fn',
  ),
  [KeyLayout.Common104_knob]: `AudioVolumeUp AudioVolumeDown AudioVolumeMute
    ${fullList('Insert Delete ArrowLeft ArrowDown ArrowUp PageUp', 'ControlRight Fn')}`,
};

/**
 * Later entries win over earlier ones with the same layout, so the order counts: the shared
 * default first, then the lists that are a layout's own. In the same way a model list replaces a
 * plain list.
 */
const keyLists = new Map<string, KeyLayoutKeyList>([
  ...Object.values(plainLayouts).map((layout): [string, KeyLayoutKeyList] => [layout, defaultLayoutKeyList]),
  [KeyLayout.Unknown, allKeyCodes],
  ...Object.entries({ ...plainKeyLists, ...modelKeyLists }).map(
    ([layout, ids]): [string, KeyLayoutKeyList] => [layout, keyList(ids)],
  ),
]);

/** Never fails: a layout without a list of its own gets the 67 keys of a small board. */
export function keyListForLayout(keyLayout: string): KeyLayoutKeyList {
  const list = keyLists.get(keyLayout);
  if (list) return list;
  const board = drawForm(keyLayout);
  // This result is not stored, so the next call for the same layout asks `drawForm` again.
  if (!board) return defaultLayoutKeyList;
  const drawnKeys = Object.keys(board.layout);
  // Stored so that later calls get the same array without another drawing. The order is the
  // property order of the board's `layout`.
  keyLists.set(keyLayout, drawnKeys);
  return drawnKeys;
}
