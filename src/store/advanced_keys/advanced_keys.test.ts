/*
 * Drives the editors for advanced keys through the store and reads the outcome from the records of
 * the attached keyboard. Several tests then reset the editor and load the binding back, which
 * shows that the records alone are enough to restore it. Each test has a new store and keyboard.
 * The second group marks the board as one without magnetic switches, so the same calls write
 * remaps into `configs` instead of travel records.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { createAppStore } from '../app_store';
import type { AppStore } from '../app_store_shape';
import type { WJ } from '../device_state/wj';
import { attachKeyboard, pick } from '../test_support/attach_keyboard';

let store: AppStore;
let device: WJ;
/**
 * Looked up at each call, so that an assertion sees the present list even when the store has put a
 * new one in place of the old.
 */
const configs = () => device.KB改键设置.所有改键信息[0]!.configs;
const record = (key: string) => device.磁轴.所有按键.find((other) => other.按键 === key)!;

beforeEach(() => {
  store = createAppStore();
  device = attachKeyboard(store);
});

describe('on magnetic switches', () => {
  test('a dynamic keystroke is bound in place of a remap, and loads again', () => {
    // 4 is the HID code of KeyA, so this remap sits on the key that is bound next and must be gone
    // afterwards.
    configs().push({ type: 'forbidden', original: 4, index: 0 });
    pick(store, 'KeyA');
    // KeyB, KeyC and KeyD fill the row, so KeyW is left out. The second click on KeyB takes it
    // away again, which leaves KeyC and KeyD.
    for (const key of ['KeyB', 'KeyC', 'KeyD', 'KeyW', 'KeyB']) store.handleClick_组合键_动态行程(key);
    store.state_高级键_动态键程.array_动态行程[0] = [1, 2, 3, 0];
    store.state_高级键_动态键程.触发行程 = 1.234;
    expect(store.同步到设备_高级键_dks_组合键()).toBe(true);
    expect(configs()).toEqual([]);
    expect(device.按键修改动作).toMatchObject({ type: '磁轴修改', keys: ['KeyA'] });
    // A combination holds its keys as HID codes in the order `skey`, `key`, `key2`, with 0 for an
    // empty place: KeyC and KeyD become 6, 7 and 0.
    const row = (skey: number, key: number, 动态行程: number[]) => ({
      改键: { type: 'combo', original: 4, index: 0, skey, key, key2: 0 },
      动态行程,
    });
    const none = row(0, 0, [0, 0, 0, 0]);
    // The travel of 1.234 is stored with two decimals, and rows without keys are written too, as
    // zeros, so that the record has four rows.
    expect(record('KeyA')).toMatchObject({
      轴体: '磁玉',
      行程设置: { 触发点行程: 1.23, 修改按键: [row(6, 7, [1, 2, 3, 0]), none, none, none] },
    });

    // Without the reset, the checks below could pass on what was left in the editor.
    store.reset_高级键_动态键程();
    store.同步到界面_高级键_动态键程();
    expect(store.state_高级键_动态键程.触发行程).toBe(1.23);
    expect(store.comboKeysAtRow(0)).toEqual(['KeyC', 'KeyD']);
    expect(store.高级键_当前绑定项).toMatchObject([{ type: 'DKS', originalKeys: ['KeyA'] }]);
    // KeyB has no dynamic keystroke, so loading it must empty the rows that KeyA filled.
    pick(store, 'KeyB');
    store.同步到界面_高级键_动态键程();
    expect(store.comboKeysAtRow(0)).toEqual([]);
  });

  test('hold/tap and toggle keep up to three keys for each half', () => {
    pick(store, 'KeyA');
    Object.assign(store.state_高级键_按住单击, { 按住组合键: ['KeyB', 'KeyC'], 单击组合键: ['KeyD'] });
    expect(store.同步到设备_高级键_按住单击()).toBe(true);
    // KeyB and KeyC are 5 and 6, KeyD is 7; the time is the editor's usual one, as the test sets
    // none.
    expect(record('KeyA').行程设置).toMatchObject({
      按住_改键: { skey: 5, key: 6 },
      单击_改键: { skey: 7, key: 0 },
      按键时间: 200,
    });
    store.reset_高级键_按住单击();
    // Set to the other half first, to show that loading goes back to the hold half.
    store.state_高级键_按住单击.当前选中按钮 = '单击';
    store.同步到界面_高级键_按住单击();
    expect(store.state_高级键_按住单击).toMatchObject({
      当前选中按钮: '按住',
      按住组合键: ['KeyB', 'KeyC'],
      单击组合键: ['KeyD'],
    });

    Object.assign(store.state_高级键_切换开关, { 类型: '连点', 组合键: ['KeyB'] });
    expect(store.同步到设备_高级键_长按连点_TGL()).toBe(true);
    store.reset_高级键_切换开关();
    store.同步到界面_高级键_切换开关();
    expect(store.state_高级键_切换开关).toEqual({ 类型: '连点', 组合键: ['KeyB'] });
  });

  test('a key that cannot take a function keeps its remap and says no', () => {
    // 8 is the HID code of KeyE. A function that deleted the remap before it found that it cannot
    // bind would empty this list.
    configs().push({ type: 'forbidden', original: 8, index: 0 });
    for (const key of ['KeyE', null]) {
      store.当前选中按键_单键 = key;
      expect(store.同步到设备_高级键_dks_组合键()).toBe(false);
      expect(store.同步到设备_高级键_按住单击()).toBe(false);
      expect(store.同步到设备_高级键_长按连点_TGL()).toBe(false);
    }
    Object.assign(store.state_高级键_SnapKey, { 按键1: 'KeyA', 按键2: 'KeyE' });
    expect(store.同步到设备_高级键_SnapKey()).toBe(false);
    expect(device.磁轴.snapKeys).toEqual([]);
    expect(configs()).toHaveLength(1);
    // A refusal must not announce a change of keys either.
    expect(device.按键修改动作).toBeUndefined();
  });

  test('a pair takes the place of the older functions of both keys', () => {
    pick(store, 'KeyA');
    store.同步到设备_高级键_dks_组合键();
    Object.assign(store.state_高级键_SnapKey, { 按键1: 'KeyB', 按键2: 'KeyC' });
    expect(store.同步到设备_高级键_SnapKey()).toBe(true);
    expect(device.按键修改动作).toMatchObject({ type: 'snap', keys: ['KeyB', 'KeyC'] });

    // KeyA still has its dynamic keystroke and KeyB is paired with KeyC. The new pair ends both,
    // so one pair is left and KeyA's record is back to plain travel settings.
    Object.assign(store.state_高级键_SnapKey, { 按键1: 'KeyA', 按键2: 'KeyB' });
    store.同步到设备_高级键_SnapKey();
    expect(device.磁轴.snapKeys).toEqual([{ key1: 'KeyA', key2: 'KeyB' }]);
    expect(record('KeyA').行程设置.type).toBe('行程设置');
    // A pair that was bound empties the editor.
    expect(store.state_高级键_SnapKey.按键1).toBeNull();
  });

  test('a pair that the keyboard told from both sides is dissolved whole', () => {
    const pair = { key1: 'KeyA', key2: 'KeyB' };
    device.磁轴.snapKeys = [pair, { key1: 'KeyB', key2: 'KeyA' }, { key1: 'KeyC', key2: 'KeyD' }];
    // Named in the opposite order to the first record: both records of the pair must go, whichever
    // key comes first, while the pair of KeyC and KeyD stays.
    store.resetSnapKey('KeyB', 'KeyA');
    expect(device.磁轴.snapKeys).toEqual([{ key1: 'KeyC', key2: 'KeyD' }]);
    expect(device.按键修改动作).toMatchObject({ type: '恢复按键', keys: ['KeyB', 'KeyA'] });
  });

  test('one brand keeps the chosen keys in the editor', () => {
    device.deviceType.company = 'vornel';
    Object.assign(store.state_高级键_SnapKey, { 按键1: 'KeyA', 按键2: 'KeyB' });
    // The result is undefined here, not true, so a caller cannot take every result but true for a
    // refusal.
    expect(store.同步到设备_高级键_SnapKey()).toBeUndefined();
    expect(store.state_高级键_SnapKey.按键1).toBe('KeyA');
  });
});

