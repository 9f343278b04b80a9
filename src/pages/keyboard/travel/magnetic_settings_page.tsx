/*
 * Hosts the side tabs of the magnetic settings. The list of tabs and the current one come from the
 * store on each render, and opening a tab writes its position back there.
 */
import type { ComponentType } from 'react';
import { SideTabs } from '../../../page_parts';
import { appStore, KeyboardSettingsSubpage } from '../../../store';
import { useFrameRefresh } from '../../../ui_kit';
import { OnceTold } from '../page_parts/once_told';
import { KeyTestPage } from './key_test/key_test_page';
import './magnetic_tab.css';
import { currentMagneticSubTab, type MagneticSubTab, magneticSubTabs } from './magnetic_sub_tabs';
import { SwitchTypePage } from './switch_type_page';
import { TravelSettingsPage } from './travel_settings/travel_settings_page';

/**
 * The Record type makes a new sub-tab fail to compile until it has a page here.
 */
const pages: Record<MagneticSubTab, ComponentType> = {
  行程设置: TravelSettingsPage,
  轴体设置: SwitchTypePage,
  模拟测试: KeyTestPage,
};

/** Everything about the magnetic switches. */
export function MagneticSettingsPage() {
  useFrameRefresh();
  const subTabs = magneticSubTabs();
  // An index beyond the shown tabs gives undefined; the first tab is never filtered out, so it can
  // stand in.
  const current = currentMagneticSubTab() ?? '行程设置';
  return (
    <OnceTold>
      <SideTabs
        tabs={subTabs.map((label) => ({ label, Content: pages[label] }))}
        current={subTabs.indexOf(current)}
        onOpen={(position) => {
          appStore.取消选择();
          appStore.current键盘设置页SubpageIndex = KeyboardSettingsSubpage.磁轴设置;
          appStore.current磁轴设置SubpageIndex = position;
        }}
      />
    </OnceTold>
  );
}
