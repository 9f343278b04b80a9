import { sleep } from '../../../common';
import type { AppStore } from '../../app_store_shape';

export interface FramePreview {
  isPlayingPreview: boolean;
  /** Shows all frames once, each as long as its delay tells. */
  previewLightEffectAnimation(): Promise<void>;
  /** The frame on show stays the current one. */
  stopPreviewLightEffectAnimation(): void;
}

export function createFramePreview(store: AppStore): FramePreview {
  const editor = () => store.state_lightCustomizationPage;
  /** A run that was stopped may still be waiting when the next one begins. */
  let newestRun = 0;

  return {
    isPlayingPreview: false,
    async previewLightEffectAnimation() {
      newestRun += 1;
      const run = newestRun;
      const device = store.getCurrentDevice();
      const isOn = () => run === newestRun && editor().isPlayingPreview;
      editor().isPlayingPreview = true;
      for (const [index, { delay }] of editor().totalFrames.entries()) {
        editor().currentIndex = index;
        editor().syncCurrentFrameToKeyboardColors();
        await sleep(delay);
        if (!isOn()) return;
        if (store.getCurrentDevice() !== device) break;
      }
      editor().isPlayingPreview = false;
    },
    stopPreviewLightEffectAnimation() {
      editor().isPlayingPreview = false;
    },
  };
}
