import type { KeyConfig } from '../../devices';
import { isSameKey, keyIdOf } from '../../keys';
import type { AppStore } from '../app_store_shape';
import { travelRecordOf } from './key_records';
import { editedLayer } from './layers';
import { createPlainTravel, createTravelRecord, modelTravel } from './travel_records';

/** Puts one record into the layer being edited, and posts the edit. */
export function putConfig(store: AppStore, config: KeyConfig): void {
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
    if (!record) device.磁轴.所有按键.push(createTravelRecord(key, modelTravel(device)));
    else if (record.行程设置.type !== '行程设置') record.行程设置 = createPlainTravel(modelTravel(device));
  }
  const selected = store.当前选中按键_单键;
  const keys = selected ? [selected] : [];
  if (store.isFnLayer)
    device.postKeyEdit({ type: 'fn键', keys, wishes: device.fnWishesFor([config], config) });
  else {
    const wishes = device.wishesFor([config], { remap: config, advanced: null });
    device.postKeyEdit({ type: '改键', keys, wishes });
  }
}
