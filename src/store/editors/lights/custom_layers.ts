import type { AppStore } from '../../app_store_shape';
import type { DeviceEventState } from '../../device_state/event_state';
import { shownColours } from './light_frames';

/** Of keyboards that do not name their layers. */
const usualLayers = 3;

/** The pictures that the keyboard itself holds, and its animation. Layers are counted from 1. */
export interface CustomLayers {
  /** The layer that was read last. */
  getCustomizationLayer(): number;
  getMaxCustomizationLayer(): number;
  getReadCustomizationLayerEvent(): DeviceEventState | null;
  getWriteCustomizationLayerEvent(): DeviceEventState | null;

  /** Each asks the keyboard, and does nothing where it lacks the effect or saves power. */
  readSeletedCustomizationLayer(): void;
  writeSelectedCustomizationLayer(): void;
  writeDynamicLightEffects(): void;
  /** Writes the frames as they are, whatever the keyboard picture shows; false where the keyboard lacks the effect. */
  writeFrames(kind: 'static' | 'dynamic'): boolean;
}

export function createCustomLayers(store: AppStore): CustomLayers {
  const editor = () => store.state_lightCustomizationPage;

  /** The keyboard needs effect and layer before the colours: it gets them with the same pass. */
  function showLayer(layer: number): boolean {
    const device = store.getCurrentDevice();
    if (store.chooseLightEffect(device, 'light', 'LightUserPicture')) return false;
    store.changeLightValues(device, 'light', { option_value: layer - 1 });
    return true;
  }

  function requestPicture(layer: number) {
    const { 灯效编辑 } = store.getCurrentDevice();
    灯效编辑.写入自定义层_index = layer - 1;
    灯效编辑.写入自定义层 = 'start_开始调用';
  }

  function requestAnimation() {
    const { 灯效编辑 } = store.getCurrentDevice();
    灯效编辑.needUploadFrames = editor().totalFrames;
    灯效编辑.写入动态灯效 = 'start_开始调用';
  }

  return {
    getCustomizationLayer: () => (store.lightCustomizationData?.读取自定义层_index ?? 0) + 1,
    getMaxCustomizationLayer() {
      const data = store.lightCustomizationData;
      if (!data) return 1;
      const picture = store.getCurrentDevice().light.data['LightUserPicture'];
      return picture ? picture.option_arr?.length || usualLayers : data.自定义层_max;
    },
    getReadCustomizationLayerEvent: () => store.lightCustomizationData?.读取自定义层 ?? null,
    getWriteCustomizationLayerEvent: () => store.lightCustomizationData?.写入自定义层 ?? null,

    readSeletedCustomizationLayer() {
      if (store.refuseDuringWrite()) return;
      if (store.shouldUpdateKeyboardColors)
        editor().selectedCustomizationLayerToRead = editor().selectedCustomizationLayerToWrite;
      const layer = editor().selectedCustomizationLayerToRead;
      if (!showLayer(layer)) return;
      editor().stopPreviewLightEffectAnimation();
      editor().addUndoList();
      const { 灯效编辑 } = store.getCurrentDevice();
      灯效编辑.读取自定义层_index = layer - 1;
      灯效编辑.读取自定义层 = 'start_开始调用';
    },
    writeSelectedCustomizationLayer() {
      if (store.refuseDuringWrite()) return;
      const layer = editor().selectedCustomizationLayerToWrite;
      if (!showLayer(layer)) return;
      if (editor().totalFrames.length === 0)
        editor().totalFrames = [{ delay: 0, allKey: shownColours(store.keyboardState) }];
      editor().selectFrame(editor().currentIndex);
      requestPicture(layer);
    },
    writeDynamicLightEffects() {
      if (!store.refuseDuringWrite()) editor().writeFrames('dynamic');
    },
    writeFrames(kind) {
      const device = store.getCurrentDevice();
      const layer = editor().selectedCustomizationLayerToWrite;
      const isThere =
        kind === 'static' ? showLayer(layer) : !store.chooseLightEffect(device, 'light', 'LightUserColor');
      if (!isThere) return false;
      editor().stopPreviewLightEffectAnimation();
      if (kind === 'static') requestPicture(layer);
      else requestAnimation();
      return true;
    },
  };
}
