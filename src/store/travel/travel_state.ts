/*
 * Builds the state behind the travel page, in which values to edit stand beside limits and steps
 * worked out from catalogue, firmware and driver. Rapid trigger distances and dead zones pass
 * through setters that limit them to what the device allows at that moment; a later change of
 * device does not limit them again until the next write. The other travels are plain fields, which
 * the callers have to limit. The stabiliser's switch is held in local storage and not in the
 * object.
 */
import { clamp, LocalStorageUtil } from '../../common';
import type { AppStore } from '../app_store_shape';
import { change磁轴 } from '../core/current_device';
import { roundTo } from './numbers';

export type TravelMode = '舒适模式' | '灵敏模式' | '游戏模式' | '自定义模式';

/**
 * The names on the page differ from those the keyboard's settings hold; `as const` keeps the
 * values as exact literals.
 */
const keyboardModes = {
  舒适模式: 'comfort',
  灵敏模式: 'sensitive',
  游戏模式: 'dedira',
  自定义模式: 'custom',
} as const;

/**
 * The model's id is part of the key, so models do not share a switch: id 7 gives "7_RTStab_open".
 */
export const rtStabSwitchKey = (modelId: number) => `${modelId}_RTStab_open`;
export const rtStabValueKey = (modelId: number) => `${modelId}_RTStab_value`;

/**
 * What the travel page shows and edits, in mm. Limits and steps follow the current device at every read:
 * a catalogue value of 0 counts as none, and the firmware decides where the catalogue names nothing.
 */
export type State_行程设置 = ReturnType<typeof createState_行程设置>;

