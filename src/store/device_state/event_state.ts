import type { KeyConfig, MagnetismMode } from '../../devices';
import type { TextKey } from '../../JSON';
import type { MouseButton } from '../../keys';
import type { KeyWish } from './key_wish';

/**
 * A one-shot request: a page or the store sets "start_开始调用" while the field is idle; the sync engine alone
 * sets "ing_调用中" and, when the work has ended, "none_调用结束".
 */
export type DeviceEventState = 'none_调用结束' | 'start_开始调用' | 'ing_调用中';

export type KeyEditType =
  '改键' | 'fn键' | '恢复按键' | '恢复fn键' | '磁轴修改' | 'snap' | '切换设备' | '配置修改' | 'fn配置修改';

/** Which keys the user has changed, and how. */
export interface ChangedKeys {
  type: KeyEditType;
  /** `htmlCode`s of keys, or the ids of mouse buttons. */
  keys: (string | MouseButton)[];
}

export const isOfFnLayer = ({ type }: Pick<ChangedKeys, 'type'>): boolean =>
  type === 'fn键' || type === '恢复fn键' || type === 'fn配置修改';

/** A configuration. */
export const replacesLayer = ({ type }: Pick<ChangedKeys, 'type'>): boolean =>
  type === '配置修改' || type === 'fn配置修改';

/** Tells the sync engine of it. One that was posted is never copied: its end is told on it. */
export interface KeyEdit extends ChangedKeys {
  /** What he has set, one after the other. */
  wishes: readonly KeyWish[];
  /** Hz; belongs to a configuration, and is set when its keys have arrived. */
  reportRate?: number;
  /** The device has not taken it, and the user was told so. */
  hasFailed?: true;
}

/** A layer as the device holds it, whole. */
export interface ToldLayer {
  /** By sub-layer. */
  subLayers: KeyConfig[][];
  /** None of an Fn layer, and on devices without magnetic switches. */
  modes: MagnetismMode[];
  /** Hz, where each profile has its own. */
  reportRate?: number;
  /** The device does not tell what its macros do. They are as this computer has set them some time ago. */
  hasOldMacros?: true;
}

/** Asks the sync engine for a layer that is to be saved, whichever one the pages show. */
export class LayerReading {
  /** The engine is there to ask the device. */
  isServed = false;
  事件: DeviceEventState = 'none_调用结束';
  profile = 0;
  isFn = false;
  /** Nothing when the device has not told all of it. */
  told: ToldLayer | undefined;
  /** Why it is not told, where the user can do something about it. */
  reason: TextKey | undefined;
}
