import type { AppStore } from '../app_store_shape';
import { arePagesSlowedBy, isAwaited, isWindowLockedBy } from '../device_state/requests';

export interface WindowLock {
  /** The window takes no input: what is under way changes what an edit would be made on. */
  readonly isWindowLocked: boolean;
  /** The window is locked, or the current device is still taking edits. */
  readonly isLoading: boolean;
  /** The current device needs the page's time, or nobody looks. */
  readonly arePagesSlowed: boolean;
  /** For a page that lets the device come to rest after a change. */
  holdWindow(milliseconds: number): void;
}

export function createWindowLock(store: AppStore): WindowLock {
  let holds = 0;
  return {
    get isWindowLocked() {
      const device = store.getCurrentDevice();
      return holds > 0 || device.isSleep || isWindowLockedBy(device);
    },
    get isLoading() {
      return store.isWindowLocked || isAwaited(store.getCurrentDevice());
    },
    get arePagesSlowed() {
      const device = store.getCurrentDevice();
      const isDeviceAtWork = store.isInitializingDevice || arePagesSlowedBy(device);
      const isNobodyThere = !store.isMouseMoving && store.mouseIdleDuration > 3;
      return isDeviceAtWork || device.磁轴.磁轴按键校准页面是否开启 || isNobodyThere;
    },
    holdWindow(milliseconds) {
      holds += 1;
      setTimeout(() => {
        holds -= 1;
      }, milliseconds);
    },
  };
}
