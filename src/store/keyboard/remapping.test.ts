/*
 * Runs remapping, disabling and restoring through the store and checks both results of an action:
 * the records in the device state and the key edit left in 按键修改动作. Every test starts with a new
 * store and keyboard, while the toast mock is shared and cleared in between. The usual course is
 * to pick a key, make a choice, confirm it, then compare the records. Key codes in the
 * expectations are 4 for KeyA, 5 for KeyB, 6 for KeyC and 44 for both space keys.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import type { KeyConfig } from '../../devices';
import { registerToastView } from '../../driver_link';
import { createAppStore } from '../app_store';
import type { AppStore } from '../app_store_shape';
import type { WJ } from '../device_state/wj';
import { attachKeyboard, pick } from '../test_support/attach_keyboard';

const toast = vi.fn();
// Refusals are shown through showToast, so this mock lets a test count them.
registerToastView(toast);

let store: AppStore;
let device: WJ;
/**
 * Functions rather than values, because beforeEach replaces the device and an action may replace a
 * record's contents.
 */
const baseConfigs = () => device.KB改键设置.所有改键信息[0]!.configs;
const fnConfigs = () => device.KB改键设置.所有Fn改键信息[0]!.configs;
const record = (key: string) => device.磁轴.所有按键.find((other) => other.按键 === key)!;

function remapTo(key: string, combo: string[]) {
  pick(store, key);
  // Set after the pick, since moving from one key to another empties the combination.
  store.改键_组合键列表_全局 = combo;
  store.设置改键();
}

beforeEach(() => {
  toast.mockClear();
  store = createAppStore();
  device = attachKeyboard(store);
});

describe('a remap', () => {
  test('of each kind becomes a record of the key, and an edit for the keyboard', () => {
    const cases: [Parameters<AppStore['设置改键']>[0], () => void, object][] = [
      ['组合键', () => (store.改键_组合键列表_全局 = ['KeyC']), { type: 'combo', skey: 6, key: 0, key2: 0 }],
      ['功能键', () => (store.改键_选中的特殊按键 = '静音'), { type: 'ConfigFunction', key: '静音' }],
      ['鼠标按键', () => (store.改键_选中的鼠标按键 = -1000), { type: 'ConfigMouse', key: -1000 }],
      [
        '宏设置',
        () => {
          // One key press without a release: it is expected below as a down event with value 4,
          // followed by a delay of 0.
          const event = [{ type: 'keyboard', keyCode: 'KeyA', isDown: true } as const];
          const macro = { id: '1', name: 'm', delay: 1, loopTime: 3, type: '循环次数', event } as const;
          store.currentSelectedMacro_键盘设置_宏设置 = { ...macro, event: [...event] };
        },
        {
          type: 'ConfigMacro',
          macro: [
            { type: 'keyboard', action: 'down', value: 4 },
            { type: 'delay', value: 0 },
          ],
          macroType: 'repeat_times',
          repeatCount: 3,
        },
      ],
    ];
    for (const [kind, choose, config] of cases) {
      pick(store, 'KeyB');
      // Nothing is chosen for this kind yet, so pickedConfig gives undefined and the call returns
      // early. KeyB stays selected for the second attempt.
      store.设置改键(kind);
      expect(device.按键修改动作, `${kind} without a choice`).toBeUndefined();
      choose();
      store.设置改键(kind);
      // One record in every round, although all kinds go to KeyB: putConfig replaces the record of
      // the same key instead of adding another.
      expect(baseConfigs()).toEqual([{ ...config, original: 5, index: 0 }]);
      // The edit names KeyB because putConfig reads the selected key before 设置改键 resets the
      // selection.
      expect(device.按键修改动作).toMatchObject({ type: '改键', keys: ['KeyB'] });
      expect(store.当前选中按键_单键).toBeNull();
      // Cleared so that the check without a choice in the next round does not see this edit.
      device.按键修改动作 = undefined;
    }
    expect([store.getIs改键('KeyB'), store.getIs改键('KeyA')]).toEqual([true, false]);
  });

  test('on the Fn layer leaves the base layer and the travel alone', () => {
    store.isFnLayer = true;
    remapTo('KeyB', ['KeyC']);
    expect(baseConfigs()).toEqual([]);
    expect(fnConfigs()).toHaveLength(1);
    expect(device.按键修改动作).toMatchObject({ type: 'fn键', keys: ['KeyB'] });
    expect(store.getIs改键('KeyB')).toBe(true);
    // getIs改键 reads the layer on screen, so leaving the Fn layer changes its answer for the same
    // key. The flag goes back to undefined, as its type has no false.
    store.isFnLayer = undefined;
    expect(store.getIs改键('KeyB')).toBe(false);
  });

  test('drives out the advanced function of the key, but keeps its SnapKey pair', () => {
    record('KeyB').行程设置 = {
      type: 'TGL',
      改键: { type: 'combo', original: 5, index: 0, skey: 6, key: 0, key2: 0 },
      类型: '长按',
    };
    store.addSnapKey('KeyA', 'KeyD');
    remapTo('KeyB', ['KeyC']);
    remapTo('KeyA', ['KeyC']);
    // The toggle function gives way to plain travel with a press depth of 2.
    expect(record('KeyB')).toMatchObject({ 轴体: '磁玉', 行程设置: { type: '行程设置', 行程按下: 2 } });
    // The pair survives the remap of KeyA because this board does not set noMagneticSwitch; with
    // that set, 设置改键 would remove the pair too.
    expect(device.磁轴.snapKeys).toHaveLength(1);
    expect(device.按键修改动作).toMatchObject({ type: '改键', keys: ['KeyA'] });
  });

  test('that is refused changes nothing, not even an advanced function', () => {
    const macro = { id: '1', name: 'm', delay: 1, loopTime: 1, type: '按下播放', event: [] } as const;
    // Makes KeyB a knob key, for which a macro of the type 按下播放 is refused.
    device.deviceType.other = { knobKeyCodes: ['KeyB'] };
    record('KeyB').行程设置 = {
      type: 'TGL',
      改键: { type: 'forbidden', original: 5, index: 0 },
      类型: '长按',
    };
    pick(store, 'KeyB');
    store.currentSelectedMacro_键盘设置_宏设置 = { ...macro, event: [] };
    store.设置改键('宏设置');
    // The layer is being changed: its records are not there yet.
    store.板载 = 1;
    // No layer record is found, so 设置改键 returns before the loop that removes advanced functions.
    // That order keeps the TGL record checked below.
    remapTo('KeyB', ['KeyC']);
    store.板载 = 0;
    expect(record('KeyB').行程设置.type).toBe('TGL');
    remapTo('Fn', ['KeyC']);
    expect(store.isShowFnKeySettingToast).toBe(true);
    expect(baseConfigs()).toEqual([]);
    expect(device.按键修改动作).toBeUndefined();
    // One toast for the macro on the knob and one for Fn; the remap without layer records is
    // dropped silently.
    expect(toast).toHaveBeenCalledTimes(2);
  });
});

