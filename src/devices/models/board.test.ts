/*
 * Checks how the short text form of a board becomes flat layers of four bytes per key. One small
 * board is expanded as it is, with layers left out, and as the model for another board that tells
 * just its differences. The expected slots follow from the key lines: column times 6 plus row.
 */
import { describe, expect, it } from 'vitest';
import { type BoardData, expandBoard, parseCell, withLayersOf } from './board';

const board: BoardData = {
  base: 'CommonKbVq5088',
  keys: ['- F1', 'Escape Digit1', '- -', '- -', '- -', 'Fn MetaLeft Space Space 19.3.1.0'],
  fn: ['F1: 亮度减, #0: 13.5.1.0', 'Escape Digit1: 10.2.0.0', 'Space_index1: 10.8.0.0'],
  fnMac: ['F1: -', 'Digit1: ControlLeft+ArrowUp'],
};
/**
 * Layers are flat, so slot 6 covers the numbers 24 to 27.
 */
const cellOf = (layer: readonly number[], slot: number) => layer.slice(slot * 4, slot * 4 + 4);

describe('a board', () => {
  it('puts every key at its column and row of the matrix, and its Fn cells at the same place', () => {
    const { defaultMatrix, defaultFnMatrix, defaultFnMacMatrix } = expandBoard(board);
    expect([defaultMatrix, defaultFnMatrix, defaultFnMacMatrix].map((layer) => layer.length)).toEqual([
      512, 512, 512,
    ]);
    // F1 stands in column 1 of row 0, so its slot is 1 * 6 + 0 = 6.
    expect(cellOf(defaultMatrix, 6)).toEqual([0, 0, 58, 0]);
    expect(cellOf(defaultMatrix, 5)).toEqual([10, 1, 0, 0]);
    expect(cellOf(defaultMatrix, 29)).toEqual([19, 3, 1, 0]);
    expect(cellOf(defaultFnMatrix, 6)).toEqual([3, 0, 112, 0]);
    expect(cellOf(defaultFnMatrix, 0)).toEqual([13, 5, 1, 0]);
    expect(cellOf(defaultFnMatrix, 17)).toEqual([0, 0, 0, 0]);
    // The second Space, in column 3 of row 5, has slot 23; the first one, at 17, must stay empty.
    expect(cellOf(defaultFnMatrix, 23)).toEqual([10, 8, 0, 0]);
    expect(cellOf(defaultFnMacMatrix, 6)).toEqual([0, 0, 0, 0]);
    // Keys pressed together fill the cell from its end: 0, 0, then the codes of ControlLeft and
    // ArrowUp.
    expect(cellOf(defaultFnMacMatrix, 7)).toEqual([0, 0, 224, 82]);
    // Escape is not named in the macOS lines, so it keeps its cell from the Fn layer.
    expect(cellOf(defaultFnMacMatrix, 1)).toEqual([10, 2, 0, 0]);
  });

  it('lets every key act as itself where it has no Fn layer of its own', () => {
    const { defaultMatrix, defaultFnMacMatrix } = expandBoard({ ...board, fnMac: 'none' });
    expect(defaultFnMacMatrix).toEqual(defaultMatrix);
    const keysAlone = withLayersOf(board, { fn: 'none', fnMac: 'none' });
    expect(keysAlone.base).toBe(board.base);
    expect(expandBoard(keysAlone)).toEqual({
      defaultMatrix,
      defaultFnMatrix: defaultMatrix,
      defaultFnMacMatrix: defaultMatrix,
    });
    // Unlike a layer of empty cells, which would still have 512 numbers.
    expect(expandBoard({ ...board, fnMac: 'empty' }).defaultFnMacMatrix).toEqual([]);
  });

  it('shares the layers of a board like it, but for what its file tells', () => {
    // The lines of the file are put behind those of the board, and the later assignment to a key
    // wins.
    const shared = withLayersOf(board, {
      base: 'CommonKbWangBaReset',
      like: 'board',
      fn: ['F1: -'],
      fnMac: ['Digit1: 10.9.0.0'],
    });
    const layers = [expandBoard(board), expandBoard(shared)];
    expect(shared).toMatchObject({ base: 'CommonKbWangBaReset', keys: board.keys });
    const cells = (slot: number) =>
      layers.map(({ defaultFnMatrix, defaultFnMacMatrix }) => [
        cellOf(defaultFnMatrix, slot)[0],
        cellOf(defaultFnMacMatrix, slot)[0],
      ]);
    // F1, Escape, and the digit that is another on macOS alone.
    expect(cells(6)).toEqual([
      [3, 0],
      [0, 0],
    ]);
    expect(cells(1)[1]).toEqual(cells(1)[0]);
    // Digit1 has 10 in the Fn layer of both boards. On macOS the first begins with 0, for its key
    // combination, and the second with 10, from its own line.
    expect(cells(7)).toEqual([
      [10, 0],
      [10, 10],
    ]);
    // A word in place of lines replaces the whole layer instead of being added to it.
    expect(withLayersOf(board, { base: 'CommonKbVq6609', fnMac: 'none' }).fnMac).toBe('none');
  });

  it('keeps colour codes of 0 and names unknown keycap themes like the first', () => {
    const members = expandBoard({
      ...board,
      NORMAL: 0,
      COMMONCOLOR: ['FF0000', '00FF00'],
      keycaps: ['a', 'b'],
    });
    // A plain truth check would drop this 0 and leave the code of the protocol class in force.
    expect(members.NORMAL).toBe(0);
    expect(members.COMMONCOLOR).toEqual({ 0: 0xff0000, 1: 0x00ff00 });
    // Themes count from 1, so 0 and 3 are both unknown among two names and fall back to 'a'.
    expect([0, 1, 2, 3].map((sku) => members.skuToText!(sku))).toEqual(['a', 'a', 'b', 'a']);
  });

  it('refuses a key that it does not have and a cell that nothing is called', () => {
    expect(() => expandBoard({ ...board, fn: ['KeyQ: F1'] })).toThrow('no key "KeyQ"');
    // The index counts from 0, so this asks for a third Space on a board with two.
    expect(() => expandBoard({ ...board, fn: ['Space_index2: F1'] })).toThrow('no key "Space_index2"');
    expect(() => parseCell('KeyÄ')).toThrow('no cell is called "KeyÄ"');
  });
});
