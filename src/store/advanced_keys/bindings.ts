/*
 * Gathers the advanced functions of the current keyboard from its SnapKey pairs, its MDS pairs and
 * the travel records of its keys into one list, each with a way to remove it. The list is a
 * snapshot, so it has to be read again after a removal. The yes-or-no questions about a key go to
 * the pairs and its record without building the list.
 */
import type { AppStore } from '../app_store_shape';
import { travelRecordOf } from '../keyboard/key_records';

/** One advanced function with the one or two keys that it stands on. */
export interface AdvancedBinding {
  originalKeys: string[];
  type: 'SnapKey' | 'MDS' | 'DKS' | 'MT' | 'TGL';
  keyBindings?: undefined;
  removeKeyBindings(): void;
}

export interface AdvancedBindings {
  /** Built anew at each read: for one key, ask the tests below. */
  readonly 高级键_当前绑定项: AdvancedBinding[];
  get高级键设置byKeyCode(key: string): AdvancedBinding | undefined;
  getIs高级键改键(key: string): boolean;
  /** A SnapKey pair leaves travel and dead zones free. */
  getIs禁用当前选中按键的行程设置和死区设置(key: string): boolean;
}

export function createAdvancedBindings(store: AppStore): AdvancedBindings {
  return {
    get 高级键_当前绑定项() {
      const { snapKeys, mdsKeys, 所有按键 } = store.getCurrentDevice().磁轴;
      const bindings: AdvancedBinding[] = [];
      // Only earlier places are searched, so one of two mirrored records survives: of A/B and B/A,
      // the second is skipped.
      for (const [place, { key1, key2 }] of snapKeys.entries()) {
        // A keyboard tells a pair from each of its keys.
        if (snapKeys.slice(0, place).some((told) => told.key1 === key2 && told.key2 === key1)) continue;
        const removeKeyBindings = () => store.resetSnapKey(key1, key2);
        bindings.push({ originalKeys: [key1, key2], type: 'SnapKey', removeKeyBindings });
      }
      for (const { key1, key2 } of mdsKeys) {
        const removeKeyBindings = () => store.resetMDSKey(key1, key2);
        bindings.push({ originalKeys: [key1, key2], type: 'MDS', removeKeyBindings });
      }
      for (const record of 所有按键) {
        const { type } = record.行程设置;
        // This type is plain travel settings, with no function on the key.
        if (type === '行程设置') continue;
        bindings.push({
          originalKeys: [record.按键],
          type,
          // Bound to the key and not to a place in the list, so it still finds its target after
          // other bindings are removed.
          removeKeyBindings: () => store.setAdvancedFunction(record.按键, null),
        });
      }
      return bindings;
    },
    // Pairs come first in the list, so a key that has a pair and a function of its own gives the
    // pair.
    get高级键设置byKeyCode: (key) =>
      store.高级键_当前绑定项.find(({ originalKeys }) => originalKeys.includes(key)),
    getIs高级键改键(key) {
      // On the Fn layer no key counts as having an advanced function.
      if (store.isFnLayer) return false;
      if (store.getIsSnapKey(key) || store.getIsMDSKey(key)) return true;
      const record = travelRecordOf(store.getCurrentDevice(), key);
      return record !== undefined && record.行程设置.type !== '行程设置';
    },
    getIs禁用当前选中按键的行程设置和死区设置(key) {
      const record = travelRecordOf(store.getCurrentDevice(), key);
      const isOrdinary = record === undefined || record.行程设置.type === '行程设置';
      // A key in a SnapKey pair is free only while its own record is plain: with a DKS on it as
      // well, or in an MDS pair, it is barred.
      return store.getIs高级键改键(key) && !(store.getIsSnapKey(key) && isOrdinary);
    },
  };
}
