import { clamp } from '../../common';
import type { KeyTravelSetting } from '../../devices';
import { identify, isSameKey } from '../../keys';
import type { AppStore } from '../app_store_shape';
import { change磁轴 } from '../core/current_device';
import type { AdvancedFunction, WishedValues } from '../device_state/key_wish';
import type { WJ } from '../device_state/wj';
import { removeWhere, travelRecordOf } from '../keyboard/key_records';
import { baseLayer } from '../keyboard/layers';
import { createTravelRecord, modelTravel, type PlainTravel } from '../keyboard/travel_records';
import { roundTo } from './numbers';
import { createState_行程设置, type State_行程设置 } from './travel_state';

const swapKeys = ['KeyW', 'KeyA', 'KeyS', 'KeyD', 'ArrowUp', 'ArrowLeft', 'ArrowDown', 'ArrowRight'];

/**
 * Travel, dead zones and rapid trigger of the selected keys, in mm. Every setter posts "磁轴修改" for all of them,
 * also for those that it had to leave alone.
 */
export interface TravelSettings {
  state_行程设置: State_行程设置;
  createState_行程设置(): State_行程设置;

  设置按下(mm: number): void;
  设置抬起(mm: number): void;
  设置死区(mm: number): void;
  设置顶部死区(mm: number): void;
  设置RT(isOn: boolean): void;
  设置rt按下(mm: number): void;
  设置rt抬起(mm: number): void;
  /**
   * A selected key whose travel ended in its dead zone would never answer: such a travel is lowered. The dead zone on the
   * page is that of one key, and others may have larger ones.
   */
  keepOutOfDeadZones(): void;
  /** Gives the selected keys the switch type chosen on the switch page. */
  保存轴体设置(): void;
  /** Replaces a key's record; a key without one gets none. An advanced function drives out the key's remap. */
  add磁轴(record: KeyTravelSetting): void;
  /** Gives a key an advanced function, or with null the travels of the model in place of one. */
  setAdvancedFunction(key: string, advanced: AdvancedFunction | null): void;

  /** Loads a key's record, or all that the page shows, into the page state. */
  同步选中按键行程设置(key: string): void;
  同步磁轴设置页面数据(): void;

  getIsTravelAndDeadZoneDisabled(): boolean;
  get死区(): number;

  readonly 当前防误触: boolean;
  设置防误触(isOn: boolean): void;
  getWASDSwap(): boolean;
  setWASDSwap(isOn: boolean): void;
  getIsSwapKey(key: string): true | undefined;
}

