import type { AppStore } from '../app_store_shape';
import type { LightFrame } from '../device_state/light';
import { deviceRequests, isUnderWay } from '../device_state/requests';

const firstPenColor = 0x7184f1;

/** The per-key light editor. Its frames are those of the current device. */
export function createLightCustomizationPageState(store: AppStore) {
  return {
    keyboardImageSize: { kbW: 160, kbH: 80 },
    /** Root of the keyboard picture on show. */
    keyboardSvg: null as SVGElement | null,
    /** ms, of new frames. */
    frameDelay: 50,
    isRandomColor: false,
    penColor: firstPenColor,
    prevPenColor: firstPenColor,
    /** The next clicked key gives the pen its colour. */
    penColorPickerOn: false,
    /** Counted from 1. */
    selectedCustomizationLayerToRead: 1,
    selectedCustomizationLayerToWrite: 1,
    isRenaming: false,
    isEditing: false,
    currentItemId: '0',
    hideFrameDelay: false,
    MAX_FRAMES: 255,
    get totalFrames(): LightFrame[] {
      return store.getCurrentDevice().灯效编辑.灯效rgb_frames;
    },
    /** A longer list than the device takes is ignored. */
    set totalFrames(frames: LightFrame[]) {
      const device = store.getCurrentDevice();
      if (device.isOnline && frames.length <= this.MAX_FRAMES) device.灯效编辑.灯效rgb_frames = frames;
    },
    currentIndex: 0,
    undoList: [] as { currentIndex: number; totalFrames: LightFrame[] }[],
    redoList: [] as { currentIndex: number; totalFrames: LightFrame[] }[],
    isPlayingPreview: false,
  };
}

export interface LightCustomization {
  state_lightCustomizationPage: ReturnType<typeof createLightCustomizationPageState>;
  createLightCustomizationPageState(): ReturnType<typeof createLightCustomizationPageState>;
  /** A work was sent to the keyboard: the editor reads its layer back when it opens. */
  shouldUpdateKeyboardColors: boolean;
  /** The keyboard is asked for a picture or an animation. */
  readonly eventStarted: boolean;
  isColorPickerOpen: boolean;
}

declare module '../app_store_shape' {
  interface AppStore extends LightCustomization {}
}

export const createLightCustomization = (store: AppStore): LightCustomization => ({
  state_lightCustomizationPage: createLightCustomizationPageState(store),
  createLightCustomizationPageState: () => createLightCustomizationPageState(store),
  shouldUpdateKeyboardColors: false,
  get eventStarted() {
    const device = store.getCurrentDevice();
    const { 读取自定义层, 写入自定义层, 写入动态灯效 } = deviceRequests;
    return [读取自定义层, 写入自定义层, 写入动态灯效].some((request) => isUnderWay(device, request));
  },
  isColorPickerOpen: false,
});
