/*
 * Goes through the catalogue's keyboards with magnetic switches, makes each the current device of
 * one store, and collects the switch types that lack a text or a colour.
 */
import { expect, test } from 'vitest';
import { modelRows } from '../../catalogue';
import { loadStringsTable } from '../../JSON';
import { createAppStore } from '../app_store';
import { attachKeyboard } from '../test_support/attach_keyboard';

test('every switch type that a model offers has a text and a colour', async () => {
  const store = createAppStore();
  const strings = await loadStringsTable('cn');
  const nameless: string[] = [];
  for (const row of modelRows) {
    if (row.type !== 'keyboard' || row.other?.noMagneticSwitch) continue;
    // Drops the keyboard of the row before, so that each model starts from an empty dictionary.
    store.deviceDic = {};
    attachKeyboard(store, row);
    store.setCurrentDeviceIdAddr(row.id, 'port1');
    for (const type of store.supportedSwitchTypes) {
      const hasText = (store.switchDisplayText[type] ?? type) in strings;
      if (!hasText || !(type in store.轴体颜色字典)) nameless.push(`${row.id} ${type}`);
    }
  }
  expect(nameless).toEqual([]);
});
