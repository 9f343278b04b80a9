import { deepEqual } from '../../common';
import type {
  DeviceObject,
  KBOption,
  KeyboardDevice,
  LightSetting,
  OldKBOption,
  SleepTime,
} from '../../devices';
import type { DeviceEventState, WJ } from '../../store';
import { effectOfBothLights, startHostLight, stopHostLight } from '../host_light';

/**
 * What the keyboard holds of its settings: the fields whose names begin with "prev" are what was last read or taken
 * by it. They share nothing with the pages' state.
 */
export class KeyboardSettings {
  readonly dev: KeyboardDevice;

  prevLight = lightOff();
  prevLightSide = lightOff();
  prevSleepTime: SleepTime = { time_24: 0, time_bt: 0, deepTime_24: 0, deepTime_bt: 0 };
  prevReportRate = 125;
  prevAutoOsen = false;
  prevDebounce = 0;
  prevKBOption: KBOption = { 防误触开关: false, RTStab: 0, WASDSwap: false, system: 'win', fnIndex: 0 };
  prev模拟测试开关 = false;
  prev磁轴按键校准页面是否开启 = false;
  prev磁轴按键校准事件: DeviceEventState = 'none_调用结束';
  prevSku = 0;
  prevKeyMagnetismMode: WJ['磁轴']['磁轴键盘模式'] = 'custom';
  LED: OldKBOption;
  prevPowerSaveMode = false;

  constructor(
    dev: DeviceObject,
    readonly wj: WJ,
  ) {
    this.dev = dev as KeyboardDevice;
    this.LED = { ...wj.其他设置.LED };
    wj.sku.skuCount = this.dev.skuCount;
    wj.sku.skuToText = (sku) => this.dev.skuToText(sku);
  }

  /**
   * Writes a setting that differs from what the keyboard holds. `write` notes the new value as held only when the
   * keyboard took it, so that it is written again with the next pass otherwise.
   */
  async ___checkChanges<Value>(held: Value, wanted: Value, write: () => Promise<void>): Promise<void> {
    if (deepEqual(held, wanted)) return;
    await stopHostLight(this.wj);
    try {
      await write();
    } finally {
      await startHostLight(this.wj, effectOfBothLights(this.wj));
    }
  }
}

const lightOff = (): LightSetting => ({
  type: 'LightOff',
  bright: 0,
  speed: 0,
  rgb: 0,
  dazzle: false,
  option: 0,
});
