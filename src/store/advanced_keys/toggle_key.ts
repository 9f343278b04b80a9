import type { AppStore } from '../app_store_shape';
import { comboOf, keysOfCombo, toggleComboKey } from '../keyboard/combo_keys';
import { travelRecordOf } from '../keyboard/key_records';
import { comboText } from './labels';
import { selectedMagneticKey } from './selected_key';

/** A key that holds a combination down, or repeats it, until it is pressed again. */
export const createState_高级键_切换开关 = () => ({
  类型: '长按' as '长按' | '连点',
  组合键: [] as string[],
});

export interface ToggleKey {
  state_高级键_切换开关: ReturnType<typeof createState_高级键_切换开关>;
  createState_高级键_切换开关: typeof createState_高级键_切换开关;
  reset_高级键_切换开关(): void;
  readonly text_高级键_切换开关_组合键: string;
  handleClick_高级键_切换开关_组合键(key: string): void;
  同步到界面_高级键_切换开关(): void;
  同步到设备_高级键_长按连点_TGL(): boolean;
}

export function createToggleKey(store: AppStore): ToggleKey {
  const state = () => store.state_高级键_切换开关;

  return {
    state_高级键_切换开关: createState_高级键_切换开关(),
    createState_高级键_切换开关,
    reset_高级键_切换开关() {
      store.state_高级键_切换开关 = createState_高级键_切换开关();
    },
    get text_高级键_切换开关_组合键() {
      return comboText(store, state().组合键, '+');
    },
    handleClick_高级键_切换开关_组合键(key) {
      state().组合键 = toggleComboKey(state().组合键, key);
    },

    同步到界面_高级键_切换开关() {
      const key = store.当前选中按键_单键;
      const travel = key ? travelRecordOf(store.getCurrentDevice(), key)?.行程设置 : undefined;
      const binding = travel?.type === 'TGL' ? travel : undefined;
      state().类型 = binding?.类型 ?? '长按';
      state().组合键 = keysOfCombo(binding?.改键);
    },

    同步到设备_高级键_长按连点_TGL() {
      const target = selectedMagneticKey(store);
      if (!target) return false;
      const { 类型, 组合键 } = state();
      store.删除当前选中按键的改键设置();
      store.setAdvancedFunction(target.record.按键, {
        type: 'TGL',
        改键: comboOf(target.identity, 组合键),
        类型,
      });
      return true;
    },
  };
}
