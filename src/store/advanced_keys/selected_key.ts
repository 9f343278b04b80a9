import type { KeyTravelSetting } from '../../devices';
import { identify, type KeyIdentity } from '../../keys';
import type { AppStore } from '../app_store_shape';
import { travelRecordOf } from '../keyboard/key_records';
import { baseLayer } from '../keyboard/layers';

/** The selected key as long as it can take an advanced function; looked up before anything is changed. */
export function selectedMagneticKey(
  store: AppStore,
): { identity: KeyIdentity; record: KeyTravelSetting } | undefined {
  const device = store.getCurrentDevice();
  const key = store.当前选中按键_单键;
  const identity = key ? identify(key) : undefined;
  const record = key ? travelRecordOf(device, key) : undefined;
  if (!device.isOnline || !identity || !record || !baseLayer(store, device)) return undefined;
  return { identity, record };
}
