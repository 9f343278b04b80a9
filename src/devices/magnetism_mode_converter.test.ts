/*
 * Checks the translation between a keyboard's magnetic records and the settings that the pages
 * edit, in both directions. One table of record pairs, sameBothWays, is run forwards with the
 * sub-layers of profile 1 and backwards without them, since a setting carries its own actions. The
 * cases under reading cover what is dropped, defaulted or copied on the way in; those under
 * writing cover how key pairs change the records. Later tests pick entries of the table by
 * position, so its order matters: entry 0 has plain travels, 1 is dks and 2 is mt.
 */
import { describe, expect, test } from 'vitest';
import { MagnetismModeConverter } from './magnetism_mode_converter';
import type { KeyConfig, KeyConfigLayer, KeyTravelSetting, MagnetismMode } from './types';

const { 固件读取磁轴ListToWJ磁轴List: toSettings, wj按键磁轴数组类型转换MagnetismModes: toModes } =
  MagnetismModeConverter;

/**
 * The defaults name the key with original 4 that the page side calls KeyA; index tells apart keys
 * that share an original.
 */
const combo = (key: number, original = 4, index = 0): KeyConfig => ({
  type: 'combo',
  original,
  index,
  skey: 0,
  key,
  key2: 0,
});
/**
 * The converter makes this same record when a sub-layer holds no action for a key.
 */
const forbidden = (original = 4, index = 0): KeyConfig => ({ type: 'forbidden', original, index });

/** Sub-layers of profile 1, out of order, with actions 10, 11 and 13 for the key A. */
const layers: KeyConfigLayer[] = [
  { profile: 1, sonProfile: 3, configs: [combo(13)] },
  { profile: 1, sonProfile: 0, configs: [combo(99, 5), combo(10)] },
  { profile: 0, sonProfile: 0, configs: [combo(77)] },
  { profile: 1, sonProfile: 2, configs: [combo(12, 4, 1)] },
  { profile: 1, sonProfile: 1, configs: [combo(11)] },
];

const base = { mode: 'normal', original: 4, index: 0, 轴体: '磁玉' } as const;
/**
 * Written back, noRt turns into noFire and rt into fire, so the constants of each couple must
 * change together.
 */
const noFire = { fire: false, firePressTravel: 0, fireLiftTravel: 0 };
const fire = { fire: true, firePressTravel: 0.2, fireLiftTravel: 0.3 };
const setting = { 按键: 'KeyA', 轴体: '磁玉' };
const noRt = { RT: false, rt按下: 0, rt抬起: 0 };
const rt = { RT: true, rt按下: 0.2, rt抬起: 0.3 };

/**
 * The keyboard's record stands first and the page's second. In the dks entry the third action is
 * forbidden because sub-layer 2 has an action for index 1 only. Its trigger bytes split into two
 * bits at a time from the lowest: 27 is 3 + 2 times 4 + 1 times 16, hence [3, 2, 1, 0], and 64 is
 * 1 times 64, hence [0, 0, 0, 1].
 */
const sameBothWays: [MagnetismMode, KeyTravelSetting][] = [
  [
    {
      ...base,
      ...fire,
      option: 'normal',
      travel: 1.15,
      liftTravel: 1,
      topDeadZoneTravel: 0.1,
      deadZoneTravel: 0.2,
    },
    {
      ...setting,
      ...rt,
      行程设置: { type: '行程设置', 顶部死区: 0.1, 死区: 0.2, 行程按下: 1.15, 行程抬起: 1 },
    },
  ],
  [
    {
      ...base,
      ...noFire,
      option: 'dks',
      dynamicTravel: 1.5,
      triggerModes: [27, 0, 255, 64],
      configs: [combo(10), combo(11), forbidden(), combo(13)],
    },
    {
      ...setting,
      ...noRt,
      行程设置: {
        type: 'DKS',
        触发点行程: 1.5,
        修改按键: [
          { 改键: combo(10), 动态行程: [3, 2, 1, 0] },
          { 改键: combo(11), 动态行程: [0, 0, 0, 0] },
          { 改键: forbidden(), 动态行程: [3, 3, 3, 3] },
          { 改键: combo(13), 动态行程: [0, 0, 0, 1] },
        ],
      },
    },
  ],
  [
    { ...base, ...noFire, option: 'mt', mt_time: 200, configs: [combo(10), combo(11)] },
    {
      ...setting,
      ...noRt,
      行程设置: { type: 'MT', 按住_改键: combo(10), 单击_改键: combo(11), 按键时间: 200 },
    },
  ],
  [
    { ...base, ...noFire, option: 'tgl_hold', configs: [combo(10)] },
    { ...setting, ...noRt, 行程设置: { type: 'TGL', 类型: '长按', 改键: combo(10) } },
  ],
  [
    { ...base, ...noFire, option: 'tgl_dots', configs: [combo(10)] },
    { ...setting, ...noRt, 行程设置: { type: 'TGL', 类型: '连点', 改键: combo(10) } },
  ],
];

