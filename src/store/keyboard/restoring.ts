/*
 * Takes remaps, travels and advanced functions back. The methods first change the records in the
 * device state, then post a key edit with the wishes that bring the keyboard to the same state.
 * Two of them serve the base layer and one the Fn layer. They differ in what they touch besides
 * the remap, and in what they reset afterwards.
 */
import { identify, isSameKey } from '../../keys';
import type { AppStore } from '../app_store_shape';
import { asMade } from '../device_state/key_wish';
import { remapTypes, removeWhere, travelRecordOf } from './key_records';
import { baseLayer, fnLayer } from './layers';
import { createPlainTravel, modelTravel } from './travel_records';

/** Gives keys their own functions back. */
export interface Restoring {
  /** Those selected on the base layer. */
  readonly keysToRestore: string[];
  恢复按键_键盘设置页(): void;
  恢复按键_Fn层设置页(): void;
  /** Makes room for an advanced function of the selected key. */
  删除当前选中按键的改键设置(): void;
}

export const createRestoring = (store: AppStore): Restoring => ({
  get keysToRestore() {
    const { 当前选中按键_单键: single, selectedKeys: several } = store;
    // The set drops a key that is both the single one and among the several; single KeyA with KeyB
    // and KeyA gives KeyA, KeyB.
    return [...new Set(single ? [single, ...several] : several)];
  },

  恢复按键_键盘设置页() {
    const device = store.getCurrentDevice();
    if (!device.isOnline) return;
    const keys = store.keysToRestore;
    const identities = keys.map(identify).filter((identity) => identity !== undefined);

    const layer = baseLayer(store, device);
    // Removes every kind of record of these keys, forbidden ones included. Without a layer,
    // travels and advanced functions are still restored.
    if (layer) removeWhere(layer.configs, (config) => identities.some((key) => isSameKey(config, key)));
    for (const key of keys) {
      const record = travelRecordOf(device, key);
      if (!record) continue;
      Object.assign(record, { RT: false, rt按下: 0.2, rt抬起: 0.2 });
      // Records of an advanced type are passed over here; their bindings are removed in the loop
      // below.
      if (record.行程设置.type === '行程设置') record.行程设置 = createPlainTravel(modelTravel(device));
    }
    for (const binding of store.高级键_当前绑定项) {
      // A binding goes as a whole when one of its keys is restored, so a pair also ends for the
      // partner that was not selected.
      if (binding.originalKeys.some((key) => keys.includes(key))) binding.removeKeyBindings();
    }
    const travels = createPlainTravel(modelTravel(device));
    // The later entries override those of asMade, so the keyboard is asked for the model's travels
    // with RT off, as in the records above.
    const wishes = device.wishesFor(keys, { ...asMade, travels, RT: false });
    device.postKeyEdit({ type: '恢复按键', keys, wishes });
    store.reset_高级键编辑();
  },

  恢复按键_Fn层设置页() {
    const device = store.getCurrentDevice();
    const key = store.当前选中按键_单键;
    const identity = key && identify(key);
    const layer = store.isFnLayer && fnLayer(store, device);
    // Off the Fn layer, or when the key has no record there, nothing is posted and the selection
    // stays.
    if (!identity || !layer?.configs.some((config) => isSameKey(config, identity))) return;
    removeWhere(layer.configs, (config) => isSameKey(config, identity));
    device.postKeyEdit({ type: '恢复fn键', keys: [key], wishes: device.fnWishesFor([key], null) });
    store.reset_键盘状态_UI层();
  },

  删除当前选中按键的改键设置() {
    const device = store.getCurrentDevice();
    const key = store.当前选中按键_单键;
    const layer = store.isFnLayer ? undefined : baseLayer(store, device);
    if (!device.isOnline || !key || !layer) return;
    const identity = identify(key);
    // Records of other types stay, for instance ConfigUnknown, which the keyboard reported and the
    // user did not make.
    removeWhere(
      layer.configs,
      (config) =>
        !!identity &&
        isSameKey(config, identity) &&
        (remapTypes.has(config.type) || config.type === 'forbidden'),
    );
    // Names just the remap, so no travel is put into the wish. It is posted even if no record was
    // removed, and the key stays selected.
    device.postKeyEdit({ type: '恢复按键', keys: [key], wishes: device.wishesFor([key], { remap: null }) });
  },
});
