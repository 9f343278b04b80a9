import type { AppStore } from '../app_store_shape';
import { change磁轴 } from '../core/current_device';
import type { DeviceEventState } from '../device_state/event_state';
import type { CalibrationReading } from '../device_state/keyboard';

/** A window on the calibration fields of the current device, with what only the page knows. */
export type State_行程校准 = ReturnType<typeof createState_行程校准>;

export function createState_行程校准(store: AppStore) {
  const 磁轴 = () => store.getCurrentDevice().磁轴;

  return {
    get 显示行程校准弹窗(): boolean {
      return 磁轴().磁轴按键校准页面是否开启;
    },
    set 显示行程校准弹窗(isShown: boolean) {
      change磁轴(store, { 磁轴按键校准页面是否开启: isShown });
      store.forgetCalibratedKeys();
    },
    get 磁轴按键校准事件(): DeviceEventState {
      return 磁轴().磁轴按键校准事件;
    },
    set 磁轴按键校准事件(event: DeviceEventState) {
      change磁轴(store, { 磁轴按键校准事件: event });
    },
    get 磁轴按键校准数组(): CalibrationReading[] {
      return 磁轴().磁轴按键校准数组;
    },
    set 磁轴按键校准数组(readings: CalibrationReading[]) {
      change磁轴(store, { 磁轴按键校准数组: readings });
    },
    /** mm, of the key that is pressed. */
    get 行程值(): number {
      const key = this.当前按下按键_开校准;
      return (key && 磁轴().磁轴按键校准数组.find(({ code }) => code === key)?.行程值) || 0;
    },
    /** The pressed key, while the calibration runs and while it does not. */
    当前按下按键_开校准: null as string | null,
    当前按下按键_未开校准: null as string | null,
    确认disabled: false,
  };
}

export interface Calibration {
  state_行程校准: State_行程校准;
  createState_行程校准(): State_行程校准;
  已校准按键数组: string[];
  calibratedKeyCodeSet: Set<string>;
  /** Has the current keyboard get ready for a new run. */
  openCalibration(): void;
  forgetCalibratedKeys(): void;
}

export const createCalibration = (store: AppStore): Calibration => ({
  state_行程校准: createState_行程校准(store),
  createState_行程校准: () => createState_行程校准(store),
  已校准按键数组: [],
  calibratedKeyCodeSet: new Set(),
  openCalibration() {
    if (store.refuseDuringWrite()) return;
    change磁轴(store, { 磁轴按键校准页面是否开启: true, 磁轴按键校准事件: 'start_开始调用' });
    store.forgetCalibratedKeys();
  },
  forgetCalibratedKeys() {
    store.已校准按键数组.length = 0;
    store.calibratedKeyCodeSet.clear();
  },
});
