import { appStore } from '../../../store';

const allSubTabs = ['行程设置', '轴体设置', '模拟测试'] as const;

export type MagneticSubTab = (typeof allSubTabs)[number];

/** The side tabs of the magnetic tab that this model and system have. */
export function magneticSubTabs(): MagneticSubTab[] {
  return allSubTabs.filter((subTab) => {
    if (subTab === '轴体设置') return appStore.shouldSwitchBeDisplayed;
    return subTab !== '模拟测试' || appStore.getPlatform() !== 'mac';
  });
}

/** `current磁轴设置SubpageIndex` counts only the side tabs that are shown. */
export function currentMagneticSubTab(): MagneticSubTab | undefined {
  return magneticSubTabs()[appStore.current磁轴设置SubpageIndex];
}
