import {
  allKeyCodes,
  getKeyIndex,
  KeyLayout,
  type KeyLayoutKeyList,
  keyListForLayout,
  loadKeyboardUiInfo,
} from '../../keys';
import type { AppStore } from '../app_store_shape';
import { defaultKeyColor } from '../constants';

/** How one key of the keyboard picture looks. */
export interface KeyViewState {
  isSelected: boolean;
  isHover: boolean;
  轴体类型: string;
  /** 0xRRGGBB */
  轴体颜色: number;
  /** 0xRRGGBB, the key's light in the light editor. */
  keyColor: number;
}

export interface KeyboardState {
  /** By key id, in the order of the layout. Resets replace the records: hold none of them. */
  keys: Record<string, KeyViewState>;
}

export const defaultKeyState = (): KeyViewState => ({
  isSelected: false,
  isHover: false,
  轴体类型: '高特',
  轴体颜色: 0xff0000,
  keyColor: defaultKeyColor,
});

export type SelectionMode = '单选' | '拖选' | '全选';

export interface KeySelection {
  /** Its keys are the keys of the keyboard on screen; views replace it when they open. */
  keyboardState: KeyboardState;
  initKeyboardState(keys: KeyLayoutKeyList): KeyboardState;
  createKeyboardState(): KeyboardState;
  createKeyboardStateAsync(): Promise<KeyboardState>;
  readonly keyCount: number;
  getKeyIndex(htmlCode: string): number;

  /** The key that operations on one key act on: the last one clicked. `set当前选中按键` changes it. */
  当前选中按键_单键: string | null;
  /** In click order. */
  selectedKeys: string[];
  /** `switchSelectionMode` changes it. */
  按键选择方式: SelectionMode;
  /** The remap panel is highlighted after a key was picked. */
  改键_显示高亮: boolean;
  /** The keyboard picture, or the cells of an editor, is highlighted to ask for a key. */
  isHighlightKeyboard: boolean;
  isHighlightKeyCells: boolean;
  readonly shouldPreserveKeyboardState: boolean;
  colorNumberForCurrentKey: number;

  getIs改键_显示高亮(): boolean;
  /** Ends the request to choose a key, and the combination that was picked for another one. */
  set当前选中按键(key: string | null): void;
  /** The way from all keys to several ends the selection. */
  switchSelectionMode(mode: SelectionMode): void;
  selectAll(): void;
  取消选择(): void;
  更新键盘_选中状态(key: string): void;
  reset_当前选中按键_单键(): void;
  reset_当前选中按键_多键(): void;
  reset_键盘_选中状态(): void;
  /** Ends every selection, that of the combination panel included. */
  reset_键盘状态_UI层(): void;
  resetKeyColors(): void;
  /** `colour` is 0xRRGGBB. */
  paintSelectedKeys(colour: number): void;
  高级键_刷新键盘状态(): void;

  /** Reading `selectedKeys` by this name ends the request to choose a key, if there are any. */
  当前选中按键_多键: string[];
}

const initKeyboardState = (keys: KeyLayoutKeyList): KeyboardState => ({
  keys: Object.fromEntries(keys.map((key) => [key, defaultKeyState()])),
});

export function createKeySelection(store: AppStore): KeySelection {
  let singleKey: string | null = null;
  let selectionMode: SelectionMode = '单选';
  const allKeyStates = () => Object.values(store.keyboardState.keys);

  return {
    keyboardState: initKeyboardState(keyListForLayout(KeyLayout.Common104)),
    initKeyboardState,
    createKeyboardState: () => initKeyboardState(keyListForLayout(store.keyLayout)),
    async createKeyboardStateAsync() {
      const info = await loadKeyboardUiInfo(store.keyLayout).catch(() => undefined);
      return initKeyboardState(info ? Object.keys(info.layout) : allKeyCodes);
    },
    get keyCount() {
      return store.keyLayout === KeyLayout.Common87 ? 87 : 104;
    },
    getKeyIndex,

    get 当前选中按键_单键() {
      return singleKey;
    },
    set 当前选中按键_单键(key) {
      store.set当前选中按键(key);
    },
    selectedKeys: [],
    get 按键选择方式() {
      return selectionMode;
    },
    set 按键选择方式(mode) {
      store.switchSelectionMode(mode);
    },
    改键_显示高亮: false,
    isHighlightKeyboard: false,
    isHighlightKeyCells: false,
    /** Nothing is preserved any more. */
    get shouldPreserveKeyboardState() {
      return false;
    },
    colorNumberForCurrentKey: defaultKeyColor,

    getIs改键_显示高亮: () => !!singleKey,
    set当前选中按键(key) {
      if (singleKey && key !== singleKey) store.reset_组合键列表_全局();
      singleKey = key;
      store.isHighlightKeyboard = false;
    },
    switchSelectionMode(mode) {
      if (selectionMode === '全选' && mode === '拖选') store.取消选择();
      selectionMode = mode;
    },
    selectAll() {
      store.reset_当前选中按键_多键();
      if (!store.getCurrentDevice().isOnline) return;
      for (const [key, state] of Object.entries(store.keyboardState.keys)) {
        if (store.isShouldNotSelect(key)) continue;
        state.isSelected = true;
        store.selectedKeys.push(key);
        store.同步选中按键行程设置(key);
      }
      if (store.selectedKeys.length > 0) store.isHighlightKeyboard = false;
    },
    取消选择() {
      for (const state of allKeyStates()) state.isSelected = false;
      store.reset_当前选中按键_多键();
      store.reset_当前选中按键_单键();
    },
    更新键盘_选中状态(key) {
      for (const state of allKeyStates()) state.isSelected = false;
      const chosen = store.keyboardState.keys[key];
      if (chosen) chosen.isSelected = true;
    },
    reset_当前选中按键_单键() {
      store.set当前选中按键(null);
    },
    reset_当前选中按键_多键() {
      store.selectedKeys.length = 0;
    },
    reset_键盘_选中状态() {
      const { keys } = store.keyboardState;
      for (const key in keys) keys[key] = { ...keys[key]!, isSelected: false, isHover: false };
      store.改键_显示高亮 = false;
    },
    reset_键盘状态_UI层() {
      store.reset_键盘_选中状态();
      store.reset_当前选中按键_单键();
      store.reset_当前选中按键_多键();
      store.reset_组合键列表_全局();
    },
    resetKeyColors() {
      for (const state of allKeyStates()) state.keyColor = defaultKeyColor;
    },
    paintSelectedKeys(colour) {
      for (const state of allKeyStates()) if (state.isSelected) state.keyColor = colour;
    },
    高级键_刷新键盘状态() {
      store.reset_高级键编辑();
      store.reset_键盘_选中状态();
      const chosen = singleKey ? store.keyboardState.keys[singleKey] : undefined;
      if (chosen) chosen.isSelected = true;
    },

    get 当前选中按键_多键() {
      if (store.selectedKeys.length > 0) store.isHighlightKeyboard = false;
      return store.selectedKeys;
    },
    set 当前选中按键_多键(keys) {
      store.selectedKeys = keys;
    },
  };
}