export function createState_行程设置(store: AppStore) {
  const model = () => store.getCurrentDevice().deviceType.other?.travelSetting;
  // Without a device online this is false, so the limits of later firmware apply.
  const hasOldFirmware = () => store.getCurrentDevice().isOnline && store.hasFirstFirmware;
  const round = (value: number) => roundTo(value, store.travelPrecision);
  const deepestDeadZones = () => store.getCurrentDevice().磁轴.deepestDeadZones;
  const maxFire = () => (hasOldFirmware() ? 2.5 : 2);
  // Kept outside the returned object, so that a value can be changed only through its setter.
  let rtPress = 0.2;
  let rtLift = 0.2;
  let deadZone = 0.3;
  let topDeadZone = 0.3;

  return {
    当前模式: '自定义模式' as TravelMode,
    // Reads `this`, so it must be called on the state and not handed on as a bare function.
    同步当前磁轴模式(): void {
      change磁轴(store, { 磁轴键盘模式: keyboardModes[this.当前模式] });
    },

    按下行程: 2,
    get 按下行程最小值(): number {
      return store.travelRange(0).min;
    },
    get 按下行程最大值(): number {
      return store.travelRange(0).max;
    },
    get 按下行程步进(): number {
      // `||` and not `??`, so that a step of 0 also gives way to the default.
      return model()?.travel?.step || store.defaultStepForCurrentDevice;
    },
    抬起键程: 2.8,
    get 抬起键程最小值(): number {
      return store.travelRange(0).min;
    },
    get 抬起键程最大值(): number {
      return store.travelRange(0).max;
    },
    get 抬起键程步进(): number {
      return model()?.travel?.step || store.defaultStepForCurrentDevice;
    },
    /** Press and lift travel are set apart. */
    is单独设置按下抬起行程_非RT: false,
    is滚动行程滚轮: false,

    /** Rapid trigger over the whole travel. */
    RT开启: false,
    /** It begins with usual distances, and with one travel for press and lift. */
    switchRapidTrigger(isOn: boolean): void {
      // Switching off ends here and leaves the distances, so the page can still show them.
      this.RT开启 = isOn;
      if (!isOn) return;
      this.is单独设置按下抬起行程_非RT = false;
      // Goes through the setter: a model whose smallest distance is 0.3 begins with 0.3.
      this.RT按下_当前值 = 0.2;
      this.RT抬起_当前值 = 0.2;
    },
    is单独设置按下抬起行程_RT: false,
    get RT按下_当前值(): number {
      return rtPress;
    },
    set RT按下_当前值(value: number) {
      // Limits without rounding. With limits of 0.01 and 2, a record's 5 becomes 2 and its 0
      // becomes 0.01.
      rtPress = clamp(value, this.RT按下_最小值, this.RT按下_最大值);
    },
    get RT按下_最小值(): number {
      return model()?.firePress?.min || store.defaultStepForCurrentDevice;
    },
    get RT按下_最大值(): number {
      // The catalogue goes first, then a custom driver with a device online, then the firmware.
      return (
        model()?.firePress?.max ||
        (store.isCustomDriver && store.getCurrentDevice().isOnline ? 2.5 : maxFire())
      );
    },
    get RT按下_步进(): number {
      return model()?.firePress?.step || store.defaultStepForCurrentDevice;
    },
    get RT抬起_当前值(): number {
      return rtLift;
    },
    set RT抬起_当前值(value: number) {
      rtLift = clamp(value, this.RT抬起_最小值, this.RT抬起_最大值);
    },
    get RT抬起_最小值(): number {
      return model()?.fireLift?.min || store.defaultStepForCurrentDevice;
    },
    get RT抬起_最大值(): number {
      return model()?.fireLift?.max || maxFire();
    },
    get RT抬起_步进(): number {
      return model()?.fireLift?.step || store.defaultStepForCurrentDevice;
    },

    get 死区(): number {
      return deadZone;
    },
    set 死区(value: number) {
      // The upper bound is never below 1, even where less may be set: with a limit of 0.5, a key
      // that already has 0.8 is shown with 0.8.
      deadZone = round(clamp(value, 0, Math.max(1, this.死区最大值)));
    },
    get 死区最小值(): number {
      return model()?.deadzone?.min || 0;
    },
    get 死区最大值(): number {
      // The first firmware overrules the catalogue. What the keyboard can hold still caps the
      // result: with 65 as the deepest, the usual limit of 1 stands.
      const max = hasOldFirmware() ? 4 : model()?.deadzone?.max || 1;
      return Math.min(max, deepestDeadZones().bottom);
    },
    get 死区步进(): number {
      return model()?.deadzone?.step || store.defaultStepForCurrentDevice;
    },
    get topDeadZone(): number {
      return topDeadZone;
    },
    set topDeadZone(value: number) {
      // Unlike the other dead zone, this one gets no leeway above its limit.
      topDeadZone = round(clamp(value, this.topDeadZoneMin, this.topDeadZoneMax));
    },
    get topDeadZoneMin(): number {
      return model()?.deadzone?.min || 0;
    },
    get topDeadZoneMax(): number {
      // A keyboard whose deepest top dead zone is 0 gets a limit of 0.
      return Math.min(model()?.deadzone?.max || 1, deepestDeadZones().top);
    },
    get topDeadZoneStep(): number {
      return model()?.deadzone?.step || store.defaultStepForCurrentDevice;
    },

    防误触: false,
    RTStabValue: 0,
    /** Kept for each model in local storage: it outlives the program. */
    get isRTStab启用(): boolean {
      const id = store.getCurrentDeviceId();
      // Compared with true, so that a missing entry reads as off, as does a device without an id.
      return id !== undefined && LocalStorageUtil.getLocalStorage(rtStabSwitchKey(id)) === true;
    },
    set isRTStab启用(isOn: boolean) {
      const id = store.getCurrentDeviceId();
      // Without an id there is nowhere to keep the switch: the write is dropped and the switch
      // goes on reading as off.
      if (id !== undefined) LocalStorageUtil.rememberInLocalStorage(rtStabSwitchKey(id), isOn);
    },

    /** Changes apply at once; otherwise a button applies them all. */
    autoSaveMode: true,
    /** The user has set something here that waits for that button. */
    isUnsaved: false,

    // Other names.
    get displayedPressValue(): number {
      return this.按下行程;
    },
    get displayedLiftValue(): number {
      return this.抬起键程;
    },
  };
}
