import { toastRequests } from '../../driver_link';
import type { AppStore } from '../app_store_shape';
import { arePagesSlowedBy, isAwaited, isWindowLockedBy, progressOfLongWrite } from '../device_state/requests';
import type { WJ } from '../device_state/wj';

export interface WindowLock {
  /** The window takes no input: what is under way changes what an edit would be made on. */
  readonly isWindowLocked: boolean;
  /** The window is locked, or the current device is still taking edits. */
  readonly isLoading: boolean;
  /** The current device needs the page's time, or nobody looks. */
  readonly arePagesSlowed: boolean;
  /** How far a long write to the address of this device is, from 0 to 1. Until it ends, the device takes nothing else. */
  progressOfWriteTo(device: WJ): number | undefined;
  /**
   * For what would act on something else once a long write has ended. Gives true while there is one, and tells the user;
   * whatever else he asks for waits for its end.
   */
  refuseDuringWrite(): boolean;
  /** For a page that lets the device come to rest after a change. */
  holdWindow(milliseconds: number): void;
}

export function createWindowLock(store: AppStore): WindowLock {
  let holds = 0;
  return {
    get isWindowLocked() {
      const device = store.getCurrentDevice();
      // A quarter of an hour is too long to hold the user up.
      const isLocked = isWindowLockedBy(device) && store.progressOfWriteTo(device) === undefined;
      return holds > 0 || device.isSleep || isLocked;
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
    progressOfWriteTo: ({ deviceType: { devAddr } }) =>
      store
        .getCurrentDeviceList()
        .filter(({ deviceType }) => deviceType.devAddr === devAddr)
        .map(progressOfLongWrite)
        .find((progress) => progress !== undefined),
    refuseDuringWrite() {
      if (store.progressOfWriteTo(store.getCurrentDevice()) === undefined) return false;
      toastRequests.next({ type: 'info', message: '写入中' });
      return true;
    },
    holdWindow(milliseconds) {
      holds += 1;
      setTimeout(() => {
        holds -= 1;
      }, milliseconds);
    },
  };
}
