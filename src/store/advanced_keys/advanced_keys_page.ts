/*
 * Holds the open tab of the advanced keys and couples opening it with a reset of its editor.
 * Assigning the page property goes through `openAdvancedKeysTab` as well, so neither way leaves
 * old input behind.
 */
import type { AppStore } from '../app_store_shape';

export type AdvancedKeysTab = '动态键程' | '按住单击' | '切换开关' | 'SnapKey' | 'MDS';

export interface AdvancedKeysPage {
  /** `openAdvancedKeysTab` changes it. */
  高级键_当前页面: AdvancedKeysTab;
  /** With a fresh editor, also when it is open already. */
  openAdvancedKeysTab(tab: AdvancedKeysTab): void;
  is高级键_继续页_组合键_高亮: boolean;
  显示高亮_高级键_首页_选择按键(): void;
  取消高亮_高级键_首页_选择按键(): void;
  /** Gives every tab a fresh editor. */
  reset_高级键编辑(): void;
}

export function createAdvancedKeysPage(store: AppStore): AdvancedKeysPage {
  let currentTab: AdvancedKeysTab = '动态键程';
  const resetEditor: Record<AdvancedKeysTab, () => void> = {
    动态键程: () => store.reset_高级键_动态键程(),
    按住单击: () => store.reset_高级键_按住单击(),
    切换开关: () => store.reset_高级键_切换开关(),
    SnapKey: () => store.reset_高级键_SnapKey(),
    // Both pair tabs work on one editor, so opening either drops the keys chosen in the other.
    MDS: () => store.reset_高级键_SnapKey(),
  };

  return {
    get 高级键_当前页面() {
      return currentTab;
    },
    set 高级键_当前页面(tab) {
      store.openAdvancedKeysTab(tab);
    },
    openAdvancedKeysTab(tab) {
      currentTab = tab;
      resetEditor[tab]();
    },
    is高级键_继续页_组合键_高亮: false,
    显示高亮_高级键_首页_选择按键() {
      // The highlight asks for a key to be chosen, so it stays off when one is selected already.
      if (!store.当前选中按键_单键) store.isHighlightKeyboard = true;
    },
    取消高亮_高级键_首页_选择按键() {
      store.isHighlightKeyboard = false;
    },
    // The open tab stays open.
    reset_高级键编辑() {
      for (const reset of Object.values(resetEditor)) reset();
    },
  };
}
