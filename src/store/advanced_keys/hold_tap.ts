/*
 * Edits what a key sends when it is held and when it is tapped, and carries that between the
 * editor and the keyboard. The editor's state lives in the store and a reset replaces it whole, so
 * `state()` looks it up at each use. Loading and binding first ask which kind of board is
 * attached: magnetic ones keep the function in the key's travel record, others in a `ConfigMT`
 * remap.
 */
import { identify, isSameKey, KeyCodeConverter } from '../../keys';
import type { AppStore } from '../app_store_shape';
import { comboOf, keysOfCombo, toggleComboKey } from '../keyboard/combo_keys';
import { travelRecordOf } from '../keyboard/key_records';
import { baseLayer } from '../keyboard/layers';
import { comboText } from './labels';
import { selectedMagneticKey } from './selected_key';

const usualHoldTime = 200;

/** A key with one combination while it is held and another when it is tapped. */
export const createState_高级键_按住单击 = () => ({
  当前选中按钮: '按住' as '按住' | '单击',
  按住组合键: [] as string[],
  单击组合键: [] as string[],
  /** ms */
  按键时间: usualHoldTime,
  按键时间最小值: 10,
  按键时间最大值: 1000,
  按键时间步进: 1,
});

export interface HoldTap {
  state_高级键_按住单击: ReturnType<typeof createState_高级键_按住单击>;
  createState_高级键_按住单击: typeof createState_高级键_按住单击;
  reset_高级键_按住单击(): void;
  /** The list of the chosen button. */
  readonly 高级键_selectedKeys: string[];
  readonly text_按住_组合键: string;
  readonly text_单击_组合键: string;
  handleClick_组合键_按住单击(key: string): void;
  handleClick_组合键_按住单击_按住(key: string): void;
  handleClick_组合键_按住单击_单击(key: string): void;
  /** Begins with the first slot. */
  同步到界面_高级键_按住单击(): void;
  同步到设备_高级键_按住单击(): boolean;
}

export function createHoldTap(store: AppStore): HoldTap {
  const state = () => store.state_高级键_按住单击;
  // A device that says nothing about it counts as having magnetic switches.
  const hasNoMagneticSwitch = () => !!store.getCurrentDevice().deviceType.other?.noMagneticSwitch;
  const textOf = (keys: string[]) => (store.当前选中按键_单键 ? comboText(store, keys, '+') : '');

  /** Boards without magnetic switches keep the function as a remap, with one key for each half. */
  function bindAsRemap(): boolean {
    const key = store.当前选中按键_单键;
    const identity = key ? identify(key) : undefined;
    // Every refusal comes before the deletion below, so a key that cannot be bound keeps its
    // remap.
    if (!identity || !baseLayer(store, store.getCurrentDevice())) return false;
    // Only the first key of each half, in `skey`, is used below: KeyB and KeyC for the hold leave
    // just KeyB.
    const hold = comboOf(identity, state().按住组合键);
    const tap = comboOf(identity, state().单击组合键);
    // Must come before the new remap is added, which belongs to the same key.
    store.删除当前选中按键的改键设置();
    store.addConfig({
      type: 'ConfigMT',
      ...identity,
      keyCode: tap.skey,
      keyCode2: hold.skey,
      time: state().按键时间,
    });
    return true;
  }

  // Fills the editor from the key's `ConfigMT` remap; without one, or without a selected key, both
  // halves are set as for code 0 and the time is the usual one.
  function loadRemap(): void {
    const identity = identify(store.当前选中按键_单键 ?? '');
    const remap = baseLayer(store, store.getCurrentDevice())?.configs.find(
      (config) => config.type === 'ConfigMT' && identity && isSameKey(config, identity),
    );
    // `find` does not narrow the type, so it is tested again to reach the fields of `ConfigMT`.
    const binding = remap?.type === 'ConfigMT' ? remap : undefined;
    // The converter may give one name, several or none; with `flat` below, each case ends as a
    // plain list.
    const keyOf = (code = 0) => KeyCodeConverter.hidCodeMapHtmlCode(code) ?? [];
    // `keyCode2` is the hold half, as in `bindAsRemap`; reading them the other way round would
    // swap hold and tap.
    state().按住组合键 = [keyOf(binding?.keyCode2)].flat();
    state().单击组合键 = [keyOf(binding?.keyCode)].flat();
    state().按键时间 = binding?.time ?? usualHoldTime;
  }

  return {
    state_高级键_按住单击: createState_高级键_按住单击(),
    createState_高级键_按住单击,
    reset_高级键_按住单击() {
      store.state_高级键_按住单击 = createState_高级键_按住单击();
    },
    get 高级键_selectedKeys() {
      // A click puts a new result into the state, so read this again after each one.
      return state().当前选中按钮 === '按住' ? state().按住组合键 : state().单击组合键;
    },
    get text_按住_组合键() {
      return textOf(state().按住组合键);
    },
    get text_单击_组合键() {
      return textOf(state().单击组合键);
    },
    handleClick_组合键_按住单击(key) {
      if (state().当前选中按钮 === '按住') store.handleClick_组合键_按住单击_按住(key);
      else store.handleClick_组合键_按住单击_单击(key);
    },
    handleClick_组合键_按住单击_按住(key) {
      state().按住组合键 = toggleComboKey(state().按住组合键, key);
    },
    handleClick_组合键_按住单击_单击(key) {
      state().单击组合键 = toggleComboKey(state().单击组合键, key);
    },

    同步到界面_高级键_按住单击() {
      state().当前选中按钮 = '按住';
      if (hasNoMagneticSwitch()) return loadRemap();
      const key = store.当前选中按键_单键;
      const travel = key ? travelRecordOf(store.getCurrentDevice(), key)?.行程设置 : undefined;
      // A key with another function, such as DKS, loads as an empty editor with 200 ms.
      const binding = travel?.type === 'MT' ? travel : undefined;
      state().按住组合键 = keysOfCombo(binding?.按住_改键);
      state().单击组合键 = keysOfCombo(binding?.单击_改键);
      state().按键时间 = binding?.按键时间 ?? usualHoldTime;
    },

    同步到设备_高级键_按住单击() {
      if (hasNoMagneticSwitch()) return bindAsRemap();
      const target = selectedMagneticKey(store);
      // Leaves before anything is deleted, as with the remap.
      if (!target) return false;
      const { 按住组合键, 单击组合键, 按键时间 } = state();
      // Without this the key would keep its old remap beside the new function.
      store.删除当前选中按键的改键设置();
      store.setAdvancedFunction(target.record.按键, {
        type: 'MT',
        按住_改键: comboOf(target.identity, 按住组合键),
        单击_改键: comboOf(target.identity, 单击组合键),
        按键时间,
      });
      return true;
    },
  };
}
