/*
 * Turns what is picked on one remap panel into a record for the given key. It reads the choice
 * from the store and changes nothing there; undefined makes 设置改键 stop before it touches any
 * record.
 */
import { type KeyConfig, type KeyIdentity, MacroUtil, playableEventsOf } from '../../devices';
import type { AppStore } from '../app_store_shape';
import { comboOf } from './combo_keys';

export type RemapKind = '组合键' | '宏设置' | '功能键' | '鼠标按键';

/** The record of what the panel offers; nothing while nothing is picked there. */
export function pickedConfig(store: AppStore, kind: RemapKind, key: KeyIdentity): KeyConfig | undefined {
  const macro = store.currentSelectedMacro_键盘设置_宏设置;
  switch (kind) {
    case '组合键':
      if (store.改键_组合键列表_全局.length === 0) return undefined;
      return comboOf(key, store.改键_组合键列表_全局);
    case '宏设置':
      if (!macro.id) return undefined;
      // A macro type without a counterpart counts as repeat_times; a loopTime of 3 becomes a
      // repeatCount of 3.
      return {
        type: 'ConfigMacro',
        ...key,
        macro: playableEventsOf(macro),
        macroType: MacroUtil.uiMacroTypeToMacroType(macro.type) ?? 'repeat_times',
        repeatCount: macro.loopTime,
      };
    case '功能键':
      if (!store.改键_选中的特殊按键) return undefined;
      return { type: 'ConfigFunction', ...key, key: store.改键_选中的特殊按键 };
    case '鼠标按键':
      // Compared with null because the choice is a number, and 0 would be falsy.
      if (store.改键_选中的鼠标按键 === null) return undefined;
      return { type: 'ConfigMouse', ...key, key: store.改键_选中的鼠标按键 };
  }
}
