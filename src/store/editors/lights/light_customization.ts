import type { AppStore } from '../../app_store_shape';
import type { LightFrame, 灯效编辑 } from '../../device_state/light';
import { deviceRequests, isUnderWay } from '../../device_state/requests';
import type { WJ } from '../../device_state/wj';
import { settable } from '../../settable';
import { createCustomLayers } from './custom_layers';
import { createFrameEdits } from './frame_edits';
import { createFramePreview } from './frame_preview';
import { createKeyboardPictures } from './keyboard_pictures';
import { createLightPen } from './light_pen';
import { createLightWorks } from './light_works';
import { createListedLightWorks, type ListedLightWorks } from './listed_light_works';

/** The per-key light editor. The frames, and the steps that can be undone, are those of the current device. */
export function createLightCustomizationPageState(store: AppStore) {
  const drawing = () => store.getCurrentDevice().灯效编辑;
  const layers = createCustomLayers(store);
  const heldLayer = (layer: number) => Math.min(layer, layers.getMaxCustomizationLayer());
  let layerToRead = 1;
  let layerToWrite = 1;

  return settable({
    keyboardImageSize: { kbW: 160, kbH: 80 },
    /** Root of the keyboard picture on show. */
    keyboardSvg: null as SVGElement | null,
    /** ms, of new frames. */
    frameDelay: 50,
    isRenaming: false,
    isEditing: false,
    currentItemId: '0',
    hideFrameDelay: false,
    MAX_FRAMES: 255,
    get totalFrames(): readonly LightFrame[] {
      return drawing().灯效rgb_frames;
    },
    /** A longer list than the device takes is ignored. */
    set totalFrames(frames: readonly LightFrame[]) {
      const isTaken = store.getCurrentDevice().isOnline && frames.length <= this.MAX_FRAMES;
      if (isTaken) drawing().灯效rgb_frames = frames;
    },
    get currentIndex(): number {
      const { currentIndex, 灯效rgb_frames: frames } = drawing();
      return Math.max(0, Math.min(currentIndex, frames.length - 1));
    },
    set currentIndex(index: number) {
      drawing().currentIndex = index;
    },
    get undoList() {
      return drawing().undoList;
    },
    get redoList() {
      return drawing().redoList;
    },
    /** Counted from 1. The keyboard before may have had more layers. */
    get selectedCustomizationLayerToRead(): number {
      return heldLayer(layerToRead);
    },
    set selectedCustomizationLayerToRead(layer: number) {
      layerToRead = layer;
    },
    get selectedCustomizationLayerToWrite(): number {
      return heldLayer(layerToWrite);
    },
    set selectedCustomizationLayerToWrite(layer: number) {
      layerToWrite = layer;
    },
    ...layers,
    ...createLightPen(store),
    ...createFrameEdits(store),
    ...createFramePreview(store),
    ...createKeyboardPictures(store),
    ...createLightWorks(store),
  });
}

export interface LightCustomization extends ListedLightWorks {
  state_lightCustomizationPage: ReturnType<typeof createLightCustomizationPageState>;
  createLightCustomizationPageState(): ReturnType<typeof createLightCustomizationPageState>;
  /** The keyboard takes pictures, or also animations, of the user's own. */
  readonly supportStaticLightEffects: boolean;
  readonly supportDynamicLightEffects: boolean;
  /** None while the keyboard has no record of the effect that runs. */
  readonly lightCustomizationData: 灯效编辑 | undefined;
  /** A work was sent to this keyboard, which still shows it: the editor reads its layer back when it opens. */
  shouldUpdateKeyboardColors: boolean;
  /** The keyboard is asked for a picture or an animation. */
  readonly eventStarted: boolean;
  isColorPickerOpen: boolean;
  /** The keyboard picture takes the colours of the first frame, which the keyboard may just have told. */
  updateKeyboardColorsFromWJ(): void;
  /** The older name of `updateKeyboardColorsFromWJ`. */
  updateKeyboardColorsFromDJ(): void;
}

const lightOnShow = ({ light: { lightType, data } }: WJ) => `${lightType} ${data[lightType]?.option_value}`;

export const createLightCustomization = (store: AppStore): LightCustomization => ({
  state_lightCustomizationPage: createLightCustomizationPageState(store),
  createLightCustomizationPageState: () => createLightCustomizationPageState(store),
  get supportStaticLightEffects() {
    return 'LightUserPicture' in store.getCurrentDevice().light.data;
  },
  get supportDynamicLightEffects() {
    return 'LightUserColor' in store.getCurrentDevice().light.data;
  },
  get lightCustomizationData() {
    const device = store.getCurrentDevice();
    return store.lightEffectInUse(device, 'light') && device.灯效编辑;
  },
  get shouldUpdateKeyboardColors() {
    const device = store.getCurrentDevice();
    // Reading a layer shows it, and what was chosen since then stands.
    return device.灯效编辑.readBackDuring === lightOnShow(device);
  },
  set shouldUpdateKeyboardColors(should) {
    const device = store.getCurrentDevice();
    device.灯效编辑.readBackDuring = should ? lightOnShow(device) : undefined;
  },
  get eventStarted() {
    const device = store.getCurrentDevice();
    const { 读取自定义层, 写入自定义层, 写入动态灯效 } = deviceRequests;
    return [读取自定义层, 写入自定义层, 写入动态灯效].some((request) => isUnderWay(device, request));
  },
  isColorPickerOpen: false,
  updateKeyboardColorsFromWJ() {
    const [frame] = store.getCurrentDevice().灯效编辑.灯效rgb_frames;
    for (const { key, rgb } of frame?.allKey ?? []) {
      const state = store.keyboardState.keys[key];
      if (state) state.keyColor = rgb;
    }
  },
  updateKeyboardColorsFromDJ: () => store.updateKeyboardColorsFromWJ(),
  ...createListedLightWorks(store),
});
