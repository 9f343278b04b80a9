import type { UiMacro } from '../../../devices';
import { showToast } from '../../../driver_link';
import type { AppStore } from '../../app_store_shape';
import { createMacroKeeper } from './macro_keeper';
import { defaultMacroName, nextMacroIndex } from './macro_names';
import type { DamagedMacro } from './macro_storage';
import { faultOfSteps, joinDelays } from './steps';

/** The user's macros and the state of the macro editor. */
export interface Macros {
  宏列表: UiMacro[];
  /** Those that cannot be opened. */
  damagedMacros: DamagedMacro[];
  /** The macro open in the editor: the list's own entry, or one without an id that is not in the list yet. */
  currentSelectMacro: UiMacro;
  /** The recorder. A fixed time of ms stands between the events while `isFixed` is set. */
  宏编辑: { isRecord: 'stop' | 'start' | 'single'; isFixed: boolean; fixedTime: number };
  /** ms after a step that was not recorded with its delay. */
  readonly defaultMacroDelay: number;
  shouldAutoFocusPositionMacro: boolean;
  showShareModal: boolean;

  /** The number for the next default name. */
  _getNewMacroIndex(): number;
  /** The first macro. While there is none, an unlisted one, with the steps that the user may have given it. */
  openFirstMacro(): void;
  /** Lists a new macro and opens it. The one in the editor that was not listed yet becomes it, with its steps. */
  createMacro(): void;
  renameMacro(macro: UiMacro, name: string): void;
  /** Sets how the macro plays wherever it is given to a key from now on. */
  setPlayback(macro: UiMacro, playback: Partial<Pick<UiMacro, 'type' | 'loopTime'>>): void;
  deleteMacro(macro: UiMacro | DamagedMacro): Promise<void>;
  /** Ends every recording, and saves the macro unless told otherwise. */
  stopRecording(save?: boolean): Promise<void>;
  saveMacro(): Promise<void>;
  /** Steps were added or changed, or how the macro plays. */
  hasUnsavedMacros(): boolean;
  /** Brings this page, the other pages and the driver service to the same macros. */
  syncIotDbMacrosToLocalStorage(): Promise<void>;
}

export function createMacros(store: AppStore): Macros {
  const keeper = createMacroKeeper(store);
  const emptyMacro = (name: string): UiMacro => ({
    id: '',
    name,
    delay: 1,
    loopTime: 1,
    type: '循环次数',
    event: [],
  });
  const nextName = () => defaultMacroName(store.languageCode) + store._getNewMacroIndex();

  const tell = (type: 'success' | 'error', message: string) => showToast({ type, message });
  const saveList = (macro: UiMacro) => {
    if (!keeper.save(macro)) tell('error', '保存失败');
  };

  return {
    ...keeper.restore(),
    currentSelectMacro: emptyMacro('新的宏1'),
    宏编辑: { isRecord: 'stop', isFixed: false, fixedTime: 1 },
    get defaultMacroDelay() {
      return this.宏编辑.isFixed ? this.宏编辑.fixedTime : 50;
    },
    shouldAutoFocusPositionMacro: false,
    showShareModal: false,

    _getNewMacroIndex: () => nextMacroIndex(store.宏列表, defaultMacroName(store.languageCode)),

    openFirstMacro() {
      const { 宏列表, currentSelectMacro: open } = store;
      const isBegun = !open.id && open.event.length > 0;
      store.currentSelectMacro = 宏列表[0] ?? (isBegun ? open : emptyMacro(nextName()));
    },

    createMacro() {
      const isUnlisted = !store.currentSelectMacro.id;
      const macro = isUnlisted ? store.currentSelectMacro : emptyMacro('');
      Object.assign(macro, { id: crypto.randomUUID(), name: nextName() });
      store.宏列表 = [...store.宏列表, macro];
      store.currentSelectMacro = macro;
      saveList(macro);
    },

    renameMacro(macro, name) {
      macro.name = name;
      saveList(macro);
    },

    setPlayback(macro, playback) {
      Object.assign(macro, playback);
      if (store.宏列表.includes(macro)) saveList(macro);
    },

    async deleteMacro(macro) {
      keeper.remove(macro);
      if (await keeper.meetService()) tell('success', '删除当前作品成功');
    },

    async stopRecording(save = true) {
      const { event } = store.currentSelectMacro;
      if (event.length > 0 && event.at(-1)!.type !== 'delay')
        store.currentSelectMacro.event = [...event, { type: 'delay', delay: store.defaultMacroDelay }];
      store.宏编辑.isRecord = 'stop';
      if (save) await store.saveMacro();
    },

    async saveMacro() {
      if (store.宏编辑.isRecord !== 'stop') return tell('error', '请先停止录制');
      const macro = store.currentSelectMacro;
      const fault = faultOfSteps(macro.event);
      if (fault) return tell('error', fault);
      macro.event = joinDelays(macro.event);
      macro.id ||= crypto.randomUUID();
      const isListed = store.宏列表.some(({ id }) => id === macro.id);
      store.宏列表 = isListed
        ? store.宏列表.map((other) => (other.id === macro.id ? macro : other))
        : [...store.宏列表, macro];
      const isStored = keeper.save(macro);
      // The service keeps it even where the browser has no room left.
      const isKept = !store.isUseIotSDK || (await keeper.saveToService(macro));
      if (isStored && isKept) tell('success', '保存成功');
      else tell('error', '保存失败');
    },

    hasUnsavedMacros() {
      const { id, event } = store.currentSelectMacro;
      return (!id && event.length > 0) || store.宏列表.some(keeper.isBeingChanged);
    },

    async syncIotDbMacrosToLocalStorage() {
      await keeper.meetService();
    },
  };
}
