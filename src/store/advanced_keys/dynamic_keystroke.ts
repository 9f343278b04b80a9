import type { AppStore } from '../app_store_shape';
import { comboOf, keysOfCombo, toggleComboKey } from '../keyboard/combo_keys';
import { travelRecordOf } from '../keyboard/key_records';
import { roundTo } from '../travel/numbers';
import { comboText } from './labels';
import { selectedMagneticKey } from './selected_key';

const rowNumbers = [0, 1, 2, 3];
const usualTriggerTravel = 0.7;

/**
 * A key with up to four combinations, each fired at chosen points of the key's travel: the trigger point on the
 * way down, the bottom, leaving the bottom, the trigger point on the way up.
 */
export const createState_高级键_动态键程 = () => ({
  currentRow: 0,
  /** The combination of each row, at most three keys. */
  array_组合键: rowNumbers.map((): string[] => []),
  /** The four points of each row, 0 to 3. */
  array_动态行程: rowNumbers.map(() => [0, 0, 0, 0]),
  /** mm */
  触发行程: usualTriggerTravel,
  触发行程最小值: 0.5,
  触发行程最大值: 2.5,
  最大行程: 3.2,
});

export interface DynamicKeystroke {
  state_高级键_动态键程: ReturnType<typeof createState_高级键_动态键程>;
  createState_高级键_动态键程: typeof createState_高级键_动态键程;
  reset_高级键_动态键程(): void;
  /** The row's own list: pages edit it in place. */
  comboKeysAtRow(row: number): string[];
  comboKeysTextAtRow(row: number): string;
  handleClick_组合键_动态行程(key: string): void;
  /** Loads the selected key's binding into the editor. */
  同步到界面_高级键_动态键程(): void;
  /** Binds what the editor holds to the selected key; false when that key cannot take it. */
  同步到设备_高级键_dks_组合键(): boolean;
}

export function createDynamicKeystroke(store: AppStore): DynamicKeystroke {
  const state = () => store.state_高级键_动态键程;

  return {
    state_高级键_动态键程: createState_高级键_动态键程(),
    createState_高级键_动态键程,
    reset_高级键_动态键程() {
      store.state_高级键_动态键程 = createState_高级键_动态键程();
    },
    comboKeysAtRow: (row) => state().array_组合键[row]!,
    comboKeysTextAtRow: (row) => comboText(store, store.comboKeysAtRow(row), '\n+ '),
    handleClick_组合键_动态行程(key) {
      const { array_组合键, currentRow } = state();
      array_组合键[currentRow] = toggleComboKey(array_组合键[currentRow]!, key);
    },

    同步到界面_高级键_动态键程() {
      const device = store.getCurrentDevice();
      const key = store.当前选中按键_单键;
      state().触发行程 = usualTriggerTravel;
      if (device.isOnline && !key) return;
      const travel = key ? travelRecordOf(device, key)?.行程设置 : undefined;
      const actions = travel?.type === 'DKS' ? travel.修改按键 : [];
      if (travel?.type === 'DKS' && actions.length > 0) state().触发行程 = travel.触发点行程;
      for (const row of rowNumbers) {
        state().array_组合键[row] = keysOfCombo(actions[row]?.改键);
        state().array_动态行程[row] = [...(actions[row]?.动态行程 ?? [0, 0, 0, 0])];
      }
    },

    同步到设备_高级键_dks_组合键() {
      const target = selectedMagneticKey(store);
      if (!target) return false;
      const { array_组合键, array_动态行程, 触发行程 } = state();
      store.删除当前选中按键的改键设置();
      store.setAdvancedFunction(target.record.按键, {
        type: 'DKS',
        触发点行程: roundTo(触发行程, store.travelPrecision),
        修改按键: rowNumbers.map((row) => ({
          改键: comboOf(target.identity, array_组合键[row]!),
          动态行程: [...array_动态行程[row]!],
        })),
      });
      return true;
    },
  };
}
