import { deepEqual } from '../../common';
import type { DpiStages } from '../../devices';
import type { WJ } from '../../store';
import { type Setting, shownIn } from '../setting_table';

/** The settings that each profile of a mouse has for itself. */
export interface HeldInProfile {
  prevReportRate: number;
  prevDpi: DpiStages;
}

/** The profile that the pages show, as the settings in it need to know it. */
export interface ProfileInUse {
  /** Its number. */
  readonly prevProfile: number;
  /** Asks the mouse which one it is on: its own buttons can change that. */
  askProfile(): Promise<number | undefined>;
  rateOf(profile: number): number | undefined;
  keepRate(rate: number): void;
}

/** Commands for the rate name no profile: it goes to the one that the mouse is on. */
export const rateIn = <Device>(
  profile: ProfileInUse,
  write: (dev: Device, rate: number) => Promise<boolean>,
): Setting<Device, number> => ({
  ...shownIn((wj: WJ) => wj.其他设置, 'reportRate'),
  async write(dev, rate) {
    if ((await profile.askProfile()) !== profile.prevProfile || !(await write(dev, rate))) return false;
    profile.keepRate(rate);
    return true;
  },
});

const usualStageCount = 8;
const stageCountOf = ({ deviceType }: WJ) => deviceType.dpi?.count ?? usualStageCount;

/** Mice may tell more stages than their model has. Those are left alone until something is written. */
export const dpiIn = <Device>(
  profile: ProfileInUse,
  read: (dev: Device, profile: number) => Promise<DpiStages | undefined>,
  write: (dev: Device, profile: number, stages: DpiStages) => Promise<boolean>,
): Setting<Device, DpiStages> => ({
  of(wj, held) {
    const { currentDpiIndex: current, dpiList: dpis } = wj.鼠标设置;
    const shown = { current, dpis };
    return deepEqual(shown, held) ? shown : { current, dpis: dpis.slice(0, stageCountOf(wj)) };
  },
  show({ 鼠标设置 }, { current, dpis }) {
    鼠标设置.currentDpiIndex = current;
    鼠标设置.dpiList = dpis;
  },
  read: (dev) => read(dev, profile.prevProfile),
  write(dev, stages, wj) {
    wj.鼠标设置.dpiList = wj.鼠标设置.dpiList.slice(0, stageCountOf(wj));
    return write(dev, profile.prevProfile, stages);
  },
});
