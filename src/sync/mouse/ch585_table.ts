/*
 * Ties each setting of a mouse to its place on the pages and to the command that writes it. Rows
 * without a read of their own get their values from one common answer, which heldInParams
 * translates; the others are asked for singly. Report rate and DPI belong to a profile, so their
 * rows work through the ProfileInUse handed to mouseTable.
 */
import type { MouseDevice, MouseLight, MouseParams } from '../../devices';
import type { WJ } from '../../store';
import { lightShown, showLight } from '../light_values';
import { type SettingTable, shownIn } from '../setting_table';
import { dpiIn, type HeldInProfile, type ProfileInUse, rateIn } from './profile_in_use';

/** What a mouse with a command for each setting holds, as last read or taken by it. */
export interface HeldByMouse extends HeldInProfile {
  prevDebounce: number;
  prevScrollUpTime: number;
  prevSleepTime_24: number;
  prevSleepTime_bt: number;
  prevSilentHeight: number;
  prevLineRepair: boolean;
  prevWaveRepair: boolean;
  prevMotionSync: boolean;
  prevSNEDORFPS20000: boolean;
  prevCountDown: number;
  prevLight: MouseLight;
}

const 其他设置 = (wj: WJ) => wj.其他设置;
const 鼠标设置 = (wj: WJ) => wj.鼠标设置;
const sleepTime = (wj: WJ) => wj.其他设置.sleepTime;

export const mouseTable = (profile: ProfileInUse): SettingTable<MouseDevice, HeldByMouse> => ({
  prevDebounce: {
    ...shownIn(其他设置, 'debounce'),
    write: (dev, value) => dev.setDeBounce(value),
  },
  prevScrollUpTime: {
    ...shownIn(鼠标设置, 'scrollUpTime'),
    write: (dev, time) => dev.setScrollUpTime(time),
  },
  prevSleepTime_24: {
    ...shownIn(sleepTime, 'time_24'),
    write: (dev, seconds) => dev.set24GSleepTime(seconds),
  },
  prevSleepTime_bt: {
    ...shownIn(sleepTime, 'time_bt'),
    write: (dev, seconds) => dev.setBtSleepTime(seconds),
  },
  prevReportRate: rateIn(profile, async (dev, rate) => {
    if (!(await dev.setReportRate(rate))) return false;
    // When the mouse does not tell its profile, it counts as unchanged.
    const present = (await profile.askProfile()) ?? profile.prevProfile;
    if (present === profile.prevProfile) return true;
    // The mouse may have gone on to that one just then, and changed the rate there.
    await dev.setReportRate(profile.rateOf(present) ?? rate);
    // The command succeeded, but for the wrong profile: with 0 on the pages and the mouse on 1,
    // the rate went to 1, so it must not pass as written for 0.
    return false;
  }),
  prevSilentHeight: {
    ...shownIn(鼠标设置, '静默高度挡位'),
    write: (dev, level) => dev.setSilentHeight(level),
  },
  prevLineRepair: {
    ...shownIn(鼠标设置, '直线修正'),
    write: (dev, isOn) => dev.setLineRepair(isOn),
  },
  prevWaveRepair: {
    ...shownIn(鼠标设置, '波纹修正'),
    write: (dev, isOn) => dev.setWaveRepair(isOn),
  },
  prevMotionSync: {
    ...shownIn(鼠标设置, '运动同步'),
    write: (dev, isOn) => dev.setMotionSync(isOn),
  },
  prevSNEDORFPS20000: {
    ...shownIn(鼠标设置, 'FPS'),
    read: (dev) => dev.getSNEDORFPS20000(),
    write: (dev, isOn) => dev.setSNEDORFPS20000(isOn),
  },
  prevDpi: dpiIn(
    profile,
    (dev, number) => dev.getDPI(number, false),
    (dev, number, { current, dpis }) => dev.setDPI(number, current, dpis),
  ),
  prevCountDown: {
    ...shownIn(鼠标设置, 'CountDown'),
    // Undefined for a model without this setting, which is then not asked.
    read: async (dev) => (dev.deviceType.other?.isCountDown ? dev.getCountDown() : undefined),
    write: (dev, seconds) => dev.setCountDown(seconds),
  },
  prevLight: {
    of({ light }) {
      // An effect that the model does not offer gives undefined here, not an object that holds
      // only the switch.
      const shown = lightShown(light);
      return shown && { ...shown, open: light.openLight };
    },
    // The switch lies outside what showLight fills in, so it is split off here and set separately.
    show({ light }, { open, ...setting }) {
      showLight(light, setting);
      light.openLight = open;
    },
    read: async (dev) => (dev.deviceType.lightLayout ? dev.getMouseLightParam() : undefined),
    write: (dev, { open, ...setting }) => dev.setMouseLightParam(open, setting),
  },
});

/**
 * Leaves out DPI, FPS, countdown and light, which have their own reads. The rate is that of the
 * profile the mouse is on.
 */
export const heldInParams = (params: MouseParams): Partial<HeldByMouse> => ({
  prevDebounce: params.debounce,
  prevScrollUpTime: params.scrollUpTime,
  prevSleepTime_24: params.sleepTime_24,
  prevSleepTime_bt: params.sleepTime_bt,
  prevReportRate: params.currentReportRate,
  prevSilentHeight: params.silentHeight,
  prevLineRepair: params.lineRepair,
  prevWaveRepair: params.waveRepair,
  prevMotionSync: params.motionSync,
});
