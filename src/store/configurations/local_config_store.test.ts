/*
 * Drives writeConfig from a stored item down to the device: a record is encoded, served by a
 * mocked item store under id '1' and written to a keyboard attached anew before each test. The
 * tests then look at the returned code, the keys of the device and the edit posted for the engine.
 * They share the device and the onRead hook, which lets a test change the current device or layer
 * while the store is being read.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { KeyConfig, MagnetismMode } from '../../devices';
import { type ImageLikeItem, ItemStore } from '../../driver_link';
import { KeyCodeConverter, MouseButton } from '../../keys';
import { appStore, configTypeOf, type WJ } from '..';
import type { PlainTravel } from '../keyboard/travel_records';
import { attachKeyboard } from '../test_support/attach_keyboard';
import { type ConfigRecord, encodeConfigRecord } from './config_record';

let device: WJ;
let onRead: () => void;

beforeEach(() => {
  appStore.deviceDic = {};
  device = attachKeyboard(appStore, { magnetism: true });
  onRead = () => {};
});

/**
 * The item gets its type from the device at the time of the call, so a test that turns the device
 * into a mouse must do so first. Without a localId in the record, it is opened by the strict rules
 * for somebody else's.
 */
async function write(record: ConfigRecord, mayChangeFn?: boolean): Promise<number> {
  const data = await encodeConfigRecord(record);
  const screen_type = configTypeOf(device);
  // onRead runs after writeConfig has noted the current place and before it compares it.
  vi.spyOn(ItemStore, 'getAllItems').mockImplementation(async () => {
    onRead();
    return [{ id: '1', screen_type, data } as ImageLikeItem];
  });
  return (await appStore.localConfigStore.writeConfig('1', mayChangeFn)).errCode;
}

const a = { original: 4, index: 0 };
/**
 * A mode for key 4 unless the fields name another. It has no travel of its own, and rapid trigger
 * is off.
 */
const mode = (fields: Partial<MagnetismMode>): MagnetismMode => ({
  mode: 'normal',
  option: 'normal',
  ...a,
  fire: false,
  firePressTravel: 0,
  fireLiftTravel: 0,
  ...fields,
});
const pairWith = (original: number) =>
  ({ option: 'snap', bindKeyOriginal: original, bindKeyIndex: 0 }) as const;
/**
 * Look the key up again after a write, which replaces the whole list of travels.
 */
const travelOf = (key: string) => device.磁轴.所有按键.find(({ 按键 }) => 按键 === key)!;
const remap = { type: 'combo', ...a, skey: 0, key: 5, key2: 0 } as const;

test('travels come as they were saved, but no deeper than the switch, and the switch stays', async () => {
  const partner = { bindKeyOriginal: 5, bindKeyIndex: 0 };
  // Both lift travels of 9 are too deep. With a dead zone of 0 the first is cut to the switch's
  // full range; with a dead zone of 1 the other ends at 2.3. The switch and the top dead zone of
  // 0.3 are not in the record.
  const magnetismModes = [
    mode({
      option: 'snap',
      ...partner,
      travel: 1.1,
      liftTravel: 9,
      deadZoneTravel: 0,
      fire: true,
      firePressTravel: 0.4,
    }),
    mode({ original: 6, travel: 9, liftTravel: 9, deadZoneTravel: 1 }),
  ];
  expect(await write({ magnetismModes })).toBe(0);
  expect(travelOf('KeyA')).toMatchObject({
    轴体: '磁玉',
    RT: true,
    rt按下: 0.4,
    行程设置: { 行程按下: 1.1, 行程抬起: appStore.选中按键行程最大值, 死区: 0, 顶部死区: 0.3 },
  });
  // Deeper, its dead zone would swallow it.
  expect(travelOf('KeyC').行程设置).toMatchObject({ 行程按下: 2.3, 行程抬起: 2.3, 死区: 1 });
  expect(device.磁轴.snapKeys).toEqual([{ key1: 'KeyA', key2: 'KeyB' }]);
});

