/*
 * Shows the panels for rebinding a key as side tabs. Three are shared by both layers, and the
 * fourth depends on appStore.isFnLayer.
 */
import { useEffect, useState } from 'react';
import { type SideTab, SideTabs } from '../../../page_parts';
import { appStore, KeyboardSettingsSubpage } from '../../../store';
import { CustomKeyClearPanel } from './clear_panel';
import { CustomKeyComboPanel } from './combo_panel';
import './custom_keys.css';
import { CustomKeyDisablePanel } from './disable_panel';
import { CustomKeyFunctionPanel } from './function_panel';
import { CustomKeyMacroPanel } from './macro_panel';

const sharedTabs: SideTab[] = [
  { label: '组合键', Content: CustomKeyComboPanel },
  { label: '宏设置', Content: CustomKeyMacroPanel },
  { label: '功能', Content: CustomKeyFunctionPanel },
];
/**
 * Both lists have four entries and the same first three. The open index thus stays valid when the
 * layer changes: index 2 remains 功能, while index 3 turns from 禁用按键 into 清空功能. A tab added to one
 * list alone would break this.
 */
const baseTabs: SideTab[] = [...sharedTabs, { label: '禁用按键', Content: CustomKeyDisablePanel }];
const fnTabs: SideTab[] = [...sharedTabs, { label: '清空功能', Content: CustomKeyClearPanel }];

/** Gives the selected key another function, on the base layer or on the Fn layer. */
export function CustomKeyPage() {
  const [current, setCurrent] = useState(0);
  useEffect(() => {
    appStore.current键盘设置页SubpageIndex = KeyboardSettingsSubpage.自定义按键;
  }, []);
  return <SideTabs tabs={appStore.isFnLayer ? fnTabs : baseTabs} current={current} onOpen={setCurrent} />;
}
