import { type KeyCodeEntry, keyCodeTable } from './key_code_table';

/** Rows by one of their fields; of several rows with one value the first in table order is kept. */
function firstRowBy<F extends keyof KeyCodeEntry>(field: F): Map<KeyCodeEntry[F], KeyCodeEntry> {
  const index = new Map<KeyCodeEntry[F], KeyCodeEntry>();
  for (const row of keyCodeTable) {
    if (row[field] !== undefined && !index.has(row[field])) index.set(row[field], row);
  }
  return index;
}

const byKeyCode = firstRowBy('keyCode');
const byScanCode = firstRowBy('scanCode');
const byHidCode = firstRowBy('hidCode');
const byHtmlCode = firstRowBy('htmlCode');
const byValue = firstRowBy('value');

/**
 * `index` is given for the second or later key of a code on one board only. It is compared with the end
 * of the id, whatever the id is: code 0x1e with index 1 is "Digit1".
 */
function hidCodeMapHtmlCode(hidCode: number, index?: number): string | undefined {
  const first = byHidCode.get(hidCode)?.htmlCode;
  if (first === undefined || index === undefined) return first;
  const indexed = keyCodeTable.find((row) => row.hidCode === hidCode && row.htmlCode.endsWith(String(index)));
  return indexed?.htmlCode ?? first;
}

/** Conversions between the names of a key; what no row knows gives nothing. */
export const KeyCodeConverter = {
  keyCodeMapHIDCode: (keyCode?: number): number | undefined => byKeyCode.get(keyCode)?.hidCode,
  hidToKeyCode: (hidCode?: number): number =>
    (hidCode === undefined ? undefined : byHidCode.get(hidCode)?.keyCode) ?? 0,
  scanCodeMapHIDCode: (scanCode?: number): number | undefined => byScanCode.get(scanCode)?.hidCode,
  hidCodeMapKeyName: (hidCode: number): string | undefined => byHidCode.get(hidCode)?.value,
  htmlCodeMapHIDCode: (htmlCode: string): number | undefined => byHtmlCode.get(htmlCode)?.hidCode,
  htmlCodeMapKeyName: (htmlCode: string): string | undefined => byHtmlCode.get(htmlCode)?.value,
  keyNameMapHtmlCode: (value: string): string | undefined => byValue.get(value)?.htmlCode,
  hidCodeMapHtmlCode,
};

/** Which of several equal keys of one board an id means: 1 for "KeyB_index1", 0 for "KeyB". */
export function getKeyIndex(htmlCode: string): number {
  return Number(/_index(\d+)$/.exec(htmlCode)?.[1] ?? 0);
}
