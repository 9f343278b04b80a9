import { toastRequests } from '../../../driver_link';
import type { TextKey } from '../../../JSON';
import type { AppStore } from '../../app_store_shape';
import type { LightRefusal } from '../../lights';
import { workToOpen } from '../work_to_open';
import { framesOfWork, type LightWorkKind } from './light_works';

/** What lists of light effects do with one. Each tells the user how it ended. */
export interface ListedLightWorks {
  /** Opens an effect in the editor: one of the user's own by its id, or a shared one by its md5. */
  handleEditLightWork(id: string): Promise<void>;
  /** Sends a saved effect to the keyboard. It stands in the editor then; a step back brings the drawing before it. */
  handleWriteLightEffect(kind: LightWorkKind, data: Uint8Array): Promise<void>;
}

/** To try again would not help. */
const toldRefusals: Partial<Record<LightRefusal, TextKey>> = {
  'saves power': '省电模式下无法设置灯效',
  'lacks effect': '当前设备缺少所需的按键或功能',
};

export function createListedLightWorks(store: AppStore): ListedLightWorks {
  const editor = () => store.state_lightCustomizationPage;

  return {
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

    async handleWriteLightEffect(kind, data) {
      const device = store.getCurrentDevice();
      const frames = await framesOfWork(data);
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
      editor().writeFrames(kind);
      store.shouldUpdateKeyboardColors = kind === 'static';
    },
  };
}
