import type { UiMacro } from '../../devices';
import type { MouseButton } from '../../keys';
import type { AppStore } from '../app_store_shape';
import { toggleComboKey } from './combo_keys';

/** What the user has picked on the remap panels, before he confirms it. */
export interface RemapChoices {
  /** At most three keys, in click order. */
  改键_组合键列表_全局: string[];
  /** Name of a function key. */
  改键_选中的特殊按键: string | null;
  改键_选中的鼠标按键: MouseButton | null;
  /** Without an id while no macro is chosen. */
  currentSelectedMacro_键盘设置_宏设置: UiMacro;
  /** The user tried to change an Fn key. */
  isShowFnKeySettingToast: boolean;

  handleClick_组合键(key: string): void;
  reset_组合键列表_全局(): void;
}

export const noMacro = (): UiMacro => ({
  id: '',
  name: '',
  delay: 0,
  loopTime: 0,
  type: '循环次数',
  event: [],
});

export const createRemapChoices = (store: AppStore): RemapChoices => ({
  改键_组合键列表_全局: [],
  改键_选中的特殊按键: null,
  改键_选中的鼠标按键: null,
  currentSelectedMacro_键盘设置_宏设置: noMacro(),
  isShowFnKeySettingToast: false,

  handleClick_组合键(key) {
    store.改键_组合键列表_全局 = toggleComboKey(store.改键_组合键列表_全局, key);
  },
  reset_组合键列表_全局() {
    store.改键_组合键列表_全局 = [];
  },
});
