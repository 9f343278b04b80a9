/*
 * Pins the cell tables of function keys, gamepad controls and mouse buttons, and the names found
 * by searching them. Names are stored and cells are exchanged with devices, so a changed byte or a
 * changed order of entries matters.
 */
import { describe, expect, it } from 'vitest';
import { findKeyByValue, findNumericKeyByValue } from '../common';
import {
  functionKeyActionCellList,
  functionKeyActionCells,
  gamepadActionCells,
  getFunctionKeyActionCellList,
  getFunctionKeyActionCellMap,
  type KeyActionCell,
} from './key_action_cells';
import { MouseButton, mouseActionLabels, mouseButtonActionCells, mouseButtonLabels } from './mouse_buttons';

/**
 * Cells [10, 24, 0, 0] and [] give [2, 34]: an empty cell counts but adds nothing. Bytes that
 * merely swap places go unnoticed.
 */
const countAndSum = (cells: readonly KeyActionCell[]) => [
  cells.length,
  cells.flat().reduce((total, byte) => total + byte, 0),
];

describe('function keys', () => {
  it('keep the countdown in the one map and out of the list that devices are read by', () => {
    expect(functionKeyActionCellList).toHaveLength(64);
    // toBe asks for the same array, not an equal copy.
    expect(getFunctionKeyActionCellList(false)).toBe(functionKeyActionCellList);
    expect(getFunctionKeyActionCellList(true)).toHaveLength(65);
    expect(getFunctionKeyActionCellMap(false)).toMatchObject({ 倒计时: [10, 24, 0, 0] });
    expect(getFunctionKeyActionCellMap(true)).toBe(getFunctionKeyActionCellMap(false));
  });

  // Two of these cells have two names: [10, 24, 0, 0] is also 倒计时 and [10, 13, 0, 0] also
  // 音量<->键盘亮度2. The name that stands first in the map wins, so reordering entries breaks this. The
  // last cell has the 104 of KEYCODE_F13 in another place and finds nothing.
  it.each([
    [[10, 24, 0, 0], 'KEYCODE_AI'],
    [[10, 13, 0, 0], 'fn锁屏'],
    [[10, 1, 1, 0], 'r_FN'],
    [[6, 128, 0, 3], '程序打开3'],
    [[0, 0, 104, 0], undefined],
  ])('name the cell %j %s', (cell, name) => {
    expect(findKeyByValue(functionKeyActionCells, cell)).toBe(name);
  });
});

it('names gamepad controls by their cell', () => {
  // The third byte counts from 0 within a group: ZRN is the twelfth name, hence 11, and only the
  // second byte tells it from Dirbut12.
  expect(findKeyByValue(gamepadActionCells, [21, 1, 11, 0])).toBe('ZRN');
  expect(findKeyByValue(gamepadActionCells, [21, 0, 11, 0])).toBe('Dirbut12');
  expect(gamepadActionCells).toMatchObject({ Y: [255, 255, 255, 18], START: [255, 255, 255, 23] });
});

it('finds mouse buttons by their cell and their label', () => {
  expect(findNumericKeyByValue(mouseButtonActionCells, [20, 0, 2, 0])).toBe(MouseButton.DPI_DEC);
  expect(findNumericKeyByValue(mouseButtonActionCells, [1, 0, 245, 0])).toBe(MouseButton.WheelLeft);
  expect(findNumericKeyByValue(mouseButtonActionCells, [1, 0, 245, 1])).toBe(MouseButton.SCROLLUP);
  expect(mouseButtonActionCells[MouseButton.Key_1]).toEqual([]);
  expect(mouseButtonLabels[MouseButton.Forward]).toBe('鼠标前进');
  expect(mouseActionLabels[MouseButton.SCROLLDOWN]).toBe('鼠标滚轮向下');
});

it('has not lost or changed a cell', () => {
  // A cell added or changed on purpose needs new numbers here.
  expect(countAndSum(functionKeyActionCellList)).toEqual([64, 7510]);
  expect(countAndSum(Object.values(gamepadActionCells))).toEqual([54, 17183]);
  expect(countAndSum(Object.values(mouseButtonActionCells))).toEqual([23, 5388]);
});