test.each(sameBothWays)('%j is shown as %j, and back', (mode, shown) => {
  // Strict equality also fails on a field that is present but undefined, which toEqual would let
  // pass.
  expect(toSettings(1, layers, [mode])).toStrictEqual({ wj_按键磁轴设置数组: [shown], wj_SnapKey数组: [] });
  expect(toModes([shown], [])).toStrictEqual([mode]);
});

describe('reading', () => {
  // It carries no dead zones, so a form read from it shows the defaults 0 and 0.3.
  const plain = { ...base, ...noFire, option: 'normal', travel: 2, liftTravel: 2.8 } as const;

  test('missing values have defaults; unknown keys, options and empty positions are left out', () => {
    const { 轴体: _, ...withoutSwitch } = plain;
    // Just the first one survives. The others have an original of 0, an original without a key id,
    // another mode and another option, in this order.
    const modes = [
      { ...withoutSwitch, original: 5 },
      { ...plain, original: 0, index: 3 },
      { ...plain, original: 0x7f000000 },
      { ...plain, mode: 'other' as never },
      { ...plain, option: 'other' as never },
    ];
    expect(toSettings(1, layers, modes).wj_按键磁轴设置数组).toStrictEqual([
      {
        按键: 'KeyB',
        轴体: '高特',
        ...noRt,
        行程设置: { type: '行程设置', 顶部死区: 0, 死区: 0.3, 行程按下: 2, 行程抬起: 2.8 },
      },
    ]);
  });

  test('a second key without an id of its own does not pass for the first', () => {
    // Both records share original 17 and differ in index, and only the one with travel 1 comes
    // back. Original 44 then shows that index 1 is not refused as such, since there it yields an
    // id.
    const first = { ...plain, original: 17, travel: 1 };
    const second = { ...first, index: 1, travel: 2 };
    const { wj_按键磁轴设置数组: shown } = toSettings(1, layers, [first, second]);
    expect(toModes(shown, [])).toMatchObject([first]);
    expect(toSettings(1, layers, [{ ...second, original: 44 }]).wj_按键磁轴设置数组).toMatchObject([
      { 按键: 'Space_index1' },
    ]);
  });

  test('trigger bytes above 255 and a missing table count as no stage', () => {
    // Gives false when no DKS form comes out, so the comparisons below fail instead of throwing
    // here.
    const stages = (triggerModes?: number[]) => {
      const [shown] = toSettings(1, layers, [
        { ...base, ...noFire, option: 'dks', triggerModes },
      ]).wj_按键磁轴设置数组;
      return shown?.行程设置.type === 'DKS' && shown.行程设置.修改按键.map(({ 动态行程 }) => 动态行程);
    };
    const none = [0, 0, 0, 0];
    // Splitting just the low eight bits of 300 would give [0, 3, 2, 0]; the limit of 255 makes it
    // four zeros.
    expect(stages([27, 0, 255, 300])).toEqual([[3, 2, 1, 0], none, [3, 3, 3, 3], none]);
    expect(stages()).toEqual([none, none, none, none]);
  });

  test.each([3, 5])('a layer with %i sub-layers has no travel records', (count) => {
    // The entry of profile 0 is cut out so that the slice length equals the number of sub-layers
    // in profile 1. Three entries give sub-layers 3, 0 and 2; five add sub-layers 1 and 4.
    const some = [...layers.slice(0, 2), ...layers.slice(3), { profile: 1, sonProfile: 4, configs: [] }];
    expect(toSettings(1, some.slice(0, count), [plain]).wj_按键磁轴设置数组).toEqual([]);
  });

  test('a pair is listed from each key that names its partner', () => {
    const snap = { ...plain, option: 'snap' } as const;
    // Keys 4 and 5 name each other and give two pairs. Key 6 names a partner without an id and
    // drops out of both lists, its travel record included.
    const modes = [
      { ...snap, bindKeyOriginal: 5, bindKeyIndex: 0 },
      { ...snap, original: 5, bindKeyOriginal: 4, bindKeyIndex: 0 },
      { ...snap, original: 6, bindKeyOriginal: 0x7f000000, bindKeyIndex: 0 },
    ];
    const { wj_SnapKey数组, wj_按键磁轴设置数组 } = toSettings(1, layers, modes);
    expect(wj_SnapKey数组).toEqual([
      { key1: 'KeyA', key2: 'KeyB' },
      { key1: 'KeyB', key2: 'KeyA' },
    ]);
    expect(wj_按键磁轴设置数组.map(({ 按键 }) => 按键)).toEqual(['KeyA', 'KeyB']);
  });

  test('the remaps of advanced keys are not shown, and nothing is shared with the layer', () => {
    // The mt mode names original 4 at index 0, so that action alone goes. The same original at
    // index 1 stays, and the normal mode of original 5 removes nothing.
    const configs = [combo(1), combo(2, 5), combo(3, 4, 1)];
    const modes = [{ ...plain, option: 'mt' } as const, { ...plain, original: 5 }];
    const shown = MagnetismModeConverter.固件读取改键ToWJ改键(configs, modes);
    expect(shown).toEqual([combo(2, 5), combo(3, 4, 1)]);
    expect(shown[0]).not.toBe(configs[1]);
  });
});

