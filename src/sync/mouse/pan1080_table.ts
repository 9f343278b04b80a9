/*
 * Turns the settings of the pages into changes of the one block of options that the mouse takes as
 * a whole, and such a block back into settings. In the table, most writes hand `change` a function
 * that copies the block and alters one part, so that the rest goes back as it was. The DPI stages
 * and the countdown go round the block with commands of their own. heldInOption works the other
 * way and flattens a block into the same keys, so a value has one name in the table and among what
 * is held.
 */
import type { LightSetting, MouseOption0, MousePan1080Device, SleepTime } from '../../devices';
import type { WJ } from '../../store';
import { lightShown, showLight } from '../light_values';
import { type Setting, type SettingTable, shownIn } from '../setting_table';
import { dpiIn, type HeldInProfile, type ProfileInUse, rateIn } from './profile_in_use';

/** What a mouse with one block of options holds, as last read or taken by it. */
export interface HeldByPan1080 extends HeldInProfile {
  debounce: number;
  time_24: number;
  time_bt: number;
  deepTime_24: number;
  deepTime_bt: number;
  FPS: boolean;
  wheelToButton: number;
  liftCutOff: number;
  angelSnap: boolean;
  smooth: boolean;
  xSensitivity: number;
  ySensitivity: number;
  isLightOn: boolean;
  light: LightSetting;
  prevCountDown: number;
}

type Sensor = MouseOption0['mp'];

/** Writes the whole block with a part of it changed. */
export type ChangeOption = (change: (option: MouseOption0) => MouseOption0) => Promise<boolean>;

const 其他设置 = (wj: WJ) => wj.其他设置;
const 鼠标设置 = (wj: WJ) => wj.鼠标设置;
const sleepTime = (wj: WJ) => wj.其他设置.sleepTime;

export function pan1080Table(
  profile: ProfileInUse,
  change: ChangeOption,
): SettingTable<MousePan1080Device, HeldByPan1080> {
  // For values inside `mp`. Both levels are copied, so the block passed in stays as it was and the
  // neighbours survive: setting FPS on { FPS: false, smooth: true } gives { FPS: true, smooth:
  // true }.
  const inSensor = <Name extends keyof Sensor>(
    name: Name,
    shown: Pick<Setting<never, NonNullable<Sensor[Name]>>, 'of' | 'show'>,
  ): Setting<MousePan1080Device, NonNullable<Sensor[Name]>> => ({
    ...shown,
    write: (_, value) => change((option) => ({ ...option, mp: { ...option.mp, [name]: value } })),
  });
  const inSleep = (name: keyof SleepTime): Setting<MousePan1080Device, number> => ({
    ...shownIn(sleepTime, name),
    write: (_, seconds) => change((option) => ({ ...option, sleep: { ...option.sleep, [name]: seconds } })),
  });

  return {
    debounce: {
      ...shownIn(其他设置, 'debounce'),
      write: (_, debounce) => change((option) => ({ ...option, debounce })),
    },
    time_24: inSleep('time_24'),
    time_bt: inSleep('time_bt'),
    deepTime_24: inSleep('deepTime_24'),
    deepTime_bt: inSleep('deepTime_bt'),
    prevReportRate: rateIn(profile, (_, currentReportRate) =>
      change((option) => ({ ...option, currentReportRate })),
    ),
    FPS: inSensor('FPS', shownIn(鼠标设置, 'FPS')),
    wheelToButton: inSensor('wheelToButton', shownIn(鼠标设置, 'scrollUpTime')),
    liftCutOff: inSensor('liftCutOff', shownIn(鼠标设置, '静默高度挡位')),
    angelSnap: inSensor('angelSnap', shownIn(鼠标设置, '直线修正')),
    smooth: inSensor('smooth', shownIn(鼠标设置, '波纹修正')),
    xSensitivity: inSensor('xSensitivity', shownIn(鼠标设置, 'XSensitivity')),
    ySensitivity: inSensor('ySensitivity', shownIn(鼠标设置, 'YSensitivity')),
    isLightOn: {
      ...shownIn((wj: WJ) => wj.light, 'openLight'),
      // The block keeps this the other way round: on is written as lightOff false. heldInOption
      // turns it back, so the two must change together.
      write: (_, isOn) => change((option) => ({ ...option, mp: { ...option.mp, lightOff: !isOn } })),
    },
    light: {
      of: ({ light }) => lightShown(light),
      show: ({ light }, setting) => showLight(light, setting),
      write: (_, light) => change((option) => ({ ...option, light })),
    },
    prevDpi: dpiIn(
      profile,
      (dev, number) => dev.getMouseOption1(number),
      (dev, number, { current, dpis }) => dev.setMouseOption1(number, current, dpis),
    ),
    /** The mouse never tells it. */
    prevCountDown: {
      ...shownIn(鼠标设置, 'CountDown'),
      write: (dev, seconds) => dev.setCountDown(seconds),
    },
  };
}

/**
 * Partial, because the block has neither the DPI stages nor the countdown. Fields that a block may
 * lack get a fixed value, 0 or 1, while a missing lightOff counts as a light that is on. A missing
 * light adds no key at all, so spreading the result over older values does not replace their light
 * with undefined.
 */
export const heldInOption = ({ mp, sleep, light, ...option }: MouseOption0): Partial<HeldByPan1080> => ({
  debounce: option.debounce,
  time_24: sleep.time_24,
  time_bt: sleep.time_bt,
  deepTime_24: sleep.deepTime_24,
  deepTime_bt: sleep.deepTime_bt,
  prevReportRate: option.currentReportRate,
  FPS: mp.FPS,
  wheelToButton: mp.wheelToButton ?? 0,
  liftCutOff: mp.liftCutOff ?? 0,
  angelSnap: mp.angelSnap,
  smooth: mp.smooth,
  xSensitivity: mp.xSensitivity ?? 1,
  ySensitivity: mp.ySensitivity ?? 1,
  isLightOn: !mp.lightOff,
  ...(light && { light }),
});
