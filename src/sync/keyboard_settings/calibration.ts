import { LocalStorageUtil, reportFault, sleep } from '../../common';
import type { AttachedDevice, CalibrationSample, KeyboardDevice } from '../../devices';
import { keyIdOf } from '../../keys';
import { startHostLight, stopHostLight } from '../host_light';
import { lastingKey } from '../sync_entries';
import { tellFailure } from '../tell_user';
import type { KeyboardSettings } from './keyboard_settings';

const timeToStart = 500;

/**
 * Keyboards whose calibration was switched on and not yet off. A keyboard that is pulled out goes on calibrating, and
 * comes back with another device object and another state; so does one whose page is closed in the middle, or loses it
 * to another page. So nothing of this is kept in the page alone.
 */
const calibratingKeyboards = 'calibratingKeyboards';

function keyboardsInCalibration(): string[] {
  const stored = LocalStorageUtil.getLocalStorage<unknown>(calibratingKeyboards);
  return Array.isArray(stored) ? stored : [];
}

function remember(key: string, isCalibrating: boolean): void {
  const others = keyboardsInCalibration().filter((other) => other !== key);
  LocalStorageUtil.rememberInLocalStorage(calibratingKeyboards, isCalibrating ? [...others, key] : others);
}

export async function endForgottenCalibration(dev: AttachedDevice): Promise<void> {
  if (dev.type === 'keyboard' && keyboardsInCalibration().includes(lastingKey(dev.deviceType)))
    await switchOff(dev);
}

async function switchOff(dev: KeyboardDevice): Promise<void> {
  await dev.setJiaoZhunKaiGuan(false);
  remember(lastingKey(dev.deviceType), false);
}

/** Follows the calibration dialog: readings while it is open, and a run from its start to its end. */
export async function check磁轴按键校准(settings: KeyboardSettings): Promise<void> {
  const { 磁轴 } = settings.wj;
  if (磁轴.磁轴按键校准页面是否开启 !== settings.prev磁轴按键校准页面是否开启) await followDialog(settings);
  if (磁轴.磁轴按键校准事件 === settings.prev磁轴按键校准事件) return;
  if (磁轴.磁轴按键校准事件 === 'start_开始调用') await startRun(settings);
  else if (磁轴.磁轴按键校准事件 === 'none_调用结束') await endRun(settings);
}

async function followDialog(settings: KeyboardSettings): Promise<void> {
  const { dev, wj } = settings;
  const isOpen = wj.磁轴.磁轴按键校准页面是否开启;
  if (isOpen) await stopHostLight(wj);
  dev.getJiaoZhunXinXiLoop(isOpen, (samples) => ___转换数据(settings, samples)).catch(reportFault);
  settings.prev磁轴按键校准页面是否开启 = isOpen;
  const isRunOver = [wj.磁轴.磁轴按键校准事件, settings.prev磁轴按键校准事件].every(
    (event) => event === 'none_调用结束',
  );
  if (!isOpen && isRunOver) await startHostLight(wj);
}

async function startRun(settings: KeyboardSettings): Promise<void> {
  const { dev, wj } = settings;
  remember(lastingKey(dev.deviceType), true);
  try {
    await dev.setJiaoZhunKaiGuan(true, (samples) => ___转换数据(settings, samples));
    await sleep(timeToStart);
  } catch (fault) {
    reportFault(fault);
    if (wj.isOnline) tellFailure('执行失败', wj);
    wj.磁轴.磁轴按键校准事件 = 'none_调用结束';
  }
  settings.prev磁轴按键校准事件 = 'ing_调用中';
  // Starting takes seconds, and the user may have thought better of it.
  if (wj.磁轴.磁轴按键校准事件 === 'start_开始调用') wj.磁轴.磁轴按键校准事件 = 'ing_调用中';
  else await endRun(settings);
}

/** Until the keyboard has taken it, every pass tries again: it must not stay in calibration. */
async function endRun(settings: KeyboardSettings): Promise<void> {
  const { 磁轴 } = settings.wj;
  await switchOff(settings.dev);
  settings.prev磁轴按键校准事件 = 'none_调用结束';
  settings.prev磁轴按键校准页面是否开启 = false;
  // Meanwhile the user may have asked for the next run.
  if (磁轴.磁轴按键校准事件 !== 'start_开始调用') {
    磁轴.磁轴按键校准事件 = 'none_调用结束';
    磁轴.磁轴按键校准页面是否开启 = false;
  }
  await startHostLight(settings.wj);
}

/** Some keys are calibrated then and others are not, which nobody would see. */
export function leaveCalibration({ dev, wj }: KeyboardSettings): void {
  dev.getJiaoZhunXinXiLoop(false).catch(reportFault);
  if (wj.磁轴.磁轴按键校准事件 !== 'none_调用结束') tellFailure('校准中断请重新校准', wj);
}

/** Readings come for every slot of the keyboard; those without a key have no code. */
export function ___转换数据({ wj }: KeyboardSettings, samples?: CalibrationSample[]): void {
  if (!samples) return;
  wj.磁轴.磁轴按键校准数组 = samples.map(({ 磁通量, 行程值, ...key }) => {
    const code = keyIdOf(key);
    return { 磁通量, 行程值, ...(code !== undefined && { code }) };
  });
}