test('distances and times are held within what the pages offer for this model, at both ends', async () => {
  // One number drives every limit: 10 asks for 60000 ms of hold time and 0 for 0 ms, beyond the
  // range of 10 to 1000 on either side.
  const all = (mm: number): MagnetismMode[] => [
    mode({
      ...{ travel: mm, liftTravel: mm, deadZoneTravel: mm, topDeadZoneTravel: mm },
      ...{ fire: true, firePressTravel: mm, fireLiftTravel: mm },
    }),
    mode({ original: 5, option: 'dks', dynamicTravel: mm, triggerModes: [1, 0, 0, 0] }),
    mode({ original: 6, option: 'mt', mt_time: 6000 * mm }),
  ];
  // The dynamic keystroke and the hold key come with an action, since a record with an advanced
  // function but nothing to send may be refused as damaged.
  const value: KeyConfig[] = [5, 6].map((original) => ({ ...remap, original }));
  const held = () => {
    const [plain, keystroke, hold] = ['KeyA', 'KeyB', 'KeyC'].map(travelOf);
    const { 行程按下, 行程抬起, 死区, 顶部死区 } = plain!.行程设置 as PlainTravel;
    const distances = [行程按下, 行程抬起, 死区, 顶部死区, plain!.rt按下, plain!.rt抬起];
    return [...distances, keystroke!.行程设置, hold!.行程设置];
  };
  expect(await write({ value, magnetismModes: all(10) })).toBe(0);
  // The dead zone is brought down to 1 first, which is why the travels stop at 2.3.
  const most = [2.3, 2.3, 1, 1, 2, 2, { 触发点行程: 2.5 }, { 按键时间: 1000 }];
  expect(held()).toMatchObject(most);
  expect(await write({ value, magnetismModes: all(0) })).toBe(0);
  const least = [0.1, 0.1, 0, 0, 0.01, 0.01, { 触发点行程: 0.5 }, { 按键时间: 10 }];
  expect(held()).toMatchObject(least);
});

test('a remap without a saved travel ends the advanced function that the key has here', async () => {
  // Set directly on the device, so that the write has an advanced function to end.
  travelOf('KeyA').行程设置 = { type: 'TGL', 改键: remap, 类型: '长按' };
  expect(await write({ value: [remap] })).toBe(0);
  expect(travelOf('KeyA').行程设置.type).toBe('行程设置');
  expect(device.KB改键设置.所有改键信息[0]!.configs).toEqual([remap]);
});

// The first row puts a good travel before the bad one, to show that nothing is applied halfway.
// Key 200 gives 7 and not 8 because lost partners are looked for before missing keys.
test.each([
  {
    why: 'a travel for a key that is not there',
    code: 8,
    record: { magnetismModes: [mode({ original: 6 }), mode({ original: 40 })] },
  },
  { why: 'a pair with a key that is not there', code: 8, record: { magnetismModes: [mode(pairWith(40))] } },
  { why: 'a pair with a key that is nowhere', code: 7, record: { magnetismModes: [mode(pairWith(200))] } },
  { why: 'no function that is known', code: 4, record: { value: [{ ...remap, type: 'x' }] } as never },
])('a configuration with $why changes nothing', async ({ record, code }) => {
  // Copies are needed, as a write changes these very objects.
  const before = structuredClone([device.磁轴, device.KB改键设置]);
  expect(await write(record)).toBe(code);
  expect(structuredClone([device.磁轴, device.KB改键设置])).toEqual(before);
  expect(device.按键修改动作).toBeUndefined();
});

/**
 * Each of these is refused in a stranger's record. The name 'toString' is inherited by any table
 * object, so a plain lookup would find it; the volume function has a cell that differs from the
 * one its name stands for; '火力' lacks the cell it needs.
 */
const unseen: KeyConfig[] = [
  { type: 'ConfigUnknown', ...a, value: [255, 255, 255, 255] },
  { type: 'ConfigGamepad', ...a, key: 'A' },
  { type: 'ConfigControlRecoil', ...a, method: 'normal', gunIndex: 0, bulletCount: 0, bulletValue: [] },
  { type: 'ConfigFunction', ...a, key: '音量加', value: [0, 0, 5, 0] },
  { type: 'ConfigFunction', ...a, key: 'toString' },
  { type: 'ConfigFunction', ...a, key: '火力' },
  { type: 'ConfigMouse', ...a, key: MouseButton.Key_1 },
  { type: 'ConfigMouse', ...a, key: MouseButton.Left, value: [0, 0, 5, 0] },
  { type: 'combo', ...a, skey: 0, key: 0xffff_ffff, key2: 0 },
  { type: 'combo', ...a, skey: 0, key: 0, key2: 0 },
  // Another name of the key.
  { type: 'forbidden', original: 0x400, index: 0 },
  { type: 'ConfigMT', ...a, keyCode: 0, keyCode2: 0, time: 200 },
  { type: 'ConfigSnap', ...a, number: 0, keyCode: 4 },
  ...[
    [],
    [{ type: 'keyboard', action: 'down', value: 224 } as const],
    // The device would take it for a button of a mouse, and the pages for nothing.
    [{ type: 'keyboard', action: 'up', value: 240 } as const],
  ].map((macro) => ({ type: 'ConfigMacro', ...a, macroType: 'on_off', repeatCount: 1, macro }) as const),
];

test.each(unseen)('only the own configuration may do what the pages do not show: $type', async (config) => {
  expect(await write({ localId: 'of somebody else', value: [config] })).toBe(4);
  // A localId equal to the item's id makes the record the user's own, which skips those checks.
  expect(await write({ localId: '1', value: [config] })).toBe(0);
});

