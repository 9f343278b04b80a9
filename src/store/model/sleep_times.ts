/*
 * Reads and writes the idle times of the current device and tells which of them its model supports
 * and within which limits. Times live in the device's settings in seconds, while limits come from
 * the model's record and are converted to minutes, so a caller has to convert before comparing the
 * two. Nothing is held to the limits here.
 */
import type { SleepRange } from '../../catalogue';
import type { SleepTime } from '../../devices';
import type { AppStore } from '../app_store_shape';

/** Idle time until the backlight goes off and until deep sleep, over 2.4 GHz and Bluetooth: values in seconds. */
export interface SleepTimes {
  support24g(): boolean;
  /**
   * Deep sleep is supported when the model gives a range for it, even an empty one.
   */
  support24gDeepSleep(): boolean;
  supportBluetooth(): boolean;
  supportBluetoothDeepSleep(): boolean;

  get24gCloseBacklightTimeFromDevice(): number;
  get24gDeepSleepTimeFromDevice(): number;
  getBluetoothCloseBacklightTimeFromDevice(): number;
  getBluetoothDeepSleepTimeFromDevice(): number;
  set24gCloseBacklightTimeForDevice(seconds: number): void;
  set24gDeepSleepTimeForDevice(seconds: number): void;
  setBluetoothCloseBacklightTimeForDevice(seconds: number): void;
  setBluetoothDeepSleepTimeForDevice(seconds: number): void;

  /** Limits in whole minutes. */
  readonly _24g_sleep_min: number;
  readonly _24g_sleep_max: number;
  readonly _24g_deep_sleep_min: number;
  readonly _24g_deep_sleep_max: number;
  readonly bt_sleep_min: number;
  readonly bt_sleep_max: number;
  readonly bt_deep_sleep_min: number;
  readonly bt_deep_sleep_max: number;
}

const eighteenHours = 18 * 60 * 60;
/**
 * A missing range or minimum gives 0.
 */
const shortest = (range: SleepRange | undefined) => Math.floor((range?.min ?? 0) / 60);
/**
 * Without a maximum it is 64800 / 60 = 1080 minutes. Part of a minute is dropped, so 200 seconds
 * give 3 and the limit never exceeds the model's.
 */
const longest = (range: SleepRange | undefined) => Math.floor((range?.max ?? eighteenHours) / 60);

export function createSleepTimes(store: AppStore): SleepTimes {
  // Looked up at each use, so that the answers follow a change of device or model record.
  const model = () => store.getCurrentDevice().deviceType.other;
  const read = (field: keyof SleepTime) => store.getCurrentDevice().其他设置.sleepTime[field];
  // While the device is offline the value is dropped without any sign to the caller, and a later
  // read returns the old time.
  function write(field: keyof SleepTime, seconds: number) {
    const device = store.getCurrentDevice();
    if (device.isOnline) device.其他设置.sleepTime[field] = seconds;
  }

  return {
    support24g: () => !!model()?.sleep24,
    support24gDeepSleep: () => !!model()?.sleep24?.deep,
    supportBluetooth: () => !!model()?.sleepBT,
    supportBluetoothDeepSleep: () => !!model()?.sleepBT?.deep,

    get24gCloseBacklightTimeFromDevice: () => read('time_24'),
    get24gDeepSleepTimeFromDevice: () => read('deepTime_24'),
    getBluetoothCloseBacklightTimeFromDevice: () => read('time_bt'),
    getBluetoothDeepSleepTimeFromDevice: () => read('deepTime_bt'),
    set24gCloseBacklightTimeForDevice: (seconds) => write('time_24', seconds),
    set24gDeepSleepTimeForDevice: (seconds) => write('deepTime_24', seconds),
    setBluetoothCloseBacklightTimeForDevice: (seconds) => write('time_bt', seconds),
    setBluetoothDeepSleepTimeForDevice: (seconds) => write('deepTime_bt', seconds),

    // These are getters because the limits belong to whichever device is current; plain values
    // would be fixed when the object is made.
    get _24g_sleep_min() {
      return shortest(model()?.sleep24?.sleep);
    },
    get _24g_sleep_max() {
      return longest(model()?.sleep24?.sleep);
    },
    get _24g_deep_sleep_min() {
      return shortest(model()?.sleep24?.deep);
    },
    get _24g_deep_sleep_max() {
      return longest(model()?.sleep24?.deep);
    },
    get bt_sleep_min() {
      return shortest(model()?.sleepBT?.sleep);
    },
    get bt_sleep_max() {
      return longest(model()?.sleepBT?.sleep);
    },
    get bt_deep_sleep_min() {
      return shortest(model()?.sleepBT?.deep);
    },
    get bt_deep_sleep_max() {
      return longest(model()?.sleepBT?.deep);
    },
  };
}
