import { cloudCompany } from '../../../catalogue';
import { idToWidthAndHeight, ScreenTypeTag } from '../../../cloud';
import { reportFault } from '../../../common';
import { DBPATH, type ImageLikeItem, ItemStore, toastRequests } from '../../../driver_link';
import type { TextKey } from '../../../JSON';
import { defaultKeyboardUiInfoModule, loadKeyboardUiInfo, loadKeyboardUiInfoModule } from '../../../keys';
import { smallPicture } from '../../../pictures';
import type { AppStore } from '../../app_store_shape';
import type { LightFrame } from '../../device_state/light';
import type { LightRefusal } from '../../lights';
import { LightSettingsSubpage } from '../../pages';
import { workToOpen } from '../work_to_open';
import { keepLightFrames } from './light_frames';
import { decodeLightWork, decodePreview, encodeLightWork } from './light_work_codec';
import { drawPreview } from './preview_picture';

export type LightWorkKind = 'static' | 'dynamic';

export interface LightWorks {
  /** Saves the current frame, or all frames, to the user's works, and tells him how it ended. */
  handleSaveLightEffect(title: string, kind: LightWorkKind): Promise<void>;
  /** Opens an effect in the editor, and tells how it ended: one of the user's own by its id, or a shared one by its md5. */
  handleEditLightWork(id: string): Promise<void>;
  /** Opens a saved effect in the editor. One that cannot be read changes nothing. */
  handleEditDynamicLightEffect(work: Pick<ImageLikeItem, 'data'>): Promise<boolean>;
  /** Sends a saved effect to the keyboard. It stands in the editor then; a step back brings the drawing before it. */
  handleWriteLightEffect(kind: LightWorkKind, data: Uint8Array): Promise<void>;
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

/** To try again would not help. */
const toldRefusals: Partial<Record<LightRefusal, TextKey>> = {
  'saves power': '省电模式下无法设置灯效',
  'lacks effect': '当前设备缺少所需的按键或功能',
};

async function framesOf(data: Uint8Array): Promise<LightFrame[] | undefined> {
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

    async handleEditLightWork(id) {
      const work = workToOpen(store, id, store.lightPicsInDb);
      const isOpen = !!work && (await editor().handleEditDynamicLightEffect(work));
      if (isOpen) store.openPage('灯光设置页');
      toastRequests.next(
        isOpen
          ? { type: 'success', message: '请在灯光编辑页编辑后保存' }
          : { type: 'error', message: '加载失败' },
      );
    },

    async handleEditDynamicLightEffect({ data }) {
      const frames = await framesOf(data);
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

    async handleWriteLightEffect(kind, data) {
      const device = store.getCurrentDevice();
      const frames = await framesOf(data);
      // Another one may have begun meanwhile.
      if (store.refuseDuringWrite()) return;
      const effect = kind === 'static' ? 'LightUserPicture' : 'LightUserColor';
      const refusal = store.refusalOfLightEffect(device, 'light', effect);
      if (refusal || !frames?.length || store.getCurrentDevice() !== device) {
        const message = frames?.length ? ((refusal && toldRefusals[refusal]) ?? '写入失败') : '加载失败';
        toastRequests.next({ type: 'error', message });
        return;
      }
      editor().addUndoList();
      editor().totalFrames = frames;
      editor().selectFrame(0);
      store.shouldUpdateKeyboardColors = kind === 'static';
      editor().writeFrames(kind);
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
