/*
 * Puts the editors for advanced keys side by side as tabs and remembers which is open in local
 * state, so a new mounting starts with the first. The firmware decides whether the tab for pairs
 * is offered.
 */
import { useLayoutEffect, useState } from 'react';
import { type SideTab, SideTabs } from '../../../page_parts';
import { appStore, KeyboardSettingsSubpage } from '../../../store';
import { useFrameRefresh } from '../../../ui_kit';
import { OnceTold } from '../page_parts/once_told';
import { DksPage } from './dynamic_keystroke/dks_page';
import { HoldTapPage } from './hold_tap_page';
import { SnapKeyPage } from './pair_editor';
import { ToggleKeyPage } from './toggle_key_page';

const tabs: SideTab[] = [
  { label: '动态键程', abbreviation: 'DKS', Content: DksPage },
  { label: '按住_单击', abbreviation: 'MT', Content: HoldTapPage },
  { label: '切换开关', abbreviation: 'TGL', Content: ToggleKeyPage },
];
const pairTab: SideTab = { label: 'SnapKey', abbreviation: 'Snap Key', Content: SnapKeyPage };

/** Gives a key of a magnetic board more than one function. */
export function AdvancedKeysPage() {
  useFrameRefresh();
  const [current, setCurrent] = useState(0);
  // Tells the store which subpage is open, before the browser paints and once per mounting.
  useLayoutEffect(() => {
    appStore.current键盘设置页SubpageIndex = KeyboardSettingsSubpage.高级设置;
  }, []);
  // The pair tab comes last, so the indexes of the other three are the same with and without it.
  const shown = appStore.hasFirstFirmware ? tabs : [...tabs, pairTab];
  return (
    <OnceTold>
      <SideTabs tabs={shown} current={current} onOpen={setCurrent} />
    </OnceTold>
  );
}
