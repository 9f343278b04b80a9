import type { HostSystem, KeyConfigLayer, KeyPair, KeyTravelSetting } from '../../devices';
import type { DeviceEventState } from './event_state';

export interface CalibrationReading {
  磁通量: number;
  /** mm */
  行程值: number;
  /** None for a slot without a key. */
  code?: string;
}

/** The magnetic switches of the current layer. */
export class 键盘磁轴设置 {
  /** At most one record for each key. */
  所有按键: KeyTravelSetting[] = [];
  /**
   * The keyboard has yet to tell more than the forms and partners of its keys. Until then usual values stand in for
   * distances and switch types, and no page shows them.
   */
  isOutline = false;
  snapKeys: KeyPair[] = [];
  mdsKeys: KeyPair[] = [];
  /** Rapid-trigger stabiliser; 0 is off. */
  RTStab_value = 0;
  防误触模式 = false;
  /** The key test runs: the keyboard reports its live travel. */
  模拟测试_是否开始 = false;
  /** mm */
  模拟测试数值 = 0;
  磁轴按键校准页面是否开启 = false;
  /** Two-way: the dialog starts and ends the run, the sync engine tells that it is under way. */
  磁轴按键校准事件: DeviceEventState = 'none_调用结束';
  磁轴按键校准数组: CalibrationReading[] = [];
  /** W, A, S, D and the arrow keys change places. */
  WASDSwap = false;
  磁轴键盘模式: 'custom' | 'comfort' | 'sensitive' | 'dedira' = 'custom';
  /** The keyboard has told such a mode: not all with the first firmware have them. */
  hasTravelModes = false;
  precision: '0.01mm' | '0.005mm' | '0.001mm' | null = null;
  /** mm, that the keyboard can hold; its model may allow less. */
  deepestDeadZones = { bottom: 100, top: 100 };
}

/** Base-layer entries carry neither field; look-ups compare `isFn`. */
export interface LayerConfigs extends KeyConfigLayer {
  /** Hz, of a mouse's profile. */
  reportRate?: number;
  isFn?: true;
  fnSys?: HostSystem;
}

export class KB改键设置 {
  当前按键层 = 0;
  /** Exactly one entry: that of the current layer, or of a mouse's current profile. */
  所有改键信息: LayerConfigs[] = [];
  当前Fn按键层 = 0;
  当前Fn系统: HostSystem = 'win';
  /** Of the current Fn system. */
  所有Fn改键信息: LayerConfigs[] = [];
}
