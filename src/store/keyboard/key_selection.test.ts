/*
 * Checks the key selection of the store against a keyboard attached by attachKeyboard. The tests
 * call store methods or set accessors that forward to them, then read back selectedKeys, the
 * isSelected flags and the highlight flag. The picture's flags and selectedKeys are separate
 * state, so some tests check both.
 */
import { expect, test } from 'vitest';
import { createAppStore } from '../app_store';
import { KeyboardSettingsSubpage } from '../pages';
import { attachKeyboard } from '../test_support/attach_keyboard';

test('selecting all leaves out keys that the travel tab cannot set, and loads a travel record', () => {
  const store = createAppStore();
  const device = attachKeyboard(store, {
    other: { knobKeyCodes: ['KeyC'], membranceSwitchKeyHidCodeSet: new Set([5]) },
  });
  store.keyboardState = store.initKeyboardState(['KeyA', 'KeyB', 'KeyC', 'KeyD']);
  store.selectAll();
  expect(store.selectedKeys).toEqual(['KeyA', 'KeyB', 'KeyD']);

  store.current键盘设置页SubpageIndex = KeyboardSettingsSubpage.磁轴设置;
  // KeyD is the last key that selectAll hands to 同步选中按键行程设置, so its 1.2 has to show in the editor
  // state below.
  Object.assign(device.磁轴.所有按键.find((record) => record.按键 === 'KeyD')!.行程设置, { 行程按下: 1.2 });
  // selectAll empties selectedKeys but leaves old isSelected flags standing; without this call
  // KeyB would stay marked from the first round.
  store.取消选择();
  store.selectAll();
  expect(store.selectedKeys).toEqual(['KeyA', 'KeyD']);
  expect(store.keyboardState.keys['KeyB']!.isSelected).toBe(false);
  expect(store.state_行程设置.按下行程).toBe(1.2);
});

test('only the way from "all" to "several" ends the selection', () => {
  const store = createAppStore();
  attachKeyboard(store);
  const selectAll = () => {
    store.selectAll();
    // selectAll does not change the mode, so it is set here; the setter forwards to
    // switchSelectionMode.
    store.按键选择方式 = '全选';
  };
  selectAll();
  store.按键选择方式 = '单选';
  expect(store.selectedKeys).not.toEqual([]);
  // The mode is 单选 by now, and 单选 to 拖选 would keep the selection, so the start from 全选 is set up
  // again.
  selectAll();
  store.按键选择方式 = '拖选';
  expect(store.selectedKeys).toEqual([]);
  expect(Object.values(store.keyboardState.keys).some((key) => key.isSelected)).toBe(false);
});

test('choosing a key ends the request to choose one', () => {
  const store = createAppStore();
  attachKeyboard(store);
  for (const choose of [
    () => store.set当前选中按键('KeyA'),
    store.selectAll,
    () => store.当前选中按键_多键,
  ]) {
    // Raised anew for every way of choosing. The last way is a mere read, which lowers the flag
    // because selectAll has left keys selected.
    store.isHighlightKeyboard = true;
    choose();
    expect(store.isHighlightKeyboard).toBe(false);
  }
});

test('a combination may be picked before its key; another key begins without it, but with the function and the macro', () => {
  const store = createAppStore();
  attachKeyboard(store);
  store.handleClick_组合键('KeyC');
  store.set当前选中按键('KeyA');
  store.改键_选中的特殊按键 = '静音';
  store.currentSelectedMacro_键盘设置_宏设置 = { ...store.currentSelectedMacro_键盘设置_宏设置, id: '1' };
  store.set当前选中按键('KeyA');
  expect(store.改键_组合键列表_全局).toEqual(['KeyC']);
  for (const next of ['KeyB', null]) {
    // KeyB replaces KeyA, then null replaces KeyB; both differ from the key before, so both empty
    // the list.
    store.改键_组合键列表_全局 = ['KeyC'];
    store.set当前选中按键(next);
    expect(store.改键_组合键列表_全局).toEqual([]);
  }
  expect(store.改键_选中的特殊按键).toBe('静音');
  expect(store.currentSelectedMacro_键盘设置_宏设置.id).toBe('1');
});

test('the system keys of the Fn layer follow the current model', () => {
  const store = createAppStore();
  const device = attachKeyboard(store, { other: { forceSystemKeyCodes: ['Win_l'] } });
  // Code 4 is KeyA and code 5 is KeyB: the ConfigUnknown record makes its key a system key, the
  // forbidden one does not.
  device.KB改键设置.所有Fn改键信息[0]!.configs.push(
    { type: 'ConfigUnknown', original: 4, index: 0, value: [19, 1, 0, 0] },
    { type: 'forbidden', original: 5, index: 0 },
  );
  expect([...store.系统按键].sort()).toEqual(['Fn', 'KeyA', 'Win_l']);
  expect(store.checkIsSystemKey('KeyA')).toBe(false);
  store.isFnLayer = true;
  expect(store.checkIsSystemKey('KeyA')).toBe(true);
});
