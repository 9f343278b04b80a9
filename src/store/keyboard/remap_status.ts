/*
 * Answers how keys are marked by looking through the records of the current layers at the moment
 * of the call; nothing is cached. A key name is turned into an identity, which is then matched
 * with the records by isSameKey. Some answers follow the layer on screen, others stay with the
 * base or the Fn layer whatever page is shown. A layer whose records are not there yields false or
 * an empty list.
 */
import type { KeyConfigType } from '../../devices';
import { identify, isSameKey, keyIdOf } from '../../keys';
import type { AppStore } from '../app_store_shape';
import { remapTypes } from './key_records';
import { baseLayer, editedLayer, fnLayer } from './layers';

/** How a key is marked. The keyboard views ask for every key at every redraw. */
export interface RemapStatus {
  getIs改键(key: string): boolean;
  getIs禁用(key: string): boolean;
  shouldShowDisabledStatus(key: string): boolean;
  shouldShowChangedStatus(key: string): boolean;
  getIsKeyGroupConfig(key: string, type: KeyConfigType): boolean;
  isResetButtonEnabled(): boolean;
  /** Disabled keys of the base layer, keys without a function of the Fn layer. */
  readonly 禁用按键列表: string[];
  readonly fn_清空功能列表: string[];
}

export function createRemapStatus(store: AppStore): RemapStatus {
  return {
    getIs改键(key) {
      // Swapped keys count as remapped before any record is looked at, even while the layer has
      // none.
      if (store.getIsSwapKey(key)) return true;
      const identity = identify(key);
      const configs = editedLayer(store, store.getCurrentDevice())?.configs;
      if (!identity || !configs) return false;
      // Other records may exist for the key, such as forbidden or ConfigUnknown; they do not make
      // it a remapped one.
      return configs.some((config) => isSameKey(config, identity) && remapTypes.has(config.type));
    },
    getIs禁用(key) {
      const identity = identify(key);
      const configs = editedLayer(store, store.getCurrentDevice())?.configs;
      if (!identity || !configs) return false;
      return configs.some((config) => isSameKey(config, identity) && config.type === 'forbidden');
    },
    shouldShowDisabledStatus: (key) => !store.keyTab.showsTravels && !store.isFnLayer && store.getIs禁用(key),
    // The mark of an advanced function stays on the travel tabs, while that of a plain remap is
    // hidden there.
    shouldShowChangedStatus: (key) =>
      store.getIs高级键改键(key) || (!store.keyTab.showsTravels && store.getIs改键(key)),
    getIsKeyGroupConfig(key, type) {
      const identity = identify(key);
      // Reads the base layer even while the Fn page is shown, unlike getIs改键.
      const configs = baseLayer(store, store.getCurrentDevice())?.configs;
      if (!identity || !configs) return false;
      return configs.some((config) => config.type === type && isSameKey(config, identity));
    },
    isResetButtonEnabled() {
      // Without a single key, the last one in click order decides.
      const key = store.当前选中按键_单键 ?? store.selectedKeys.at(-1);
      if (!store.getCurrentDevice().isOnline || !key) return false;
      if (store.keyTab.showsTravels) return true;
      // Has to come before the next line, where getIs改键 would answer true for a swapped key.
      if (store.getIsSwapKey(key)) return false;
      return store.getIs改键(key) || store.getIs高级键改键(key) || store.getIs禁用(key);
    },
    get 禁用按键列表() {
      const configs = baseLayer(store, store.getCurrentDevice())?.configs ?? [];
      return configs
        .filter((config) => config.type === 'forbidden')
        .map(keyIdOf)
        .filter((key) => key !== undefined);
    },
    get fn_清空功能列表() {
      const configs = fnLayer(store, store.getCurrentDevice())?.configs ?? [];
      // A combination counts as cleared when none of its slots holds the key's own code: original
      // 44 with skey 6, key 0 and key2 0 is listed, but with 44 in one slot it is not.
      return configs
        .filter(
          (config) =>
            config.type === 'forbidden' ||
            (config.type === 'combo' && ![config.skey, config.key, config.key2].includes(config.original)),
        )
        .map(keyIdOf)
        .filter((key) => key !== undefined);
    },
  };
}
