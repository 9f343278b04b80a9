/*
 * Replaces the function of the selected key with a 'forbidden' record, on the base layer or on the
 * Fn layer. Both methods change nothing unless the device is online and a key and its layer are
 * found. Old records of the key are removed before the new one is added, so that none is left
 * beside it.
 */
import { identify, isSameKey } from '../../keys';
import type { AppStore } from '../app_store_shape';
import { removeWhere } from './key_records';
import { baseLayer, fnLayer } from './layers';

/** Takes a key its function. */
export interface Disabling {
  禁用按键(): void;
  /** On the Fn layer: the selected key does nothing any more. */
  Fn层设置_清空功能(): void;
}

export const createDisabling = (store: AppStore): Disabling => ({
  禁用按键() {
    const device = store.getCurrentDevice();
    const key = store.当前选中按键_单键;
    const identity = key && identify(key);
    const layer = baseLayer(store, device);
    if (!device.isOnline || !identity || !layer) return;
    // An advanced binding goes as a whole, even when the selected key is just one of its original
    // keys.
    for (const binding of store.高级键_当前绑定项) {
      if (binding.originalKeys.includes(key)) binding.removeKeyBindings();
    }
    removeWhere(layer.configs, (config) => isSameKey(config, identity));
    store.addConfig({ type: 'forbidden', ...identity });
    // Sent after the records are changed; the wishes also clear the key's partner.
    device.postKeyEdit({ type: '改键', keys: [key], wishes: device.wishesFor([key], { partner: null }) });
  },

  Fn层设置_清空功能() {
    const device = store.getCurrentDevice();
    const key = store.当前选中按键_单键;
    const identity = key && identify(key);
    const layer = store.isFnLayer && fnLayer(store, device);
    if (!device.isOnline || !identity || !layer) return;
    const functions = ['ConfigFunction', 'combo', 'ConfigMacro', 'ConfigMouse'];
    // A key without one of these functions is left as it is, including one that is already
    // forbidden.
    const hasFunction = layer.configs.some(
      (config) => isSameKey(config, identity) && functions.includes(config.type),
    );
    if (!hasFunction) return;
    removeWhere(layer.configs, (config) => isSameKey(config, identity));
    store.addConfig({ type: 'forbidden', ...identity });
    store.reset_键盘状态_UI层();
  },
});
