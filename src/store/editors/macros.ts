import { LocalStorageUtil, WebLoaclKey } from '../../common';
import type { UiMacro } from '../../devices';

/** The user's macros and the state of the macro editor. */
export interface Macros {
  宏列表: UiMacro[];
  /** The macro open in the editor; without an id it is not stored yet. */
  currentSelectMacro: UiMacro;
  /** The recorder. A fixed time of ms stands between the events while `isFixed` is set. */
  宏编辑: { isRecord: 'stop' | 'start' | 'single'; isFixed: boolean; fixedTime: number };
  shouldAutoFocusPositionMacro: boolean;
  showShareModal: boolean;
}

declare module '../app_store_shape' {
  interface AppStore extends Macros {}
}

export const createMacros = (): Macros => ({
  宏列表: LocalStorageUtil.getLocalStorage<UiMacro[]>(WebLoaclKey.ALL_MACROS) ?? [],
  currentSelectMacro: { id: '', name: '新的宏1', delay: 1, loopTime: 1, type: '循环次数', event: [] },
  宏编辑: { isRecord: 'stop', isFixed: false, fixedTime: 1 },
  shouldAutoFocusPositionMacro: false,
  showShareModal: false,
});
