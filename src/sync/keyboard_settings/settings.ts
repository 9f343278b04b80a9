import type { KBOption } from '../../devices';
import type { WJ } from '../../store';
import type { KeyboardSettings } from './keyboard_settings';

type Check = (settings: KeyboardSettings) => Promise<void>;

export async function getOther(settings: KeyboardSettings): Promise<void> {
  const { dev, wj } = settings;
  const { 其他设置 } = wj;
  settings.prevSleepTime = await dev.getSleepTime();
  其他设置.sleepTime = { ...settings.prevSleepTime };
  const reportRate = await dev.getReportRate();
  if (reportRate !== undefined) 其他设置.reportRate = settings.prevReportRate = reportRate;
  其他设置.autoOsen = settings.prevAutoOsen = await dev.getAutoOsen();
  其他设置.debounce = settings.prevDebounce = (await dev.getDeBounce()) ?? 0;
}

const checkSleepTime: Check = async (settings) => {
  const wanted = { ...settings.wj.其他设置.sleepTime };
  await settings.___checkChanges(settings.prevSleepTime, wanted, async () => {
    if (await settings.dev.setSleepTime(wanted)) settings.prevSleepTime = wanted;
  });
};

const checkReportRate: Check = async (settings) => {
  const wanted = settings.wj.其他设置.reportRate;
  await settings.___checkChanges(settings.prevReportRate, wanted, async () => {
    if (await settings.dev.setReportRate(wanted)) settings.prevReportRate = wanted;
  });
};

const checkAutoOsen: Check = async (settings) => {
  const wanted = settings.wj.其他设置.autoOsen;
  await settings.___checkChanges(settings.prevAutoOsen, wanted, async () => {
    if (await settings.dev.setAutoOsen(wanted)) settings.prevAutoOsen = wanted;
  });
};

const checkDebounce: Check = async (settings) => {
  const wanted = settings.wj.其他设置.debounce;
  await settings.___checkChanges(settings.prevDebounce, wanted, async () => {
    if (await settings.dev.setDeBounce(wanted)) settings.prevDebounce = wanted;
  });
};

export const otherSettings: readonly Check[] = [
  checkSleepTime,
  checkReportRate,
  checkAutoOsen,
  checkDebounce,
];

export async function getKBOption(settings: KeyboardSettings): Promise<void> {
  const option = await settings.dev.getKBOption();
  if (!option) return;
  const { 磁轴, KB改键设置 } = settings.wj;
  磁轴.防误触模式 = option.防误触开关;
  磁轴.RTStab_value = option.RTStab;
  磁轴.WASDSwap = option.WASDSwap;
  KB改键设置.当前Fn系统 = option.system;
  KB改键设置.当前Fn按键层 = option.fnIndex;
  settings.prevKBOption = option;
}

/** Keyboards take these settings together: a change of one writes all. */
const optionOf = ({ 磁轴, KB改键设置 }: WJ): KBOption => ({
  防误触开关: 磁轴.防误触模式,
  RTStab: 磁轴.RTStab_value,
  WASDSwap: 磁轴.WASDSwap,
  system: KB改键设置.当前Fn系统,
  fnIndex: KB改键设置.当前Fn按键层,
});

export const checkKBOptionChange: Check = async (settings) => {
  const wanted = optionOf(settings.wj);
  await settings.___checkChanges(settings.prevKBOption, wanted, async () => {
    if (await settings.dev.setKBOption(wanted)) settings.prevKBOption = wanted;
  });
};

/** During the key test the keyboard reports how deep its keys are. */
export const checkKeyTest: Check = async (settings) => {
  const wanted = settings.wj.磁轴.模拟测试_是否开始;
  await settings.___checkChanges(settings.prev模拟测试开关, wanted, async () => {
    if (await settings.dev.setKeyMagnetismReport(wanted)) settings.prev模拟测试开关 = wanted;
  });
};

export async function getSku(settings: KeyboardSettings): Promise<void> {
  settings.wj.sku.skuValue = settings.prevSku = await settings.dev.getSku();
}

export const checkSkuChange: Check = async (settings) => {
  const wanted = settings.wj.sku.skuValue;
  await settings.___checkChanges(settings.prevSku, wanted, async () => {
    if (await settings.dev.setSku(wanted)) settings.prevSku = wanted;
  });
};

export async function getKeyMagnetismMode(settings: KeyboardSettings): Promise<void> {
  const { dev, wj } = settings;
  if (!dev.deviceType.magnetism) return;
  const mode = ((await dev.getKeyMagnetismMode()) ?? 'custom') as WJ['磁轴']['磁轴键盘模式'];
  wj.磁轴.磁轴键盘模式 = settings.prevKeyMagnetismMode = mode;
}

export const checkKeyMagnetismMode: Check = async (settings) => {
  const wanted = settings.wj.磁轴.磁轴键盘模式;
  await settings.___checkChanges(settings.prevKeyMagnetismMode, wanted, async () => {
    if (await settings.dev.setKeyMagnetismMode(wanted)) settings.prevKeyMagnetismMode = wanted;
  });
};

export async function getLed(settings: KeyboardSettings): Promise<void> {
  const option = await settings.dev.getOldKBOption(0);
  if (!option) return;
  settings.wj.其他设置.LED = option;
  settings.LED = { ...option };
}

/** Older keyboards keep these switches in one record; only the light switch is changed from here. */
export const checkLed: Check = async (settings) => {
  const wanted = { ...settings.wj.其他设置.LED };
  if (wanted.ledOff === settings.LED.ledOff) return;
  if (await settings.dev.setOldKBOption?.(0, wanted)) settings.LED = wanted;
};

const brandsWithPowerSaveMode = ['DRUX', 'OXT1Keys'];

export async function getPowerSaveMode({ dev, wj }: KeyboardSettings): Promise<void> {
  if (!brandsWithPowerSaveMode.includes(dev.deviceType.company)) return;
  wj.其他设置.省电模式是否开启 = (await dev.getKbPowerSaveMode()) ?? false;
}

export async function getLowPowerMode(settings: KeyboardSettings): Promise<void> {
  const isOn = (await settings.dev.getKbPowerSaveMode()) ?? false;
  settings.wj.其他设置.低功耗模式是否开启 = settings.prevPowerSaveMode = isOn;
}

export const checkLowPowerModeChange: Check = async (settings) => {
  const wanted = settings.wj.其他设置.低功耗模式是否开启;
  await settings.___checkChanges(settings.prevPowerSaveMode, wanted, async () => {
    if (await settings.dev.setKbPowerSaveMode(wanted)) settings.prevPowerSaveMode = wanted;
  });
};

export function takePagesAsWritten(settings: KeyboardSettings): void {
  const { 其他设置, sku, 磁轴 } = settings.wj;
  settings.prevSleepTime = { ...其他设置.sleepTime };
  settings.prevReportRate = 其他设置.reportRate;
  settings.prevAutoOsen = 其他设置.autoOsen;
  settings.prevDebounce = 其他设置.debounce;
  settings.prevKBOption = optionOf(settings.wj);
  settings.prevSku = sku.skuValue;
  settings.prevKeyMagnetismMode = 磁轴.磁轴键盘模式;
  settings.LED = { ...其他设置.LED };
  settings.prevPowerSaveMode = 其他设置.低功耗模式是否开启;
}