test('a pair of somebody else opens whatever its number', async () => {
  const value = [4, 6, 7].flatMap((number) =>
    [0, 1].map((half) => {
      // Pair 4 gets keys 8 and 9, pair 6 gets 12 and 13, pair 7 gets 14 and 15, so no key is in
      // two pairs.
      const original = 2 * number + half;
      return { type: 'ConfigSnap', original, index: 0, number, keyCode: original } as const;
    }),
  );
  expect(await write({ localId: 'of somebody else', value })).toBe(0);
});

test.each<[string, ConfigRecord]>([
  ['a pair of one key', { magnetismModes: [mode({ option: 'snap' })] }],
  ['a key paired with itself', { magnetismModes: [mode(pairWith(4))] }],
  [
    'a key in two pairs',
    { magnetismModes: [mode(pairWith(5)), mode({ original: 5 }), mode({ original: 6, ...pairWith(5) })] },
  ],
  [
    'a pair with an advanced key',
    {
      value: [{ ...remap, original: 5 }],
      magnetismModes: [mode(pairWith(5)), mode({ original: 5, option: 'tgl_hold' })],
    },
  ],
  ['a toggle key without an action', { magnetismModes: [mode({ option: 'tgl_hold' })] }],
  [
    'a dynamic keystroke that is never sent',
    { value: [remap], magnetismModes: [mode({ option: 'dks', triggerModes: [0, 1, 1, 1] })] },
  ],
  ['two records for one key', { value: [remap, { type: 'forbidden', ...a }] }],
])('%s is refused as damaged', async (_, record) => {
  // Code 4 comes from opening the record, before the device is touched.
  expect(await write(record)).toBe(4);
  expect(device.按键修改动作).toBeUndefined();
});

test('the Fn key changes only where the user has said so, and on its own layer never', async () => {
  const fn = { original: KeyCodeConverter.htmlCodeMapHIDCode('Fn')!, index: 0 };
  const [base] = device.KB改键设置.所有改键信息;
  for (const config of [
    { type: 'forbidden', ...fn },
    { ...remap, ...fn },
  ] as const) {
    // The second round asks again, because a remap differs from the forbidden key that the first
    // round left.
    expect(await write({ value: [config] })).toBe(10);
    expect(base!.configs).not.toContainEqual(config);
    expect(await write({ value: [config] }, true)).toBe(0);
    // It does that already.
    expect(await write({ value: [config] })).toBe(0);
  }
  // Giving Fn back its original function needs no consent.
  expect(await write({ value: [] })).toBe(0);

  // The Fn key is dropped from the record here, and the rest is still written.
  expect(await write({ fn: true, value: [{ ...remap, ...fn }, remap] })).toBe(0);
  expect(device.KB改键设置.所有Fn改键信息[0]!.configs).toEqual([remap]);
});

test('it goes to the device and layer that the user was looking at, or nowhere', async () => {
  const other = attachKeyboard(appStore, { id: 2 });
  const turnTo = ({ deviceType }: WJ) =>
    appStore.setCurrentDeviceIdAddr(deviceType.id!, String(deviceType.devAddr));
  turnTo(device);
  // The device changes during the read; further down it is the layer that does.
  onRead = () => turnTo(other);
  expect(await write({ value: [remap] })).toBe(6);
  turnTo(device);
  onRead = () => {
    device.KB改键设置.当前按键层 = 1;
  };
  expect(await write({ value: [remap] })).toBe(6);
  expect([device.按键修改动作, other.按键修改动作]).toEqual([undefined, undefined]);
});

test('it cannot take the last left click from a mouse', async () => {
  device.deviceType.type = 'mouse';
  const off = { type: 'forbidden', original: MouseButton.Left, index: 0 } as const;
  const moved = { type: 'ConfigMouse', original: MouseButton.Back, index: 0, key: MouseButton.Left } as const;
  // The record opens, since a lack of left clicks is left for the write to report with its own
  // message.
  expect(await write({ value: [off] })).toBe(9);
  expect(await write({ value: [off, moved] })).toBe(0);
  const own = { type: 'ConfigMouse', original: MouseButton.Left, index: 0, key: MouseButton.Left } as const;
  // Two records for one button are refused, even though one of them keeps the left click.
  expect(await write({ value: [own, off] })).toBe(4);
  // Its cell, in the form of a key's code.
  expect(await write({ value: [{ ...off, original: 0x0100_f000 }] })).toBe(4);
  // Not every mouse that has a place for it has the button too.
  expect(await write({ value: [off, { ...moved, original: MouseButton.Dpi }] })).toBe(4);
});

test.each([
  [8000, 8000],
  [123, undefined],
])('a rate of %i Hz is set to %s, once the keys are there', async (reportRate, expected) => {
  // 123 is not among the offered rates, so it is left out while the keys are written all the same.
  vi.spyOn(appStore, 'reportRateOptionList', 'get').mockReturnValue([8000, 1000]);
  expect(await write({ value: [], reportRate })).toBe(0);
  expect(device.waitingKeyEdits.at(-1)?.reportRate).toBe(expected);
});