export function createTravelSettings(store: AppStore): TravelSettings {
  const state = () => store.state_行程设置;
  const round = (value: number) => roundTo(value, store.travelPrecision);

  function editedKeys(): string[] {
    const marked = Object.entries(store.keyboardState.keys).filter(([, key]) => key.isSelected);
    const keys = new Set(marked.map(([key]) => key));
    if (store.当前选中按键_单键) keys.add(store.当前选中按键_单键);
    for (const key of store.selectedKeys) keys.add(key);
    return [...keys];
  }

  /** As long as the keyboard has not told its travels, there are no records that could take a change. */
  function recordFor(device: WJ, key: string): KeyTravelSetting | undefined {
    const record = travelRecordOf(device, key);
    if (record || !device.deviceType.magnetism || !identify(key)) return record;
    const fresh = createTravelRecord(key, modelTravel(device));
    device.磁轴.所有按键.push(fresh);
    return fresh;
  }

  /**
   * Changes the record of every edited key that can have one, then posts all edited keys. The wish is for all of them,
   * too: whether a key has an advanced function, and leaves it alone, is for the keyboard to tell.
   */
  function editRecords(
    wish: WishedValues,
    change: (record: KeyTravelSetting) => unknown = (record) => Object.assign(record, wish),
  ) {
    const device = store.getCurrentDevice();
    if (!device.isOnline) return;
    const keys = editedKeys();
    const changed = keys.filter((key) => {
      const record = recordFor(device, key);
      return record && change(record) !== false;
    });
    device.postKeyEdit({ type: '磁轴修改', keys, wishes: device.wishesFor(changed, wish) });
  }

  /** A key without a record gets none. */
  function replaceRecord(record: KeyTravelSetting, wish: WishedValues): void {
    const device = store.getCurrentDevice();
    const identity = identify(record.按键);
    if (!device.isOnline || !identity) return;
    if (record.行程设置.type !== '行程设置') {
      const layer = baseLayer(store, device);
      if (!layer) return;
      removeWhere(layer.configs, (config) => isSameKey(config, identity));
    }
    const records = device.磁轴.所有按键;
    const place = records.findIndex((other) => other.按键 === record.按键);
    if (place < 0) return;
    records[place] = record;
    const keys = [record.按键];
    device.postKeyEdit({ type: '磁轴修改', keys, wishes: device.wishesFor(keys, wish) });
  }

  /**
   * Keys with an advanced function are left alone; on the Fn layer, where nothing is, theirs gives way to a fresh
   * record. Gives the last key changed.
   */
  function editPlainTravel(travels: Partial<PlainTravel>, fresh?: Partial<PlainTravel>) {
    let changed: string | undefined;
    editRecords({ travels }, (record) => {
      // The keyboard knows nothing of such pairs.
      if (store.getIsMDSKey(record.按键)) return false;
      if (store.getIs禁用当前选中按键的行程设置和死区设置(record.按键)) return true;
      changed = record.按键;
      if (record.行程设置.type === '行程设置') Object.assign(record.行程设置, travels);
      else {
        const travel = fresh ?? modelTravel(store.getCurrentDevice());
        store.add磁轴(createTravelRecord(record.按键, { ...travel, ...travels }));
      }
      return true;
    });
    return changed;
  }

  function editDeadZone(travels: Partial<PlainTravel>) {
    const changed = editPlainTravel(travels);
    if (changed) store.同步选中按键行程设置(changed);
  }

  const distancesShown = () => ({ rt按下: state().RT按下_当前值, rt抬起: state().RT抬起_当前值 });

  /** A key whose rapid trigger was off holds no distance worth keeping: with 0 it would let go at a breath. */
  function editDistance(change: Partial<ReturnType<typeof distancesShown>>) {
    const seenDistances = distancesShown();
    editRecords({ RT: true, seenDistances, ...change }, (record) =>
      Object.assign(record, !record.RT && seenDistances, { RT: true }, change),
    );
  }

  return {
    state_行程设置: createState_行程设置(store),
    createState_行程设置: () => createState_行程设置(store),

    设置按下(mm) {
      if (Number.isNaN(mm)) return;
      const { min, max } = store.travelRange(0);
      editPlainTravel({ 行程按下: round(clamp(mm, min, max)) });
    },
    设置抬起(mm) {
      if (Number.isNaN(mm)) return;
      const { min, max } = store.travelRange();
      const 行程抬起 = round(clamp(mm, min, max));
      editPlainTravel({ 行程抬起 }, { 行程按下: 2 });
    },
    设置死区(mm) {
      const { 死区最小值, 死区最大值 } = state();
      editDeadZone({ 死区: round(clamp(round(mm), 死区最小值, 死区最大值)) });
    },
    设置顶部死区(mm) {
      const { topDeadZoneMin, topDeadZoneMax } = state();
      editDeadZone({ 顶部死区: round(clamp(round(mm), topDeadZoneMin, topDeadZoneMax)) });
    },
    设置RT(isOn) {
      editRecords({ RT: isOn, ...(isOn && distancesShown()) });
    },
    设置rt按下(mm) {
      editDistance({ rt按下: round(mm) });
    },
    设置rt抬起(mm) {
      editDistance({ rt抬起: round(mm) });
    },
    keepOutOfDeadZones() {
      const { max: longestTravel } = store.travelRange(0);
      editRecords({ longestTravel }, ({ 行程设置: travel }) => {
        if (travel.type !== '行程设置') return;
        const limit = round(store.travelRange(travel.死区).max);
        travel.行程按下 = Math.min(travel.行程按下, limit);
        travel.行程抬起 = Math.min(travel.行程抬起, limit);
      });
    },
    保存轴体设置() {
      editRecords({ 轴体: store.轴体设置_当前选中轴体 });
    },
    add磁轴(record) {
      const { 按键: _, 行程设置: form, ...values } = record;
      const wish = form.type === '行程设置' ? { advanced: null, travels: form } : { advanced: form };
      replaceRecord(record, { ...values, ...wish });
    },
    setAdvancedFunction(key, advanced) {
      const device = store.getCurrentDevice();
      const record = travelRecordOf(device, key);
      if (!record) return;
      const { 轴体 } = record;
      const changed = advanced
        ? { ...record, 行程设置: advanced }
        : { ...createTravelRecord(key, modelTravel(device)), 轴体 };
      replaceRecord(changed, { advanced });
    },

    同步选中按键行程设置(key) {
      const record = travelRecordOf(store.getCurrentDevice(), key);
      if (record?.行程设置.type !== '行程设置') return;
      const travel = record.行程设置;
      Object.assign(state(), {
        按下行程: travel.行程按下,
        抬起键程: travel.行程抬起,
        死区: travel.死区,
        topDeadZone: travel.顶部死区,
        RT开启: record.RT,
        RT按下_当前值: record.rt按下,
        RT抬起_当前值: record.rt抬起,
        isUnsaved: false,
      });
    },
    同步磁轴设置页面数据() {
      const { 磁轴 } = store.getCurrentDevice();
      const stabiliser = store.getRTStabValue();
      Object.assign(state(), {
        防误触: 磁轴.防误触模式,
        RTStabValue: stabiliser,
        isRTStab启用: stabiliser !== 0,
      });
      for (const record of 磁轴.所有按键) store.同步选中按键行程设置(record.按键);
    },

    getIsTravelAndDeadZoneDisabled() {
      const device = store.getCurrentDevice();
      if (!device.isOnline) return false;
      return !editedKeys().some((key) => travelRecordOf(device, key)?.行程设置.type === '行程设置');
    },
    get死区() {
      const key = store.当前选中按键_单键;
      const travel = key ? travelRecordOf(store.getCurrentDevice(), key)?.行程设置 : undefined;
      return travel?.type === '行程设置' ? clamp(travel.死区, 0, 1) : 0.3;
    },

    get 当前防误触() {
      return store.getCurrentDevice().磁轴.防误触模式;
    },
    设置防误触: (isOn) => change磁轴(store, { 防误触模式: isOn }),
    getWASDSwap: () => store.getCurrentDevice().磁轴.WASDSwap,
    setWASDSwap: (isOn) => change磁轴(store, { WASDSwap: isOn }),
    getIsSwapKey: (key) => (store.getWASDSwap() && swapKeys.includes(key)) || undefined,
  };
}
