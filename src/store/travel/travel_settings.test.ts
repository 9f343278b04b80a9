/*
 * Runs the travel settings of a real store on a keyboard record built by hand. Before each test
 * local storage is emptied and a new store and keyboard are attached; the tests then call setters
 * and compare key records, page state and the posted edit. The variables `store` and `device` are
 * replaced by every attach, so helpers read them when called and not before.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import type { TravelForm } from '../../devices';
import type { KeyboardRecord } from '../../driver_link';
import { createAppStore } from '../app_store';
import type { AppStore } from '../app_store_shape';
import type { WJ } from '../device_state/wj';
import { attachKeyboard, pick } from '../test_support/attach_keyboard';
import { takeUpRtStab } from './rt_stabiliser';

let store: AppStore;
let device: WJ;
/**
 * Searched anew at each call, because a setter may put another object in the record's place.
 */
const record = (key: string) => device.磁轴.所有按键.find((other) => other.按键 === key)!;
/**
 * Its type is not "行程设置", which is how the store tells an advanced function from plain travel.
 */
const toggle: TravelForm = { type: 'TGL', 改键: { type: 'forbidden', original: 5, index: 0 }, 类型: '长按' };

function attach(given: Partial<KeyboardRecord> = {}) {
  store = createAppStore();
  device = attachKeyboard(store, given);
}

beforeEach(() => {
  // The stabiliser's switch and value lie in local storage under the model's id, and every test
  // attaches the same id by default: without this they would leak into the next test.
  localStorage.clear();
  attach();
});

test('limits and steps come from the firmware, the brand and the model', () => {
  const limits = () => {
    const { 按下行程最大值, 按下行程步进, RT按下_最大值, 死区最大值 } = store.state_行程设置;
    return [按下行程最大值, 按下行程步进, RT按下_最大值, 死区最大值, store.travelPrecision];
  };
  // The maximum of 3.5 is read for a custom driver only, so 3.3 is expected to stand. The 0 of
  // firePress counts as none and leaves 2, while the travel step of 0.05 is taken.
  const travelSetting = { travel: { max: 3.5, step: 0.05 }, firePress: { max: 0, step: 0.01 } };
  const cases: [string, Partial<KeyboardRecord>, ReturnType<typeof limits>][] = [
    ['firmware 0x400', {}, [3.3, 0.01, 2, 1, 2]],
    ['firmware 0x500, told by USB alone', { version: { rf: 0, usb: 0x500 } }, [3.3, 0.005, 2, 1, 3]],
    ['firmware 0x2ff', { version: { usb: 0x2ff } }, [4, 0.1, 2.5, 4, 1]],
    ['a brand with longer travel', { company: 'vornel' }, [3.5, 0.01, 2, 1, 2]],
    ['a model with longer travel', { other: { maxTravel: 4 } }, [4, 0.01, 2, 1, 2]],
    ['limits of the catalogue', { other: { travelSetting } }, [3.3, 0.05, 2, 1, 2]],
  ];
  for (const [name, given, expected] of cases) {
    attach(given);
    expect(limits(), name).toEqual(expected);
  }
  // The keyboard of the last case is still attached. The catalogue would allow 1 here, but the
  // smaller 0.255 wins, and the limit itself is not rounded.
  device.磁轴.deepestDeadZones = { bottom: 65, top: 0.255 };
  expect(store.state_行程设置.topDeadZoneMax).toBe(0.255);
  // With no device attached, the limits must still be usable numbers.
  store = createAppStore();
  expect(limits(), 'no device').toEqual([3.3, 0.01, 2, 1, 2]);
});

