import type { MouseButton } from './mouse_buttons';

/** The four bytes [type, b1, b2, b3] that firmware keeps for a key; empty for an action without a cell. */
export type KeyActionCell = readonly number[];

export const functionKeyActionCells: Readonly<Record<string, KeyActionCell>> = {};
export const functionKeyActionCellList: readonly KeyActionCell[] = [];
export const gamepadActionCells: Readonly<Record<string, KeyActionCell>> = {};
export const mouseButtonActionCells = {} as Readonly<Record<MouseButton, KeyActionCell>>;
export const mouseButtonLabels = {} as Readonly<Record<MouseButton, string>>;

export function getFunctionKeyActionCellList(_withCountdown: boolean): readonly KeyActionCell[] {
  throw new Error('not built yet');
}

export function getFunctionKeyActionCellMap(
  _withCountdown: boolean,
): Readonly<Record<string, KeyActionCell>> {
  throw new Error('not built yet');
}
