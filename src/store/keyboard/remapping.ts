import { type KeyConfig, type KeyIdentity, MacroUtil } from '../../devices';
import { showToast } from '../../driver_link';
import { getStrings } from '../../JSON';
import { identify, isSameKey, keyIdOf } from '../../keys';
import type { AppStore } from '../app_store_shape';
import { comboOf } from './combo_keys';
import { remapTypes, removeWhere, travelRecordOf } from './key_records';
import { baseLayer, editedLayer, fnLayer } from './layers';
import { createPlainTravel, createTravelRecord, modelTravel } from './travel_records';

export type RemapKind = '组合键' | '宏设置' | '功能键' | '鼠标按键';

/**
 * The operations that give keys other functions, on the base layer and on the Fn layer. Each changes the records
 * of the current layer and posts the key edit that brings them to the keyboard.
 */
export interface Remapping {
  /** Gives the selected key what was picked on the panel of that kind. */
  设置改键(kind?: RemapKind): void;
  /** Puts one record into the layer being edited. */
  addConfig(config: KeyConfig): void;
  禁用按键(): void;
  /** On the Fn layer: the selected key does nothing any more. */
  Fn层设置_清空功能(): void;
  恢复按键_键盘设置页(): void;
  恢复按键_Fn层设置页(): void;
  /** Makes room for an advanced function of the selected key. */
  删除当前选中按键的改键设置(): void;
}

declare module '../app_store_shape' {
  interface AppStore extends Remapping {}
}