describe('disabling and restoring', () => {
  test('a disabled key has one record left, leaves its pair and is listed', () => {
    remapTo('KeyA', ['KeyC']);
    store.addSnapKey('KeyA', 'KeyD');
    pick(store, 'KeyA');
    store.禁用按键();
    // The combination made first has been replaced, not joined, by the forbidden record.
    expect(baseConfigs()).toEqual([{ type: 'forbidden', original: 4, index: 0 }]);
    // Disabling breaks up the pair, whereas a remap on such a board keeps it.
    expect(device.磁轴.snapKeys).toEqual([]);
    expect(device.按键修改动作).toMatchObject({ type: '改键', keys: ['KeyA'] });
    expect(store.禁用按键列表).toEqual(['KeyA']);
    expect([store.getIs禁用('KeyA'), store.getIs改键('KeyA')]).toEqual([true, false]);
  });

  test('restoring takes back the remaps, travels and advanced functions of all selected keys', () => {
    // The default of 2.5 comes back below as 行程抬起, while the downDefault of 0 leaves 行程按下 at 2.
    device.deviceType.other = { travelSetting: { travel: { default: 2.5, downDefault: 0 } } };
    for (const key of ['KeyA', 'KeyB', 'KeyC']) remapTo(key, ['KeyD']);
    const hold: KeyConfig = { type: 'combo', original: 5, index: 0, skey: 6, key: 0, key2: 0 };
    Object.assign(record('KeyB'), {
      RT: true,
      行程设置: { type: 'MT', 按住_改键: hold, 单击_改键: hold, 按键时间: 200 },
    });
    store.当前选中按键_单键 = 'KeyA';
    // KeyA is both the single key and one of several; the edit below has to name it once, and
    // first.
    store.selectedKeys = ['KeyB', 'KeyA'];
    store.恢复按键_键盘设置页();
    // Code 6 is KeyC, which was remapped but not selected, so its record stays.
    expect(baseConfigs().map((config) => config.original)).toEqual([6]);
    expect(device.按键修改动作).toMatchObject({ type: '恢复按键', keys: ['KeyA', 'KeyB'] });
    expect(record('KeyA')).toMatchObject({ rt按下: 0.2, 行程设置: { 行程按下: 2, 行程抬起: 2.5 } });
    expect(record('KeyB')).toMatchObject({ RT: false, 行程设置: { type: '行程设置', 行程抬起: 2.5 } });
  });
});

describe('two keys of one kind', () => {
  test('on the base layer keep records of their own', () => {
    // Both space keys have code 44 and differ by index, so matching by code alone would let one
    // overwrite the other.
    remapTo('Space', ['KeyC']);
    remapTo('Space_index1', ['KeyD']);
    pick(store, 'Space_index1');
    store.禁用按键();
    expect(baseConfigs()).toMatchObject([
      { type: 'combo', original: 44, index: 0 },
      { type: 'forbidden', original: 44, index: 1 },
    ]);
    expect(store.禁用按键列表).toEqual(['Space_index1']);
  });

  test('on the Fn layer are cleared and restored one by one', () => {
    store.isFnLayer = true;
    remapTo('Space', ['KeyC']);
    remapTo('Space_index1', ['KeyD']);
    pick(store, 'Space_index1');
    store.Fn层设置_清空功能();
    expect(fnConfigs()).toMatchObject([
      { type: 'combo', index: 0 },
      { type: 'forbidden', index: 1 },
    ]);
    // Space is listed although it was not cleared: its combination sends KeyC and holds 44 in no
    // slot.
    expect(store.fn_清空功能列表).toEqual(['Space', 'Space_index1']);

    pick(store, 'Space_index1');
    store.恢复按键_Fn层设置页();
    // Restoring removes the forbidden record entirely; the combination of the other space key is
    // untouched.
    expect(fnConfigs()).toMatchObject([{ type: 'combo', index: 0 }]);
    expect(device.按键修改动作).toMatchObject({ type: '恢复fn键', keys: ['Space_index1'] });
  });
});
