/*
 * Builds what the steps for one keyboard share: its table of settings with unfinished ones joined
 * in, the erasing of its screen, and the last calibration state acted on.
 */
import type { KeyboardDevice } from '../../devices';
import type { DeviceEventState, WJ } from '../../store';
import { whileHostLightRests } from '../host_light';
import { SettingsInStep } from '../setting_table';
import { withUnfinished } from '../unfinished_settings';
import { type HeldByKeyboard, keyboardTable } from './keyboard_table';
import { ScreenErase } from './screen_erase';

/** What the steps of the keyboard's settings share. */
export class KeyboardSettings {
  readonly settings: SettingsInStep<KeyboardDevice, HeldByKeyboard>;
  readonly screenErase: ScreenErase;
  /**
   * Calibration acts where these two differ from the page's state, so they start as closed and
   * ended.
   */
  prev磁轴按键校准页面是否开启 = false;
  prev磁轴按键校准事件: DeviceEventState = 'none_调用结束';

  constructor(
    readonly dev: KeyboardDevice,
    readonly wj: WJ,
  ) {
    this.settings = withUnfinished(
      wj,
      new SettingsInStep(keyboardTable, dev, wj, (write) => whileHostLightRests(wj, write)),
    );
    this.screenErase = new ScreenErase(dev, wj);
    wj.sku.skuCount = this.dev.skuCount;
    wj.sku.skuToText = (sku) => this.dev.skuToText(sku);
  }
}
