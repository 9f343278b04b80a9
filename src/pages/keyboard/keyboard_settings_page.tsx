import { useLayoutEffect, useRef } from 'react';
import { PageVariantKind, usePageVariant } from '../../figma组件_Keybord_unsafe';
import { getStrings } from '../../JSON';
import { appStore, KeyboardHomePage, type KeyboardSettingsSubpage } from '../../store';
import { MainTab, useFrameRefresh } from '../../ui_kit';
import './page_parts/key_page.css';
import { SettingsBottomPanel } from './page_parts/settings_bottom_panel';
import { keyboardTabs } from './tabs';

export function KeyboardSettingsPage() {
  useFrameRefresh();
  useLayoutEffect(enter, []);
  const picture = usePageVariant(PageVariantKind.KeyboardSettings, appStore.getCurrentDeviceId());
  const slidesFrom = useRef<'left' | 'right'>('right');

  const strings = getStrings();
  const current: KeyboardSettingsSubpage = appStore.current键盘设置页SubpageIndex;
  const { Content } = keyboardTabs[current];

  function openTab(tab: KeyboardSettingsSubpage) {
    if (keyboardTabs[tab].isOffered()) {
      slidesFrom.current = tab > current ? 'right' : 'left';
      appStore.current键盘设置页SubpageIndex = tab;
      appStore.current磁轴设置SubpageIndex = 0;
    }
    appStore.reset_键盘状态_UI层();
  }

  return (
    <div className="key-page">
      <div className="key-page-picture">{picture}</div>
      <div className="key-page-bottom">
        <div className="key-page-tabs" role="tablist">
          {Object.entries(keyboardTabs).map(([position, { label, isOffered }]) => {
            const tab = Number(position);
            if (!isOffered()) return null;
            return (
              <MainTab
                key={tab}
                text={strings[label]}
                isCurrent={tab === current}
                onClick={() => openTab(tab)}
              />
            );
          })}
        </div>
        <SettingsBottomPanel>
          <div key={current} className="key-page-content" data-slides-from={slidesFrom.current}>
            <Content />
          </div>
        </SettingsBottomPanel>
      </div>
    </div>
  );
}

function enter() {
  appStore.isFnLayer = undefined;
  appStore.currentHomePageIndex = KeyboardHomePage.键盘设置页;
  return () => {
    appStore.isShowRTStabSettingsDialogWindow = false;
    appStore.reset_键盘状态_UI层();
  };
}
