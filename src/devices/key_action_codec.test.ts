import { describe, expect, test } from 'vitest';
import { KeyActionCodec, KeyConfigEncodingError } from './key_action_codec';
import type { KeyConfig } from './types';

const key = { original: 4, index: 0 };
const keyA = [0, 0, 4, 0];

/** Cells that a layer and its record stand for, one for the other. */
const sameBothWays: [cell: number[], config: object][] = [
  [[0, 0, 0, 0], { type: 'forbidden' }],
  [[0, 225, 5, 0], { type: 'combo', skey: 225, key: 5, key2: 0 }],
  [[0, 0, 3, 0], { type: 'combo', skey: 0, key: 3, key2: 0 }],
  [[0, 0, 229, 38], { type: 'combo', skey: 0, key: 229, key2: 38 }],
  [[0, 0, 227, 46], { type: 'combo', skey: 0, key: 227, key2: 46 }],
  [[1, 0, 241, 0], { type: 'ConfigMouse', key: -999 }],
  [[1, 0, 246, 7], { type: 'ConfigMouse', value: [1, 0, 246, 7] }],
  [[3, 0, 182, 0], { type: 'ConfigFunction', key: '上一曲' }],
  [[10, 13, 0, 0], { type: 'ConfigFunction', key: 'fn锁屏' }],
  [[10, 24, 0, 0], { type: 'ConfigFunction', key: 'KEYCODE_AI' }],
  [[22, 6, 255, 0], { type: 'ConfigFunction', key: '开关压枪(持续)' }],
  [[22, 1, 0, 0], { type: 'ConfigFunction', key: '枪械切换加' }],
  [[20, 0, 0, 0], { type: 'ConfigFunction', key: 'dpi_loop' }],
  [[11, 4, 10, 3], { type: 'ConfigFunction', key: '火力', value: [11, 4, 10, 3] }],
  [
    [22, 6, 2, 0],
    { type: 'ConfigControlRecoil', method: 'switch_keep', gunIndex: 2, bulletCount: 0, bulletValue: [] },
  ],
  [
    [22, 4, 2, 0],
    { type: 'ConfigControlRecoil', method: 'normal', gunIndex: 2, bulletCount: 0, bulletValue: [] },
  ],
  [[22, 8, 4, 0], { type: 'ConfigSnap', number: 8, keyCode: 4 }],
  [[23, 1, 4, 0], { type: 'ConfigMDS', number: 1, keyCode: 4 }],
  [[24, 5, 6, 20], { type: 'ConfigMT', keyCode: 5, keyCode2: 6, time: 200 }],
  [[21, 1, 3, 0], { type: 'ConfigGamepad', key: 'YDOWN' }],
  [[9, 1, 3, 0], { type: 'ConfigMacro', macroType: 'on_off', macroIndex: 3, macro: [], repeatCount: 0 }],
  [[255, 255, 255, 15], { type: 'ConfigUnknown', value: [255, 255, 255, 15] }],
  [[18, 7, 7, 7], { type: 'ConfigUnknown', value: [18, 7, 7, 7] }],
];

describe('cells of a layer', () => {
  test.each(sameBothWays)('%j is %j, and back', (cell, fields) => {
    const config = { ...key, ...fields } as KeyConfig;
    expect(KeyActionCodec.matrixToConfigs(keyA, cell)).toStrictEqual([config]);
    expect(KeyActionCodec.configToMatrix(config)).toEqual(cell);
  });

  test('a gamepad cell without a name is left out', () => {
    expect(KeyActionCodec.matrixToConfigs(keyA, [21, 9, 9, 0])).toEqual([]);
  });

  test('equal keys are told apart by their order, also where an earlier one is unchanged', () => {
    const factory = [keyA, [0, 0, 0, 0], keyA, keyA].flat();
    const current = [keyA, keyA, [0, 0, 5, 0], [0, 0, 0, 0]].flat();
    expect(KeyActionCodec.matrixToConfigs(factory, current)).toMatchObject([
      { type: 'combo', original: 4, index: 1 },
      { type: 'forbidden', original: 4, index: 2 },
    ]);
    expect(KeyActionCodec.matrixToConfigs(factory, factory)).toEqual([]);
    expect(
      KeyActionCodec.matrixToConfigs(
        factory,
        factory.map(() => 0),
      ),
    ).toHaveLength(3);
  });
});