export function createRemapping(store: AppStore): Remapping {
  const translated = (textKey: string) => getStrings()[textKey] || textKey;

  function refuse(message: string) {
    showToast({ type: 'error', message, options: store.toastOptions });
  }

  /** The record of what the panel offers; nothing while nothing is picked there. */
  function pickedConfig(kind: RemapKind, key: KeyIdentity): KeyConfig | undefined {
    const macro = store.currentSelectedMacro_键盘设置_宏设置;
    switch (kind) {
      case '组合键':
        if (store.改键_组合键列表_全局.length === 0) return undefined;
        return comboOf(key, store.改键_组合键列表_全局);
      case '宏设置':
        if (!macro.id) return undefined;
        return {
          type: 'ConfigMacro',
          ...key,
          macro: MacroUtil.uiMacroEventListToMacroList(macro.event),
          macroType: MacroUtil.uiMacroTypeToMacroType(macro.type) ?? 'repeat_times',
          repeatCount: macro.loopTime,
        };
      case '功能键':
        if (!store.改键_选中的特殊按键) return undefined;
        return { type: 'ConfigFunction', ...key, key: store.改键_选中的特殊按键 };
      case '鼠标按键':
        if (store.改键_选中的鼠标按键 === null) return undefined;
        return { type: 'ConfigMouse', ...key, key: store.改键_选中的鼠标按键 };
    }
  }

  return {
    设置改键(kind = '组合键') {
      const key = store.当前选中按键_单键;
      if (!key || store.checkIsSystemKey(key)) return;
      const identity = identify(key);
      const config = identity && pickedConfig(kind, identity);
      if (!config) return;
      if (key === 'Fn' || key === 'r_Fn') {
        store.isShowFnKeySettingToast = true;
        // One brand shows this text in Chinese, whatever the language.
        const text = 'Fn按键无法修改';
        refuse(store.getCurrentCompany() === 'vornel' ? text : translated(text));
        store.reset_键盘状态_UI层();
        return;
      }
      if (
        config.type === 'ConfigMacro' &&
        config.macroType === 'touch_repeat' &&
        store.knobKeyCodes.includes(key)
      ) {
        refuse(translated('旋钮不允许设置 “按下播放” 类型的宏'));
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

    addConfig(config) {
      const device = store.getCurrentDevice();
      const layer = editedLayer(store, device);
      const key = keyIdOf(config);
      if (!layer || !key) return;
      // The sync engine chooses the slot of a macro.
      if (config.type === 'ConfigMacro') delete config.macroIndex;

      const place = layer.configs.findIndex((other) => isSameKey(other, config));
      if (place < 0) layer.configs.push(config);
      else layer.configs[place] = config;

      if (!store.isFnLayer) {
        // A remapped key loses its dynamic keystroke, hold/tap or toggle function.
        const record = travelRecordOf(device, key);
        if (!record) device.磁轴.所有按键.push(createTravelRecord(key));
        else if (record.行程设置.type !== '行程设置') record.行程设置 = createPlainTravel();
      }
      const selected = store.当前选中按键_单键;
      device.按键修改动作 = { type: store.isFnLayer ? 'fn键' : '改键', keys: selected ? [selected] : [] };
    },

    禁用按键() {
      const device = store.getCurrentDevice();
      const key = store.当前选中按键_单键;
      const identity = key && identify(key);
      const layer = baseLayer(store, device);
      if (!device.isOnline || !identity || !layer) return;
      for (const binding of store.高级键_当前绑定项) {
        if (binding.originalKeys.includes(key)) binding.removeKeyBindings();
      }
      removeWhere(layer.configs, (config) => isSameKey(config, identity));
      store.addConfig({ type: 'forbidden', ...identity });
      device.按键修改动作 = { type: '改键', keys: [key] };
    },

    Fn层设置_清空功能() {
      const device = store.getCurrentDevice();
      const key = store.当前选中按键_单键;
      const identity = key && identify(key);
      const layer = store.isFnLayer && fnLayer(store, device);
      if (!device.isOnline || !identity || !layer) return;
      const functions = ['ConfigFunction', 'combo', 'ConfigMacro', 'ConfigMouse'];
      const hasFunction = layer.configs.some(
        (config) => isSameKey(config, identity) && functions.includes(config.type),
      );
      if (!hasFunction) return;
      removeWhere(layer.configs, (config) => isSameKey(config, identity));
      store.addConfig({ type: 'forbidden', ...identity });
      store.reset_键盘状态_UI层();
    },

    恢复按键_键盘设置页() {
      const device = store.getCurrentDevice();
      if (!device.isOnline) return;
      const single = store.当前选中按键_单键;
      const keys = [...new Set(single ? [single, ...store.当前选中按键_多键] : store.当前选中按键_多键)];
      const identities = keys.map(identify).filter((identity) => identity !== undefined);

      const layer = baseLayer(store, device);
      if (layer) removeWhere(layer.configs, (config) => identities.some((key) => isSameKey(config, key)));
      for (const key of keys) {
        const record = travelRecordOf(device, key);
        if (!record) continue;
        Object.assign(record, { RT: false, rt按下: 0.2, rt抬起: 0.2 });
        if (record.行程设置.type === '行程设置') record.行程设置 = createPlainTravel(modelTravel(device));
      }
      for (const binding of store.高级键_当前绑定项) {
        if (single && binding.originalKeys.includes(single)) binding.removeKeyBindings();
      }
      device.按键修改动作 = { type: '恢复按键', keys };
      store.reset_高级键编辑();
    },

    恢复按键_Fn层设置页() {
      const device = store.getCurrentDevice();
      const key = store.当前选中按键_单键;
      const identity = key && identify(key);
      const layer = store.isFnLayer && fnLayer(store, device);
      if (!identity || !layer?.configs.some((config) => isSameKey(config, identity))) return;
      removeWhere(layer.configs, (config) => isSameKey(config, identity));
      device.按键修改动作 = { type: '恢复fn键', keys: [key] };
      store.reset_键盘状态_UI层();
    },

    删除当前选中按键的改键设置() {
      const device = store.getCurrentDevice();
      const key = store.当前选中按键_单键;
      const layer = store.isFnLayer ? undefined : baseLayer(store, device);
      if (!device.isOnline || !key || !layer) return;
      const identity = identify(key);
      removeWhere(
        layer.configs,
        (config) =>
          !!identity &&
          isSameKey(config, identity) &&
          (remapTypes.has(config.type) || config.type === 'forbidden'),
      );
      device.按键修改动作 = { type: '恢复按键', keys: [key] };
    },
  };
}
