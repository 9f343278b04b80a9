/*
 * Saves configurations in the driver service's item store and puts stored ones on the current
 * device. A write reads and opens the item, makes sure that the user is still at the same device
 * and layer, and then changes either the Fn layer or the ordinary one. Refusals come back as codes
 * before anything is changed. After that the pages' state is replaced first, and one edit with the
 * resulting wishes is posted and followed until it ends.
 */
import { cloudCompany } from '../../catalogue';
import { idToWidthAndHeight, ScreenTypeTag } from '../../cloud';
import { DBPATH, type ImageLikeItem, ItemStore } from '../../driver_link';
import type { TextKey } from '../../JSON';
import { isSameKey } from '../../keys';
import type { AppStore } from '../app_store_shape';
import type { ChangedKeys, KeyEdit } from '../device_state/event_state';
import { wishesOf } from '../device_state/shown_wishes';
import type { WJ } from '../device_state/wj';
import { buttonsThatClickLeft } from '../mouse/mouse_remapping';
import { roundTo } from '../travel/numbers';
import { type ConfigRecord, encodeConfigRecord } from './config_record';
import { configuredKeys } from './configured_keys';
import { followConfiguration } from './ended_configurations';
import { changesFn, withoutSystemKeys } from './fn_key';
import { withinOffer } from './offered_values';
import { openConfiguration } from './open_configuration';
import { pairWithoutKey } from './whole_bindings';

export const configStores = [DBPATH.CONFIG_NEW, DBPATH.CONFIG_NEW_BUFFER] as const;

/**
 * Code 0 is success, 1 to 4 come from reading the item, and 10 is a question rather than a
 * failure.
 */
export interface WriteResult {
  errCode: number;
  errMsg: string;
  /** What the user is told where it would not help him to try again. */
  told?: { message: TextKey; detail?: string };
}

/** The configurations that the driver service keeps. */
export interface LocalConfigStore {
  saveConfig(record: ConfigRecord, description?: string): Promise<boolean>;
  /**
   * Gives undefined for a blank id, an unknown one and a record that cannot be opened alike.
   */
  getIotDbConfigById(id: string): Promise<ConfigRecord | undefined>;
  /**
   * Puts a configuration on the pages of the current device, whole or not at all; the sync engine writes it. One that
   * changes the Fn key does so only where it may.
   */
  writeConfig(id: string, mayChangeFn?: boolean): Promise<WriteResult>;
}

/** Mice and keyboards have configurations of their own. */
export const configTypeOf = ({ deviceType }: WJ) =>
  deviceType.type === 'mouse' ? ScreenTypeTag.config_mouse : ScreenTypeTag.config;

export function createLocalConfigStore(store: AppStore): LocalConfigStore {
  // Callers tell the two results apart by the presence of errCode, so a record must not have a
  // field of that name.
  async function read(id: string): Promise<ConfigRecord | WriteResult> {
    const items = await ItemStore.getAllItems(...configStores);
    if (items.length === 0) return { errCode: 1, errMsg: '配置不存在' };
    // Ids are compared as strings, so an item with the number 1 is found by '1'.
    const item = items.find((other) => String(other.id) === id);
    if (!item) return { errCode: 2, errMsg: 'localImageLikeConfigItem 不存在' };
    if (item.data.length === 0) return { errCode: 3, errMsg: 'inflatedData 不存在' };
    return (
      (await openConfiguration(item)) ?? {
        errCode: 4,
        errMsg: 'config 不存在',
        told: { message: '加载失败' },
      }
    );
  }

  return {
    async saveConfig(record, description = '') {
      const device = store.getCurrentDevice();
      const { id: modelId } = device.deviceType;
      if (!modelId) return false;
      // The id is taken from localId where there is one, because a record is later recognised as
      // the user's own by the two being equal.
      const item: ImageLikeItem = {
        id: record.localId || crypto.randomUUID(),
        title: record.name ?? '',
        describe: description,
        screen_type: configTypeOf(device),
        create_at: Date.now(),
        company: cloudCompany,
        data: await encodeConfigRecord(record),
        ...idToWidthAndHeight(modelId),
      };
      return ItemStore.saveItemToDb(item, ...configStores);
    },

    async getIotDbConfigById(id) {
      if (!id.trim()) return undefined;
      const result = await read(id);
      return 'errCode' in result ? undefined : result;
    },

    async writeConfig(id, mayChangeFn = false) {
      // Must be noted before the first await, or a change made during the read would go unnoticed.
      const place = placeOf(store);
      const record = await read(id);
      if ('errCode' in record) return record;
      const device = store.getCurrentDevice();
      if (!device.deviceType.id || !device.isOnline) return { errCode: 5, errMsg: 'device 不存在' };
      // The user may have gone on to another device or layer while the service was looking for it.
      if (!isSamePlace(place, placeOf(store))) return { errCode: 6, errMsg: 'currentLayerConfigs 不存在' };
      return record.fn ? applyToFnLayer(device, record) : applyToLayer(store, device, record, mayChangeFn);
    },
  };
}

