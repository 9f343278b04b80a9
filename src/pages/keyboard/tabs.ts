/*
 * Defines which tabs the keyboard page has, in which order, and for which models. The page looks
 * up the current tab by id, shows those whose isOffered holds, and renders their Content.
 */
import type { ComponentType } from 'react';
import type { TextKey } from '../../JSON';
import { lazyPage } from '../../page_parts';
import { appStore, KeyboardSettingsSubpage as Tab } from '../../store';
import { CustomKeyPage } from './custom_keys/custom_key_page';
import { hasOtherSettings } from './other_settings/offered_settings';
import { MagneticTab } from './travel/magnetic_tab';

export interface KeyboardTab {
  id: Tab;
  label: TextKey;
  Content: ComponentType;
  /** Whether the current model has this tab. */
  isOffered: () => boolean;
}

/**
 * The import stands inside a function, so the module is not requested until lazyPage calls it.
 */
const AdvancedKeysPage = lazyPage(() =>
  import('./advanced_keys/advanced_keys_page').then((tab) => tab.AdvancedKeysPage),
);
const OtherSettingsPanel = lazyPage(() =>
  import('./other_settings/other_settings_panel').then((tab) => tab.OtherSettingsPanel),
);
const NoMagAdvancedKeys = lazyPage(() =>
  import('./advanced_keys/no_mag_advanced_keys').then((tab) => tab.NoMagAdvancedKeys),
);

/**
 * Read at each call, since the current keyboard can change. A model without these details counts
 * as having magnetic switches.
 */
const model = () => appStore.getCurrentDevice().deviceType.other ?? {};
const hasMagneticSwitches = () => !model().noMagneticSwitch;

/** The tabs of the keyboard page, in their order. Each is made in a folder of its own and joins the page here. */
export const keyboardTabs: readonly KeyboardTab[] = [
  { id: Tab.自定义按键, label: '自定义按键', Content: CustomKeyPage, isOffered: () => true },
  { id: Tab.磁轴设置, label: '磁轴设置', Content: MagneticTab, isOffered: hasMagneticSwitches },
  { id: Tab.高级设置, label: '高级键', Content: AdvancedKeysPage, isOffered: hasMagneticSwitches },
  { id: Tab.其他设置, label: '其他设置', Content: OtherSettingsPanel, isOffered: hasOtherSettings },
  {
    id: Tab.高级设置_Nomag,
    label: '高级键',
    Content: NoMagAdvancedKeys,
    // Shares its label with the other advanced tab, so tabs must be told apart by id.
    isOffered: () => !!model().isYC3123,
  },
];
