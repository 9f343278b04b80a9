import type { KeyConfig } from '../../devices';
import { showToast } from '../../driver_link';
import type { TextKey } from '../../JSON';
import { identify } from '../../keys';
import type { AppStore } from '../app_store_shape';
import { editedLayer } from './layers';
import { pickedConfig, type RemapKind } from './picked_config';
import { putConfig } from './put_config';

/**
 * Gives keys other functions, on the base layer and on the Fn layer. This and its neighbours change the records of
 * the current layer and post the key edit that brings them to the keyboard.
 */
export interface Remapping {
  /** Gives the selected key what was picked on the panel of that kind. */
  设置改键(kind?: RemapKind): void;
  /** Puts one record into the layer being edited. */
  addConfig(config: KeyConfig): void;
}

export function createRemapping(store: AppStore): Remapping {
  const refuse = (message: TextKey) => showToast({ type: 'error', message });

  return {
    设置改键(kind = '组合键') {
      const key = store.当前选中按键_单键;
      if (!key || store.checkIsSystemKey(key)) return;
      const identity = identify(key);
      const config = identity && pickedConfig(store, kind, identity);
      if (!config) return;
      if (key === 'Fn' || key === 'r_Fn') {
        store.isShowFnKeySettingToast = true;
        refuse('Fn按键无法修改');
        store.reset_键盘状态_UI层();
        return;
      }
      if (
        config.type === 'ConfigMacro' &&
        config.macroType === 'touch_repeat' &&
        store.knobKeyCodes.includes(key)
      ) {
        refuse('旋钮不允许设置 “按下播放” 类型的宏');
        return;
      }
      const device = store.getCurrentDevice();
      if (!editedLayer(store, device)) return;
      if (!store.isFnLayer) {
        // A pair of magnetic keys stands beside their remaps; on other boards it is made of them.
        const areSnapKeysKept = !device.deviceType.other?.noMagneticSwitch;
        for (const binding of store.高级键_当前绑定项) {
          if (binding.type === 'SnapKey' && areSnapKeysKept) continue;
          if (binding.originalKeys.includes(key)) binding.removeKeyBindings();
        }
      }
      store.addConfig(config);
      store.reset_键盘状态_UI层();
    },

    addConfig: (config) => putConfig(store, config),
  };
}