describe('without magnetic switches', () => {
  beforeEach(() => {
    // The editors ask for this at each call, so it works although the store was made before.
    device.deviceType.other = { noMagneticSwitch: true };
  });

  test('hold/tap is a remap with one key for each half', () => {
    pick(store, 'KeyA');
    Object.assign(store.state_高级键_按住单击, { 按住组合键: ['KeyB', 'KeyC'], 单击组合键: ['KeyD'] });
    expect(store.同步到设备_高级键_按住单击()).toBe(true);
    // `keyCode` is the tap half (KeyD, 7) and `keyCode2` the hold half (KeyB, 5). KeyC has no
    // place in such a remap and is dropped.
    expect(configs()).toEqual([
      { type: 'ConfigMT', original: 4, index: 0, keyCode: 7, keyCode2: 5, time: 200 },
    ]);
    expect(device.按键修改动作).toMatchObject({ type: '改键', keys: ['KeyA'] });
  });

  test('a pair is two remaps with a number of its own, and the only records of its keys', () => {
    // An older remap of KeyA, which the first pair has to remove.
    configs().push({ type: 'combo', original: 4, index: 0, skey: 9, key: 0, key2: 0 });
    const numbers: number[] = [];
    for (let pair = 0; pair < 7; pair += 1) {
      Object.assign(store.state_高级键_SnapKey, { 按键1: 'KeyA', 按键2: 'KeyB' });
      store.同步到设备_高级键_SnapKey();
      // 4 and 5 are KeyA and KeyB. The old combination, or the pair of an earlier round, would
      // make this more than two.
      const own = configs().filter(({ original }) => original === 4 || original === 5);
      expect(own).toHaveLength(2);
      const { number } = own[0] as { number: number };
      expect(own[1]).toMatchObject({ type: 'ConfigSnap', number, keyCode: 5 });
      numbers.push(number);
      // The next pair must count on from this one.
      configs().push({ type: 'ConfigSnap', original: 100 + pair, index: 0, number, keyCode: 1 });
    }
    expect(numbers).toEqual([0, 1, 2, 3, 4, 5, 6]);
  });

  test('a pair with a media key is refused: the keyboard could not name it', () => {
    Object.assign(store.state_高级键_SnapKey, { 按键1: 'KeyA', 按键2: 'AudioVolumeUp' });
    expect(store.同步到设备_高级键_SnapKey()).toBe(false);
    // Not even the half for KeyA may be written.
    expect(configs()).toEqual([]);
  });

  test('a remap of either key ends their pair', () => {
    Object.assign(store.state_高级键_SnapKey, { 按键1: 'KeyA', 按键2: 'KeyB' });
    store.同步到设备_高级键_SnapKey();
    pick(store, 'KeyB');
    store.改键_组合键列表_全局 = ['KeyC'];
    store.设置改键();
    // KeyB was remapped, but KeyA is asked: its partner must be free as well.
    expect(store.getIsSnapKey('KeyA')).toBe(false);
    expect(device.按键修改动作).toMatchObject({ type: '改键', keys: ['KeyB'] });
  });
});

test('a tab gets a fresh editor also when it is set again', () => {
  store.state_高级键_SnapKey.按键1 = 'KeyA';
  // The MDS tab clears the SnapKey state because both tabs share that editor.
  store.openAdvancedKeysTab('MDS');
  expect(store.state_高级键_SnapKey.按键1).toBeNull();
  store.state_高级键_SnapKey.按键1 = 'KeyA';
  store.openAdvancedKeysTab('MDS');
  expect(store.state_高级键_SnapKey.按键1).toBeNull();
});