describe('writing', () => {
  const pair = { key1: 'KeyA', key2: 'KeyB_index1' };
  const bound = {
    mode: 'normal',
    option: 'snap',
    original: 4,
    index: 0,
    bindKeyOriginal: 5,
    bindKeyIndex: 1,
  };
  const defaults = { travel: 2, liftTravel: 2.8, topDeadZoneTravel: 0, deadZoneTravel: 0.3 };

  test('the first key of a pair is bound and keeps the values that it has', () => {
    // An mt setting has no travels, so in the pair its key takes the default ones but keeps its
    // switch and fire values.
    const advanced: KeyTravelSetting = { ...sameBothWays[2]![1], ...rt };
    const plain = { ...sameBothWays[0]![1], 按键: 'KeyC' };
    expect(
      toModes([advanced, plain], [pair, { key1: 'KeyC', key2: 'KeyA' }, { key1: 'KeyD', key2: 'None' }]),
    ).toEqual([
      { ...bound, ...defaults, 轴体: '磁玉', ...fire },
      {
        ...sameBothWays[0]![0],
        original: 6,
        option: 'snap',
        bindKeyOriginal: 4,
        bindKeyIndex: 0,
      },
    ]);
  });

  test('a pair whose first key has no record gets one', () => {
    expect(toModes([], [pair])).toEqual([{ ...bound, ...defaults, 轴体: '高特', ...noFire }]);
  });

  test('a stage list of another length counts as no stage; keys without a code are left out', () => {
    const [, dks] = sameBothWays[1]!;
    // The form is edited below, so it must be a copy: the table entry is shared with the other
    // tests.
    const { 行程设置: form } = structuredClone(dks);
    if (form.type === 'DKS') form.修改按键[0]!.动态行程 = [3, 2, 1];
    const modes = toModes(
      [
        { ...dks, 行程设置: form },
        { ...dks, 按键: 'NoSuchKey' },
      ],
      [],
    );
    expect(modes.map(({ triggerModes }) => triggerModes)).toEqual([[0, 0, 255, 64]]);
  });
});