describe('the travel of the selected keys', () => {
  test('is limited, rounded and posted for all of them', () => {
    pick(store, 'KeyA');
    // KeyA is chosen in two ways and must be posted once. NoRecord has no travel record, yet is
    // posted too.
    store.selectedKeys = ['KeyB', 'KeyA', 'NoRecord'];
    // The cases build on one another: after 1.2345 is stored as 1.23, NaN must leave it there. A
    // lift of 3.2 ends at 3 because the page's dead zone of 0.3 is taken off 3.3, whereas a press
    // may use the full 3.3.
    const cases: [() => void, object][] = [
      [() => store.设置按下(1.2345), { 行程按下: 1.23 }],
      [() => store.设置按下(Number.NaN), { 行程按下: 1.23 }],
      [() => store.设置按下(9), { 行程按下: 3.3 }],
      [() => store.设置抬起(3.2), { 行程抬起: 3 }],
      [() => store.设置抬起(0.05), { 行程抬起: 0.1 }],
      [() => store.设置死区(2), { 死区: 1 }],
      [() => store.设置顶部死区(0.456), { 顶部死区: 0.46 }],
    ];
    for (const [set, expected] of cases) {
      set();
      expect(record('KeyA').行程设置).toMatchObject(expected);
      expect(record('KeyB').行程设置).toMatchObject(expected);
    }
    expect(record('KeyC').行程设置).toMatchObject({ 行程按下: 2, 死区: 0.3 });
    expect(device.按键修改动作).toMatchObject({ type: '磁轴修改', keys: ['KeyA', 'KeyB', 'NoRecord'] });
    // The press travel reaches the page only through the dead zone setters, which load the last
    // changed key back into the page state.
    expect(store.state_行程设置).toMatchObject({ 按下行程: 3.3, 死区: 1, topDeadZone: 0.46 });
  });

  test('never falls below its lower limit, however large the dead zone', () => {
    // This firmware allows a dead zone as long as the whole travel: 4 less 4 leaves 0, so the
    // lower limit of 0.1 has to win.
    attach({ version: { usb: 0x2ff } });
    pick(store, 'KeyA');
    store.设置死区(4);
    store.设置抬起(3);
    // The setter above changes the record, this one the page state; each limits the value on its
    // own.
    store.set抬起键程(3);
    expect(record('KeyA').行程设置).toMatchObject({ 死区: 4, 行程抬起: 0.1 });
    expect(store.state_行程设置.抬起键程).toBe(0.1);
  });

  test('is shown as the key has it, also where the model bears a longer dead zone than others', () => {
    attach({ other: { travelSetting: { deadzone: { max: 3.7 } } } });
    pick(store, 'KeyA');
    // Both the key's setter and the page state limit the dead zone. If the state stopped at the
    // usual 1, the page would show 1 for a key that has 2.
    store.设置死区(2);
    expect([record('KeyA').行程设置, store.state_行程设置]).toMatchObject([{ 死区: 2 }, { 死区: 2 }]);
  });

  test('of a key with an advanced function stays, that of a paired key does not', () => {
    // Three kinds of key in one selection: KeyA keeps its advanced function, KeyB of the first
    // pair takes the new travel, and KeyD of the second pair is passed over. Rapid trigger reaches
    // KeyA all the same, with the page's 0.2 in place of its stored 0.
    record('KeyA').行程设置 = toggle;
    store.addSnapKey('KeyB', 'KeyC');
    store.addMDSKey('KeyD', 'KeyW');
    store.selectedKeys = ['KeyA', 'KeyB', 'KeyD'];
    store.设置按下(1);
    store.设置RT(true);
    expect(record('KeyA')).toMatchObject({ 行程设置: toggle, RT: true, rt按下: 0.2 });
    expect(record('KeyB').行程设置).toMatchObject({ 行程按下: 1 });
    expect(record('KeyD').行程设置).toMatchObject({ 行程按下: 2 });
  });

  test('rapid trigger keeps its distances when it is switched off', () => {
    pick(store, 'KeyA');
    // Setting one distance turns rapid trigger on. The other comes from the page as 0.2, since the
    // record held 0 while it was off.
    store.设置rt按下(0.333);
    expect(record('KeyA')).toMatchObject({ RT: true, rt按下: 0.33, rt抬起: 0.2 });
    store.设置RT(false);
    expect(record('KeyA')).toMatchObject({ RT: false, rt按下: 0.33 });
  });
});

test('an advanced record drives out the remap of that very key', () => {
  // Two remaps of one code that differ in the index alone, so matching by code only would remove
  // both.
  for (const index of [0, 1]) {
    device.KB改键设置.所有改键信息[0]!.configs.push({ type: 'forbidden', original: 44, index });
  }
  store.add磁轴({ ...record('Space_index1'), 行程设置: toggle });
  expect(device.KB改键设置.所有改键信息[0]!.configs).toEqual([{ type: 'forbidden', original: 44, index: 0 }]);
  expect(record('Space_index1').行程设置).toEqual(toggle);
});

test('the stabiliser remembers its last value for each model', () => {
  store.toggleRTStab();
  // Nothing is stored for this model yet, so switching on takes the first value.
  expect(device.磁轴.RTStab_value).toBe(25);
  store.设置RTStab(75);
  store.toggleRTStab();
  expect([device.磁轴.RTStab_value, store.getRTStabValue()]).toEqual([0, 0]);
  store.toggleRTStab();
  expect(store.getRTStabValue()).toBe(75);

  // Storage is not emptied here: the 75 is still there, but under the id of the other model.
  attach({ id: 7 });
  expect(store.getRTStabValue()).toBe(0);
});

test('the stabiliser works where the browser has no room left', () => {
  // Replaced on the prototype, because a property assigned to a Storage object becomes a stored
  // item.
  const full = vi.spyOn(Object.getPrototypeOf(localStorage), 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  vi.spyOn(console, 'error').mockImplementation(() => {});
  // The 50 cannot be kept, so the switch still reads as off; the toggle below therefore switches
  // on, and with the first value.
  takeUpRtStab(device.deviceType.id!, 50);
  store.同步磁轴设置页面数据();
  store.toggleRTStab();
  expect(device.磁轴.RTStab_value).toBe(25);
  // The prototype is shared, so later tests would fail to store anything without this.
  full.mockRestore();
});

test('the preset for gaming has another name on the keyboard', () => {
  store.state_行程设置.当前模式 = '游戏模式';
  store.state_行程设置.同步当前磁轴模式();
  expect(device.磁轴.磁轴键盘模式).toBe('dedira');
});

test('the page shows what the keyboard holds', () => {
  Object.assign(device.磁轴, { 防误触模式: true });
  // The records are loaded one after another into the same page state, so the last key is the one
  // that shows. Its distances are out of range on purpose: 5 is cut to 2, and 0 is raised to the
  // step of 0.01.
  record('Space_index1').RT = true;
  Object.assign(record('Space_index1'), { rt按下: 5, rt抬起: 0 });
  store.同步磁轴设置页面数据();
  expect(store.state_行程设置).toMatchObject({
    防误触: true,
    RT开启: true,
    RT按下_当前值: 2,
    RT抬起_当前值: 0.01,
  });
});
