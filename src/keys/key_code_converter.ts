const notBuilt = (): never => {
  throw new Error('not built yet');
};

export const KeyCodeConverter = {
  keyCodeMapHIDCode: (_keyCode?: number): number | undefined => notBuilt(),
  hidToKeyCode: (_hidCode?: number): number => notBuilt(),
  scanCodeMapHIDCode: (_scanCode?: number): number | undefined => notBuilt(),
  hidCodeMapKeyName: (_hidCode: number): string | undefined => notBuilt(),
  htmlCodeMapHIDCode: (_htmlCode: string): number | undefined => notBuilt(),
  htmlCodeMapKeyName: (_htmlCode: string): string | undefined => notBuilt(),
  keyNameMapHtmlCode: (_value: string): string | undefined => notBuilt(),
  hidCodeMapHtmlCode: (_hidCode: number, _index?: number): string | undefined => notBuilt(),
};

/** Which of several equal keys of one board an id means: 1 for "KeyB_index1", 0 for "KeyB". */
export function getKeyIndex(htmlCode: string): number {
  return Number(/_index(\d+)$/.exec(htmlCode)?.[1] ?? 0);
}
