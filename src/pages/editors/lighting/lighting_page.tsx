/*
 * Builds the tabbed light page of the current device. The chosen tab lives in the store, so other
 * pages can set it before this one opens; each render checks it against the tabs that the device
 * offers. The effect tabs share a layout with the keyboard picture, while the editor and the saved
 * works load when first needed.
 */
import { useLayoutEffect } from 'react';
import { getStrings } from '../../../JSON';
import { lazyPage, OfOneDevice } from '../../../page_parts';
import { appStore, LightSettingsSubpage as Tab } from '../../../store';
import { TabbedPageLayout, useFrameRefresh } from '../../../ui_kit';
import { KeyboardPicture } from './keyboard_picture';
import { LightEffectList } from './light_effect_list';
import { SideLightPanel } from './side_light_panel';
import './lighting.css';

const LightCustomEditor = lazyPage(
  async () => (await import('./editor/light_custom_editor')).LightCustomEditor,
);

const LightWorksList = lazyPage(async () => (await import('./light_works_list')).LightWorksList);

/** The light of a keyboard: its effects, and what its owner draws himself. */
export function Page_灯光设置页() {
  useFrameRefresh();
  // Returned as the cleanup, so it runs on unmount; run on mount it would undo a tab chosen
  // beforehand.
  useLayoutEffect(() => leave, []);
  const strings = getStrings();
  const tabs = offeredTabs();
  const wanted: Tab = appStore.current灯光设置页SubpageIndex;
  // The stored tab may not be offered here, such as the strip's tab on a device without one; the
  // first tab is then shown and the stored value stays.
  const current = tabs.includes(wanted) ? wanted : Tab.灯光;
  return (
    <TabbedPageLayout
      tabs={tabs.map((tab) => ({ key: tab, title: strings[Tab[tab]]! }))}
      currentTab={current}
      onTabChange={(tab) => {
        appStore.current灯光设置页SubpageIndex = tab;
      }}
      overflow="hidden"
    >
      <TabContent tab={current} />
    </TabbedPageLayout>
  );
}

function TabContent({ tab }: { tab: Tab }) {
  if (tab === Tab.灯光编辑) return <LightCustomEditor />;
  if (tab === Tab.我的作品) return <LightWorksList />;
  return (
    <div className="lighting-tab">
      <KeyboardPicture />
      <OfOneDevice>{tab === Tab.灯带 ? <SideLightPanel /> : <LightEffectList />}</OfOneDevice>
    </div>
  );
}

/**
 * A keyboard with a side strip and no IOT gets three tabs: 灯光, 灯光编辑 and 灯带. 灯光 is in every result,
 * which the fallback above relies on.
 */
function offeredTabs(): Tab[] {
  const { type, lightLayout, sideLightLayout } = appStore.getCurrentDevice().deviceType;
  if (type === 'mouse' && lightLayout) return [Tab.灯光];
  return [
    Tab.灯光,
    Tab.灯光编辑,
    ...(sideLightLayout ? [Tab.灯带] : []),
    ...(appStore.isUseIotSDK ? [Tab.我的作品] : []),
  ];
}

/** The page always opens on its first tab, unless whoever opens it has just chosen another. */
function leave() {
  appStore.current灯光设置页SubpageIndex = Tab.灯光;
}
