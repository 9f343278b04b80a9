/*
 * Sets up the shared appStore as the keyboard pages would and then calls the store operation that
 * applies the change. Most functions go through pick first, because many of these operations are
 * called without a key and depend on the selection left in the store. The advanced bindings also
 * fill an editor state beforehand, so selection and editor must both be set before the final call.
 * Nothing here waits for a device.
 */
import type { KeyConfigOf, MacroEvent } from '../../devices';
import { KeyCodeConverter } from '../../keys';
import { appStore } from '../../store';

type MacroType = KeyConfigOf<'ConfigMacro'>['macroType'];

/** What a user does on the keyboard pages, by the store's own operations. */
export function pick(...keys: string[]): void {
  // One key and several keys go to different fields, and the unused field is emptied so that no
  // earlier selection survives.
  appStore.当前选中按键_单键 = keys.length === 1 ? keys[0]! : null;
  appStore.selectedKeys = keys.length > 1 ? keys : [];
}

export function bindCombination(key: string, ...combination: string[]): void {
  pick(key);
  appStore.改键_组合键列表_全局 = combination;
  appStore.设置改键('组合键');
}

/** A macro's steps that type a key as often as asked; each time takes four bytes of the device. */
export const typing = (times: number): MacroEvent[] =>
  Array.from({ length: times }, () => [
    { type: 'keyboard', action: 'down', value: 4 } as const,
    { type: 'delay', value: 5 } as const,
    { type: 'keyboard', action: 'up', value: 4 } as const,
    { type: 'delay', value: 5 } as const,
  ]).flat();

/**
 * `times` lengthens the macro itself: 3 gives 12 events, four for each stroke. `repeatCount` is
 * only stored beside it.
 */
export function bindMacro(
  key: string,
  times = 1,
  macroType: MacroType = 'repeat_times',
  repeatCount = 1,
): void {
  pick(key);
  appStore.addConfig({
    type: 'ConfigMacro',
    original: KeyCodeConverter.htmlCodeMapHIDCode(key)!,
    index: 0,
    macroType,
    repeatCount,
    macro: typing(times),
  });
}

export function disable(key: string): void {
  pick(key);
  appStore.禁用按键();
}

export function restore(...keys: string[]): void {
  pick(...keys);
  appStore.恢复按键_键盘设置页();
}

export const bindDynamicKeystroke = (key: string, ...rows: string[]): void =>
  bindDynamicKeystrokeAt(1.25, key, ...rows);

export function bindDynamicKeystrokeAt(mm: number, key: string, ...rows: string[]): void {
  pick(key);
  // Only the rows given are written below, so rows of an earlier binding must not remain.
  appStore.reset_高级键_动态键程();
  const editor = appStore.state_高级键_动态键程;
  rows.forEach((action, row) => {
    editor.array_组合键[row] = [action];
    // The last number is the row's own index: the third action gets [1, 0, 0, 2].
    editor.array_动态行程[row] = [1, 0, 0, row];
  });
  editor.触发行程 = mm;
  appStore.同步到设备_高级键_dks_组合键();
}

export function bindHoldTap(key: string, hold: string, tap: string, 按键时间 = 150): void {
  pick(key);
  Object.assign(appStore.state_高级键_按住单击, { 按住组合键: [hold], 单击组合键: [tap], 按键时间 });
  appStore.同步到设备_高级键_按住单击();
}

export function bindToggle(key: string, action: string, 类型: '长按' | '连点'): void {
  pick(key);
  Object.assign(appStore.state_高级键_切换开关, { 类型, 组合键: [action] });
  appStore.同步到设备_高级键_长按连点_TGL();
}

export function pair(按键1: string, 按键2: string): void {
  Object.assign(appStore.state_高级键_SnapKey, { 按键1, 按键2 });
  appStore.同步到设备_高级键_SnapKey();
}

/**
 * `change` has to do its store work synchronously, since the layer is reset as soon as it returns.
 */
export function onFnLayer(change: () => void): void {
  appStore.isFnLayer = true;
  change();
  appStore.isFnLayer = undefined;
}