test.each<[config: object, cell: number[] | undefined]>([
  [{ type: 'combo', skey: 225, key: 0x0300b600, key2: 0 }, [3, 0, 182, 0]],
  [{ type: 'combo', skey: 5, key: 0, key2: 0 }, [0, 5, 0, 0]],
  [{ type: 'ConfigFunction', key: '倒计时' }, [10, 24, 0, 0]],
  [{ type: 'ConfigFunction', key: 'dpi+', value: [20, 0, 9, 0] }, [20, 0, 9, 0]],
  [{ type: 'ConfigFunction', key: '狙击键' }, []],
  [{ type: 'ConfigFunction', key: 'toString' }, undefined],
  [{ type: 'ConfigGamepad', key: 'nothing' }, undefined],
  [{ type: 'ConfigMouse', key: 12 }, [0, 0, 0, 0]],
  [{ type: 'ConfigMacro', macroType: 'other', macroIndex: 0 }, [9, 0, 0, 0]],
  [{ type: 'from another program' }, [0, 0, 0, 0]],
])('%j is written as %j', (fields, cell) => {
  expect(KeyActionCodec.configToMatrix({ ...key, ...fields } as KeyConfig)).toEqual(cell);
});

test('a macro without a slot has no cell, which is no refusal of the keyboard', () => {
  const macro: KeyConfig = { type: 'ConfigMacro', ...key, macro: [], macroType: 'on_off', repeatCount: 1 };
  expect(() => KeyActionCodec.configToMatrix(macro)).toThrow(new KeyConfigEncodingError('写入宏失败'));
  expect(() => KeyActionCodec.configToMatrix(macro)).toThrow(KeyConfigEncodingError);
});

test.each<[cell: number[], config: object | undefined]>([
  [[0, 0, 1, 0], { type: 'ConfigUnknown', value: [0, 0, 1, 0] }],
  [[0, 0, 0, 0], { type: 'forbidden' }],
  [[0, 0, 3, 0], { type: 'forbidden' }],
  [[0, 0, 229, 38], { type: 'ConfigFunction', key: '(' }],
  [[0, 0, 9, 0], { type: 'combo', skey: 0, key: 9, key2: 0 }],
  [[1, 0, 240, 0], { type: 'ConfigMouse', key: -1000 }],
  [[3, 0, 233, 0], { type: 'ConfigFunction', key: '音量加' }],
  [[10, 24, 0, 0], { type: 'ConfigUnknown', value: [10, 24, 0, 0] }],
  [[14, 0, 1, 0], { type: 'ConfigUnknown', value: [14, 0, 1, 0] }],
  [[22, 7, 255, 0], { type: 'ConfigFunction', key: '开关压枪(切换)', value: [22, 7, 255, 0] }],
  [[22, 5, 0, 0], { type: 'ConfigFunction', key: '压枪' }],
  [[20, 0, 0, 0], undefined],
  [[24, 5, 6, 20], undefined],
  [[], undefined],
])('the factory action %j is shown as %j', (cell, fields) => {
  const config = KeyActionCodec.changeArrToConfig(cell, 4, 0);
  expect(config).toStrictEqual(fields && { ...key, ...fields });
});

test.each([
  [4, [0, 0, 4, 0]],
  [255, [0, 0, 255, 0]],
  [256, [0, 0, 1, 0]],
  [167837696, [10, 1, 0, 0]],
  [-980, [0, 0, 227, 7]],
  [-255, [255, 255, 255, 1]],
])('code %i has the cell %j', (code, cell) => {
  expect(KeyActionCodec.hidToMatrix(code)).toEqual(cell);
});

test.each([
  [[0, 0, 70, 0], 70],
  [[0, 0, 0, 0], 0],
  [[1, 0, 240, 0], -1000],
  [[0, 0, 227, 7], -980],
  [[10, 1, 0, 0], 167837696],
  [[255, 255, 255, 1], -255],
])('the cell %j has the code %i', (cell, code) => {
  expect(KeyActionCodec.matrixToHid(cell)).toBe(code);
});
