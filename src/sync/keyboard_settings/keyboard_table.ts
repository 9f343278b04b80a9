import { traitsOfBrand } from '../../catalogue';
import type { KBOption, KeyboardDevice, LightSetting, OldKBOption, SleepTime } from '../../devices';
import { appStore, takeUpRtStab, type WJ } from '../../store';
import { lightShown, showLight } from '../light_values';
import { type SettingTable, shownIn } from '../setting_table';

/** What a keyboard holds of its settings, as last read or taken by it. */
export interface HeldByKeyboard {
  prevLight: LightSetting;
  prevLightSide: LightSetting;
  prevSleepTime: SleepTime;
  prevReportRate: number;
  prevAutoOsen: boolean;
  prevDebounce: number;
  prev模拟测试开关: boolean;
  prevKBOption: KBOption;
  prevSku: number;
  prevKeyMagnetismMode: WJ['磁轴']['磁轴键盘模式'];
  LED: OldKBOption;
  prevPowerSaveMode: boolean;
}

const 其他设置 = (wj: WJ) => wj.其他设置;
const 磁轴 = (wj: WJ) => wj.磁轴;
const sku = (wj: WJ) => wj.sku;

export const keyboardTable: SettingTable<KeyboardDevice, HeldByKeyboard> = {
  prevLight: {
    of: ({ light }) => lightShown(light),
    show: ({ light }, setting) => showLight(light, setting),
    read: (dev) => dev.getLightSetting(),
    write: (dev, setting) => dev.setLightSetting(setting),
  },
  prevLightSide: {
    of: ({ sideLight }) => lightShown(sideLight),
    show: ({ sideLight }, setting) => showLight(sideLight, setting),
    read: (dev) => dev.getSideLightSetting(),
    write: (dev, setting) => dev.setSideLightSetting(setting),
  },
  prevSleepTime: {
    ...shownIn(其他设置, 'sleepTime'),
    read: (dev) => dev.getSleepTime(false),
    write: (dev, times) => dev.setSleepTime(times),
  },
  prevReportRate: {
    ...shownIn(其他设置, 'reportRate'),
    read: (dev) => dev.getReportRate(),
    write: (dev, rate) => dev.setReportRate(rate),
  },
  prevAutoOsen: {
    ...shownIn(其他设置, 'autoOsen'),
    read: (dev) => dev.getAutoOsen(false),
    write: (dev, isOn) => dev.setAutoOsen(isOn),
  },
  prevDebounce: {
    ...shownIn(其他设置, 'debounce'),
    read: (dev) => dev.getDeBounce(),
    write: (dev, debounce) => dev.setDeBounce(debounce),
  },
  /** During the key test the keyboard reports how deep its keys are. */
  prev模拟测试开关: {
    ...shownIn(磁轴, '模拟测试_是否开始'),
    write: (dev, isOn) => dev.setKeyMagnetismReport(isOn),
    endsWithVisit: true,
  },
  /** Keyboards take these together: a change of one writes all. */
  prevKBOption: {
    of: ({ 磁轴, KB改键设置 }) => ({
      防误触开关: 磁轴.防误触模式,
      RTStab: 磁轴.RTStab_value,
      WASDSwap: 磁轴.WASDSwap,
      system: KB改键设置.当前Fn系统,
      fnIndex: KB改键设置.当前Fn按键层,
    }),
    show(wj, option) {
      const { 磁轴, KB改键设置, deviceType } = wj;
      磁轴.防误触模式 = option.防误触开关;
      磁轴.RTStab_value = option.RTStab;
      // Keyboards of one model share what is stored, and that is for the one on the pages.
      if (deviceType.id && wj === appStore.getCurrentDevice()) takeUpRtStab(deviceType.id, option.RTStab);
      磁轴.WASDSwap = option.WASDSwap;
      // As when it is chosen on a page: until its keys are there, an edit would reach another layer.
      const isOtherLayer =
        KB改键设置.当前Fn系统 !== option.system || KB改键设置.当前Fn按键层 !== option.fnIndex;
      if (isOtherLayer) wj.fn层切换事件 = 'start_开始调用';
      KB改键设置.当前Fn系统 = option.system;
      KB改键设置.当前Fn按键层 = option.fnIndex;
    },
    read: (dev) => dev.getKBOption(),
    write: (dev, option) => dev.setKBOption(option),
  },
  prevSku: {
    ...shownIn(sku, 'skuValue'),
    read: (dev) => dev.getSku(false),
    write: (dev, value) => dev.setSku(value),
  },
  prevKeyMagnetismMode: {
    ...shownIn(磁轴, '磁轴键盘模式'),
    async read(dev, wj) {
      if (!dev.deviceType.magnetism) return undefined;
      const mode = await dev.getKeyMagnetismMode();
      wj.磁轴.hasTravelModes ||= mode !== undefined;
      return (mode ?? 'custom') as WJ['磁轴']['磁轴键盘模式'];
    },
    write: (dev, mode) => dev.setKeyMagnetismMode(mode),
    // Its travels stand on the pages alone.
    endsWithVisit: true,
  },
  /** The switches of older keyboards. */
  LED: {
    ...shownIn(其他设置, 'LED'),
    read: (dev) => dev.getOldKBOption(0),
    write: (dev, option) => dev.setOldKBOption(0, option),
  },
  prevPowerSaveMode: {
    of: (wj) => wj.其他设置.低功耗模式是否开启,
    show({ 其他设置, deviceType }, isOn) {
      其他设置.低功耗模式是否开启 = isOn;
      其他设置.省电模式是否开启 = isOn && !!traitsOfBrand(deviceType.company).hasPowerSaveMode;
    },
    read: (dev) => dev.getKbPowerSaveMode(),
    write: (dev, isOn) => dev.setKbPowerSaveMode(isOn),
  },
};
