import { cloudCompany } from '../../catalogue';
import { BitImageApi, composeScreenType, idToWidthAndHeight } from '../../cloud';
import { deflateRaw, inflateAuto } from '../../common';
import type { KeyConfig, UiMacro } from '../../devices';
import { DBPATH, type ImageLikeItem, ItemStore, toastRequests } from '../../driver_link';
import { textOf } from '../../JSON';
import type { AppStore } from '../app_store_shape';
import type { ConfigRecord } from '../configurations/config_record';
import { contentOf, readLayer } from '../configurations/read_layer';
import { MacroShareCodec } from '../editors/macros/macro_share_codec';
import { isScreenWork } from '../editors/works';
import { createSharedConfigService, type SharedConfigService, sharerOf } from './shared_config_service';
import { macroRefusals, refusalsOf, tellSharing } from './tell_sharing';

/** Gives the user's own works to the community. Each tells how it ended, and gives true when the work was taken. */
export interface Sharing {
  readonly sharedConfigService: SharedConfigService;
  handleShareMacro(macro: UiMacro, description: string, onSuccess?: () => void): Promise<boolean>;
  /** Nothing happens without a device that has a name. */
  handleShareConfig(name: string, description: string, id: string, onSuccess?: () => void): Promise<boolean>;
  /** A light effect, picture or animation. The work keeps its own title, and the description from now on. */
  handleShareLocalImageLikeItem(
    id: string,
    labels?: { title?: string; description?: string },
  ): Promise<boolean>;
}

export function createSharing(store: AppStore): Sharing {
  const sharedConfigService = createSharedConfigService(store);
  const company = () => store.getCurrentCompany() ?? '';
  const refuse = (message: string) => {
    toastRequests.next({ type: 'error', message });
    return false;
  };

  /** A saved configuration, or without an id a new one. What it lacks is what the device does now. */
  async function read(id: string): Promise<ConfigRecord | undefined> {
    const saved = id ? await store.localConfigStore.getIotDbConfigById(id) : {};
    if (!saved || (saved.value && saved.magnetismModes)) return saved;
    const device = store.getCurrentDevice();
    const { 当前按键层, 当前Fn按键层 } = device.KB改键设置;
    const told = await readLayer(device, saved.fn ? 当前Fn按键层 : 当前按键层, !!saved.fn);
    return told && { fn: false, ...contentOf(told), ...saved };
  }

  async function upload(work: ImageLikeItem) {
    const file = await inflateAuto(work.data);
    if (!file) return undefined;
    const { width, height } = isScreenWork(work) ? work : idToWidthAndHeight(store.getCurrentDeviceId() ?? 0);
    return BitImageApi.shareBitImage(
      cloudCompany,
      work.title,
      work.describe ?? '',
      width,
      height,
      composeScreenType(work.screen_type, company()) ?? work.screen_type,
      await deflateRaw(file),
    );
  }

  return {
    sharedConfigService,

    async handleShareMacro(macro, description, onSuccess) {
      if (!store.currentUser) return refuse('请先登录');
      const result = await MacroShareCodec.shareMacro(macro, company(), description);
      return !!result && tellSharing(result, macroRefusals, onSuccess);
    },

    async handleShareConfig(name, description, id, onSuccess) {
      const { currentUser } = store;
      if (!currentUser) return refuse('请先登录');
      const device = store.getCurrentDevice();
      const { id: modelId, displayName, name: model } = device.deviceType;
      if (!modelId || !displayName || !model) return false;
      const configuration = await read(id);
      if (!configuration) return refuse('加载失败');
      // Reading takes a while: somebody else may have signed in.
      if (store.currentUser?.id !== currentUser.id) return refuse('请先登录');
      const record = {
        // One that the device does not tell would slow down those of others.
        ...(store.isSupportReportRate() && { reportRate: device.其他设置.reportRate }),
        ...withoutEmptyMacros(configuration),
        name,
        deviceType: { company: company(), id: modelId, displayName, name: model },
        user: sharerOf(store),
      };
      const result = await sharedConfigService.shareConfig(record, company(), description);
      return tellSharing(result, refusalsOf('配置已存在'), onSuccess);
    },

    async handleShareLocalImageLikeItem(id, { title, description } = {}) {
      const work = store.allPicsInDb.find((other) => other.id === id);
      if (!work) return refuse(`Error: ${textOf('加载失败')}`);
      const described = { ...work, describe: description ?? work.describe };
      const result = await upload({ ...described, title: title ?? work.title });
      if (!result) return refuse(`Error: ${textOf('加载失败')}`);
      const isShared = tellSharing(result, refusalsOf('内容已存在'), undefined, 'Error: ');
      if (isShared && description !== undefined) {
        store.allPicsInDb = store.allPicsInDb.map((other) =>
          other.id === id ? { ...other, describe: description } : other,
        );
        await ItemStore.saveRecordToDb(described, isScreenWork(work) ? DBPATH.SCREEN : DBPATH.LIGHT);
      }
      return isShared;
    },
  };
}

/** A key that plays nothing is disabled. Others may open a macro only when it has steps. */
function withoutEmptyMacros(record: ConfigRecord): ConfigRecord {
  const { value, configValuesForAllSonProfiles: saved } = record;
  const named = (config: KeyConfig): KeyConfig => {
    const { type, original, index } = config;
    return type === 'ConfigMacro' && config.macro.length === 0
      ? { type: 'forbidden', original, index }
      : config;
  };
  return {
    ...record,
    ...(value && { value: value.map(named) }),
    ...(saved && { configValuesForAllSonProfiles: saved.map((configs) => configs.map(named)) }),
  };
}
