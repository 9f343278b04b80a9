import { tagOf } from '../../cloud';
import { ItemStore, toastRequests } from '../../driver_link';
import type { AppStore } from '../app_store_shape';
import type { ToldLayer } from '../device_state/event_state';
import type { WJ } from '../device_state/wj';
import type { ConfigRecord } from './config_record';
import { isConfigurationUnderWay } from './ended_configurations';
import {
  asksForFn,
  configStores,
  configTypeOf,
  createLocalConfigStore,
  type LocalConfigStore,
} from './local_config_store';
import { contentOf, readLayer } from './read_layer';

export interface Configurations {
  /** The layer that the user has chosen for saving. */
  layerToShare: number;
  /** The configuration saved or written last. */
  localConfigId: string;
  readonly isWriteConfigStarted: boolean;
  readonly localConfigStore: LocalConfigStore;
  /** False when the user has to say first that macros are still as he has set them: nothing is saved until then. */
  handleSaveConfig(
    name: string,
    isFn: boolean,
    description?: string,
    areOldMacrosRight?: boolean,
  ): Promise<boolean>;
  /** False when the user has to say first that the Fn key may change: nothing is written until then. */
  handleWriteConfig(id: string, mayChangeFn?: boolean): Promise<boolean>;
}

export function createConfigurations(store: AppStore): Configurations {
  const localConfigStore = createLocalConfigStore(store);

  async function save(
    device: WJ,
    told: ToldLayer,
    { name, isFn, description }: { name: string; isFn: boolean; description: string },
  ): Promise<boolean> {
    const reportRate = told.reportRate ?? device.其他设置.reportRate;
    const { company = '', id = 0, displayName = '', name: model = '' } = device.deviceType;
    const { currentUser } = store;
    const record: ConfigRecord = {
      localId: crypto.randomUUID(),
      name: await freeTitle(device, name),
      ...contentOf(told),
      fn: isFn,
      deviceType: { company, id, displayName, name: model },
      isShared: false,
      hasUpload: false,
      needDelete: false,
      ...(store.isSupportReportRate() && { reportRate }),
      ...(currentUser && { user: { id: currentUser.id, name: currentUser.name } }),
    };
    if (!(await localConfigStore.saveConfig(record, description))) return false;
    store.localConfigId = record.localId!;
    return true;
  }

  return {
    layerToShare: 0,
    localConfigId: '',
    get isWriteConfigStarted() {
      return isConfigurationUnderWay();
    },
    localConfigStore,

    async handleSaveConfig(name, isFn, description = '', areOldMacrosRight = false) {
      const device = store.getCurrentDevice();
      if (!device.isOnline || store.refuseDuringWrite()) return true;
      const told = await readLayer(device, store.layerToShare, isFn);
      const isStillCurrent = store.getCurrentDevice() === device;
      if (isStillCurrent && told?.hasOldMacros && !areOldMacrosRight) return false;
      const isSaved = isStillCurrent && told && (await save(device, told, { name, isFn, description }));
      toastRequests.next(
        isSaved
          ? { type: 'success', message: '保存配置成功' }
          : { type: 'error', message: device.layerReading.reason ?? '保存失败' },
      );
      return true;
    },

    async handleWriteConfig(id, mayChangeFn) {
      if (!store.getCurrentDevice().isOnline) return true;
      const result = await localConfigStore.writeConfig(id, mayChangeFn);
      if (result === asksForFn) return false;
      const { errCode, told = { message: '写入失败' } } = result;
      if (errCode === 0) store.localConfigId = id;
      else toastRequests.next({ type: 'error', ...told });
      return true;
    },
  };
}

/** Beside A the next A is called A(2), then A(3). Names may hold any sign. */
async function freeTitle(device: WJ, name: string): Promise<string> {
  const items = await ItemStore.getAllItems(...configStores);
  const type = configTypeOf(device);
  const numbers = items
    .filter(({ screen_type }) => tagOf(screen_type) === type)
    .map(({ title }) => numberAfter(name, title));
  const highest = Math.max(0, ...numbers);
  return highest === 0 ? name : `${name}(${highest + 1})`;
}

function numberAfter(name: string, title: string): number {
  if (title === name) return 1;
  if (!title.startsWith(name)) return 0;
  return Number(/^\((\d+)\)$/.exec(title.slice(name.length))?.[1] ?? 0);
}
