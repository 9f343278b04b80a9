import type { AppStore } from '../app_store_shape';
import { isWorkOnItsWay } from '../device_state/requests';
import { isUnsavedFrame } from './lights/light_frames';

export interface UnsavedWork {
  /** For the question before the window closes: what would be lost with the page. */
  hasUnsavedWork(): boolean;
}

export const createUnsavedWork = (store: AppStore): UnsavedWork => ({
  hasUnsavedWork: () =>
    store.hasUnsavedGuns() ||
    store.hasUnsavedMacros() ||
    store.drawingBoard.isUnsaved ||
    Object.values(store.deviceDic).some(
      (device) => isWorkOnItsWay(device) || device.灯效编辑.灯效rgb_frames.some(isUnsavedFrame),
    ),
});
