import { cloudCompany } from '../../../catalogue';
import { idToWidthAndHeight, ScreenTypeTag } from '../../../cloud';
import { reportFault } from '../../../common';
import { DBPATH, type ImageLikeItem, ItemStore, toastRequests } from '../../../driver_link';
import { defaultKeyboardUiInfoModule, loadKeyboardUiInfo, loadKeyboardUiInfoModule } from '../../../keys';
import { smallPicture } from '../../../pictures';
import type { AppStore } from '../../app_store_shape';
import type { LightFrame } from '../../device_state/light';
import { LightSettingsSubpage } from '../../pages';
import { keepLightFrames } from './light_frames';
import { decodeLightWork, decodePreview, encodeLightWork } from './light_work_codec';
import { drawPreview } from './preview_picture';

export type LightWorkKind = 'static' | 'dynamic';

export interface LightWorks {
  /** Saves the current frame, or all frames, to the user's works, and tells him how it ended. */
  handleSaveLightEffect(title: string, kind: LightWorkKind): Promise<void>;
  /** Opens a saved effect in the editor. One that cannot be read changes nothing. */
  handleEditDynamicLightEffect(work: Pick<ImageLikeItem, 'data'>): Promise<boolean>;
  /** The picture of a saved effect, where it has one. Rejects when the work cannot be read. */
  previewOfLightWork(work: Pick<ImageLikeItem, 'data'>): Promise<Blob | undefined>;
  /** Fills the list of works with all light effects. */
  readLightWorks(): Promise<void>;
  /** The preview of an effect; nothing when it cannot be drawn. */
  framesToImageBuffer(frames: readonly LightFrame[], type?: 'png' | 'gif'): Promise<Uint8Array | undefined>;
}

const stores = [DBPATH.LIGHT, DBPATH.LIGHT_IMAGE_BUFFER] as const;

const kinds = {
  static: { name: '静态灯效', type: 'png', screen_type: ScreenTypeTag.keyboard_light_png },
  dynamic: { name: '动态灯效', type: 'gif', screen_type: ScreenTypeTag.keyboard_light_gif },
} as const;

/** Nothing when the work cannot be read. */
export async function framesOfWork(data: Uint8Array): Promise<LightFrame[] | undefined> {
  const frames = await decodeLightWork(data).catch(() => undefined);
  keepLightFrames(frames ?? []);
  return frames;
}

export function createLightWorks(store: AppStore): LightWorks {
  const editor = () => store.state_lightCustomizationPage;

  /** Gives what went wrong. */
  async function save(title: string, kind: LightWorkKind): Promise<string | undefined> {
    const { name, type, screen_type } = kinds[kind];
    const { totalFrames, currentIndex } = editor();
    const modelId = store.getCurrentDeviceId();
    const frames = kind === 'static' ? totalFrames.slice(currentIndex, currentIndex + 1) : totalFrames;
    if (frames.length === 0) return '没有帧数据可以保存';
    const preview = await editor().framesToImageBuffer(frames, type);
    if (!preview) return `生成${name}失败`;
    if (!modelId) return '获取设备ID失败';
    const work: ImageLikeItem = {
      id: crypto.randomUUID(),
      title,
      describe: '',
      screen_type,
      create_at: Date.now(),
      company: cloudCompany,
      data: await encodeLightWork(frames, preview),
      ...idToWidthAndHeight(modelId),
    };
    if (!(await ItemStore.saveItemToDb(work, ...stores))) return `保存${name}失败`;
    keepLightFrames(frames);
    store.allPicsInDb = [...store.allPicsInDb, work];
    return undefined;
  }

  return {
    async handleSaveLightEffect(title, kind) {
      const { name } = kinds[kind];
      const fault = await save(title, kind).catch((error) => `保存${name}失败: ${error}`);
      toastRequests.next({ type: fault ? 'error' : 'success', message: fault ?? `保存${name}成功` });
      editor().isEditing = false;
    },

    async handleEditDynamicLightEffect({ data }) {
      const frames = await framesOfWork(data);
      if (!frames) return false;
      editor().addUndoList();
      editor().totalFrames = frames;
      editor().selectFrame(0);
      // That was meant for the work before, and would replace the first frame of this one.
      store.shouldUpdateKeyboardColors = false;
      store.current灯光设置页SubpageIndex = LightSettingsSubpage.灯光编辑;
      editor().isEditing = true;
      return true;
    },

    async previewOfLightWork({ data }) {
      await decodeLightWork(data);
      return smallPicture(await decodePreview(data));
    },

    async readLightWorks() {
      store.allPicsInDb = await ItemStore.getItemsOfAllBrands(...stores);
    },

    async framesToImageBuffer(frames, type = 'gif') {
      if (frames.length === 0) return undefined;
      try {
        const board = await loadKeyboardUiInfo(store.keyLayout);
        const drawn = board ?? (await loadKeyboardUiInfoModule(defaultKeyboardUiInfoModule));
        return drawn && (await drawPreview(frames, drawn, type));
      } catch (fault) {
        reportFault(fault);
        return undefined;
      }
    },
  };
}
