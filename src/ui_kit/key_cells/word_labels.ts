/** The keys whose cap shows a word rather than a character. */
export const wordLabelKeys: ReadonlySet<string> = new Set([
  'Backspace',
  'NumLock',
  'CapsLock',
  'ScrollLock',
  'ShiftLeft',
  'ShiftRight',
  'Space',
  'ControlLeft',
  'ControlRight',
  'AltLeft',
  'AltRight',
  'MetaLeft',
  'MetaRight',
  'PageUp',
  'PageDown',
  'PrintScreen',
  'Pause',
  'Insert',
  'Home',
  'Delete',
  'End',
  'ArrowRight',
  'ArrowLeft',
  'ArrowDown',
  'ArrowUp',
  'NumpadEnter',
  'NumpadDecimal',
  'NumpadEqual',
  'ContextMenu',
  'Help',
  'MediaPlayPause',
  'MediaStop',
  'BrowserSearch',
  'BrowserHome',
  'BrowserBack',
  'BrowserForward',
  'BrowserRefresh',
  'BrowserFavorites',
  'Escape',
  'Enter',
]);

/** In a combination the keys of the number pad take as much room as words. */
export const wideLabelKeys: ReadonlySet<string> = new Set([
  ...wordLabelKeys,
  ...Array.from({ length: 10 }, (_, digit) => `Numpad${digit}`),
  'NumpadMultiply',
  'NumpadDivide',
  'NumpadSubtract',
  'NumpadAdd',
]);

const shortLabels: ReadonlyMap<string | undefined, string> = new Map([
  ['BackSpace', 'Back'],
  ['Caps\nLock', 'CapsLk'],
  ['Page\nDown', 'PgDn'],
  ['Page\nUp', 'PgUp'],
  ['(Application)', 'App'],
  ['NumLock', 'NumLK'],
  ['ScrollLock', 'ScrLk'],
  ['Print\nScreen', 'prtscr'],
]);

/** The short form of a long key label; any other label as it is. */
export function abbreviateKeyLabel<Label extends string | undefined>(label: Label): Label | string {
  return shortLabels.get(label) ?? label;
}
