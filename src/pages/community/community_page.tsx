import { useLayoutEffect, useState } from 'react';
import { getStrings } from '../../JSON';
import { OfOneAccount } from '../../page_parts';
import { appStore, deviceRequests, isUnderWay, CommunitySubpage as Tab } from '../../store';
import { TabbedPageLayout, useFrameRefresh } from '../../ui_kit';
import { AnimationShareList } from './lists/animation_share_list';
import { ConfigShareList } from './lists/config_share_list';
import { LightShareList } from './lists/light_share_list';
import { MacroShareList } from './lists/macro_share_list';

const lists = {
  [Tab.灯效分享]: LightShareList,
  [Tab.动画分享]: AnimationShareList,
  [Tab.配置分享]: ConfigShareList,
  [Tab.宏分享]: MacroShareList,
};

/** What others have shared, as far as the current device can use it. */
export function Page_社区分享() {
  useFrameRefresh();
  // Another device has other tabs.
  return <Tabs key={appStore.getCurrentDeviceId()} />;
}

function Tabs() {
  const strings = getStrings();
  const tabs = offeredTabs();
  const [{ tab, visit }, open] = useState(() => ({ tab: firstOf(tabs), visit: 0 }));
  useLayoutEffect(() => {
    appStore.current社区分享SubpageIndex = tab;
  }, [tab]);
  const List = lists[tab];
  // An animation takes a minute, and until then the screen takes no other.
  const device = appStore.getCurrentDevice();
  const isWriting = tab === Tab.动画分享 && isUnderWay(device, deviceRequests.写入事件);
  return (
    <TabbedPageLayout
      tabs={tabs.map((offered) => ({ key: offered, title: strings[Tab[offered] as keyof typeof Tab] }))}
      currentTab={tab}
      // The open tab may be chosen again: its list begins anew.
      onTabChange={(chosen) => open({ tab: chosen, visit: visit + 1 })}
      showMask={isWriting}
      maskProgress={device.屏幕设置.state.progress}
      overflow="hidden"
    >
      <OfOneAccount>
        <List key={visit} />
      </OfOneAccount>
    </TabbedPageLayout>
  );
}

function offeredTabs(): Tab[] {
  const { type, lightLayout, other } = appStore.getCurrentDevice().deviceType;
  return [
    ...(lightLayout && appStore.supportStaticLightEffects ? [Tab.灯效分享] : []),
    ...(other?.screen ? [Tab.动画分享] : []),
    ...(type === 'dongle' ? [] : [Tab.配置分享, Tab.宏分享]),
  ];
}

/** The macro editor sends its users to the macros of others. */
function firstOf(tabs: readonly Tab[]): Tab {
  const areMacrosWanted = appStore.current社区分享SubpageIndex === Tab.宏分享;
  if (areMacrosWanted && tabs.includes(Tab.宏分享)) return Tab.宏分享;
  const [first = Tab.配置分享] = tabs;
  const isMouse = appStore.getCurrentDevice().deviceType.type === 'mouse';
  return isMouse && first === Tab.配置分享 ? Tab.宏分享 : first;
}