/**
 * The device is compared by identity, the layers and the Fn system by value.
 */
function placeOf(store: AppStore) {
  const device = store.getCurrentDevice();
  const { 当前按键层, 当前Fn按键层, 当前Fn系统 } = device.KB改键设置;
  return [device, 当前按键层, 当前Fn按键层, 当前Fn系统];
}

const isSamePlace = (a: unknown[], b: unknown[]) => a.every((part, position) => part === b[position]);

const lacking = (detail?: string) => ({ message: '当前设备缺少所需的按键或功能', detail }) as const;

const done: WriteResult = { errCode: 0, errMsg: '配置写入成功' };
/**
 * Writing again with mayChangeFn set gets past this answer.
 */
export const asksForFn: WriteResult = { errCode: 10, errMsg: 'Fn would change' };

function applyToFnLayer(device: WJ, { value = [] }: ConfigRecord): WriteResult {
  const { 所有Fn改键信息, 当前Fn按键层 } = device.KB改键设置;
  const layer = 所有Fn改键信息.find(({ profile }) => profile === 当前Fn按键层);
  if (!layer) return { errCode: 6, errMsg: 'currentLayerConfigs 不存在' };
  const named = withoutSystemKeys(device, value);
  // The Fn layer is merged, not replaced: if it holds keys 4 and 5 and the record names 5 and 6,
  // then 4 stays and 5 and 6 come from the record.
  const others = layer.configs.filter((own) => !named.some((config) => isSameKey(config, own)));
  layer.configs = [...others, ...named];
  const wishes = named.flatMap((config) => device.fnWishesFor([config], config));
  post(device, { type: 'fn配置修改', keys: [], wishes });
  return done;
}

function applyToLayer(store: AppStore, device: WJ, record: ConfigRecord, mayChangeFn: boolean): WriteResult {
  const { type, magnetism } = device.deviceType;
  const { 所有改键信息, 当前按键层 } = device.KB改键设置;
  const layer = 所有改键信息.find(({ profile }) => profile === 当前按键层);
  if (!layer) return { errCode: 6, errMsg: 'currentLayerConfigs 不存在' };
  if (type === 'mouse' && buttonsThatClickLeft(record.value ?? []).length === 0) {
    return { errCode: 9, errMsg: 'no left click', told: { message: '至少保留一个鼠标左键功能再修改' } };
  }

  // The deepest travel depends on the dead zone, so it is passed on as a function and not as one
  // number.
  const deepest = (deadZone: number) => roundTo(store.travelRange(deadZone).max, store.travelPrecision);
  const keys = configuredKeys(withinOffer(store, record), device, deepest);
  const { configs, configured, travels, pairs, missing } = keys;
  // An empty list of modes is no obstacle for a keyboard without magnetic switches.
  if (record.magnetismModes?.length && !magnetism) {
    return { errCode: 8, errMsg: 'index 不存在', told: lacking('磁轴设置') };
  }
  const lost = pairWithoutKey(record);
  if (lost) {
    return { errCode: 7, errMsg: `keyCode1 或 keyCode2 不存在 | keyCode: ${lost.original}`, told: lacking() };
  }
  if (missing.length > 0) {
    const labels = missing.map((key) => store.keyCodeToDisplayText[key] || key).join(', ');
    return { errCode: 8, errMsg: `index 不存在 | keyCode: ${missing[0]}`, told: lacking(labels) };
  }

  // What the device holds now has to be compared before the assignments below overwrite it.
  const held = { configs: layer.configs, travels: device.磁轴.所有按键, pairs: device.磁轴.snapKeys };
  if (!mayChangeFn && changesFn(held, keys)) return asksForFn;

  layer.configs = configs;
  // The pairs of the record take the place of both kinds of pairs, hence the emptied mdsKeys.
  if (magnetism) Object.assign(device.磁轴, { 所有按键: travels, snapKeys: pairs, mdsKeys: [] });
  const wishes = wishesOf(device, { configs, travels: configured, pairs });
  const { reportRate } = record;
  // A rate that this device does not offer is left out without refusing the keys: 123 with 8000
  // and 1000 on offer posts no reportRate.
  const isOffered = reportRate !== undefined && store.reportRateOptionList.includes(reportRate);
  post(device, { type: '配置修改', keys: [], wishes, ...(isOffered && { reportRate }) });
  return done;
}

/**
 * The posted edit itself is followed, since its end is recognised by that same object no longer
 * waiting on the device.
 */
function post(device: WJ, edit: ChangedKeys & Partial<KeyEdit>): void {
  followConfiguration(device, device.postKeyEdit(edit));
}
