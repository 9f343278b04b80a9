import { LocalStorageUtil } from '../../common';
import type { AppStore } from '../app_store_shape';
import { rtStabSwitchKey, rtStabValueKey } from './travel_state';

const firstValue = 25;

/** The stabiliser of rapid trigger. Switch and last value are kept for each model; the value 0 means off. */
export interface RtStabiliser {
  isShowRTStabSettingsDialogWindow: boolean;
  toggleRTStab(): void;
  设置RTStab(value: number): void;
  getRTStabValue(): number;
}

/** What a keyboard tells counts more than what is stored: it may have been set on another computer. */
export function takeUpRtStab(modelId: number, value: number): void {
  LocalStorageUtil.rememberInLocalStorage(rtStabSwitchKey(modelId), value > 0);
  keepRtStab(modelId, value);
}

export function forgetRtStab(modelId: number): void {
  LocalStorageUtil.removeLocalStorage(rtStabSwitchKey(modelId));
  LocalStorageUtil.removeLocalStorage(rtStabValueKey(modelId));
}

/** 0 is never stored: the last value must outlive switching off. */
function keepRtStab(modelId: number | undefined, value: number): void {
  if (modelId !== undefined && value > 0)
    LocalStorageUtil.rememberInLocalStorage(rtStabValueKey(modelId), value);
}

export function createRtStabiliser(store: AppStore): RtStabiliser {
  const storedValue = () => {
    const id = store.getCurrentDeviceId();
    return id === undefined ? undefined : LocalStorageUtil.getLocalStorage<number>(rtStabValueKey(id));
  };

  return {
    isShowRTStabSettingsDialogWindow: false,
    toggleRTStab() {
      keepRtStab(store.getCurrentDeviceId(), store.getRTStabValue());
      const isOn = !store.state_行程设置.isRTStab启用;
      store.state_行程设置.isRTStab启用 = isOn;
      store.设置RTStab(isOn ? storedValue() || firstValue : 0);
    },
    设置RTStab(value) {
      const device = store.getCurrentDevice();
      if (!device.isOnline) return;
      device.磁轴.RTStab_value = value;
      keepRtStab(device.deviceType.id, value);
    },
    getRTStabValue() {
      if (!store.state_行程设置.isRTStab启用) return 0;
      return storedValue() ?? store.getCurrentDevice().磁轴.RTStab_value;
    },
  };
}
