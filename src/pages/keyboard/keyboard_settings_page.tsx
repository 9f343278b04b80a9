import { useLayoutEffect, useRef } from 'react';
import { PageVariantKind, usePageVariant } from '../../figma组件_Keybord_unsafe';
import { getStrings } from '../../JSON';
import { ProfileBox, SettingsBottomPanel, WithHelp } from '../../page_parts';
import { appStore, KeyboardSettingsSubpage as Tab } from '../../store';
import { AnimatedPageWrapper, DialogShell, MainTab, PlainButton, useFrameRefresh } from '../../ui_kit';
import { RTStabPanel } from './other_settings/rt_stab_panel';
import './page_parts/key_page.css';
import { LegendRow, SwitchTypeLegend, TravelLegend } from './page_parts/legend';
import { PageTop } from './page_parts/page_top';
import { ReadConfigurationPrompt, readConfiguration } from './page_parts/read_configuration';
import { canRestoreKeys, restoreKeys } from './page_parts/restore_keys';
import { keyboardTabs } from './tabs';
import { CalibrationOverlay, startCalibration } from './travel/calibration_overlay';

const sideButton = { w: 130, h: 35 };

/** The keys of the base layer, and all settings that go with them. */
export function KeyboardSettingsPage() {
  useFrameRefresh();
  useLayoutEffect(enter, []);
  const picture = usePageVariant(PageVariantKind.KeyboardSettings, appStore.getCurrentDeviceId());
  const slidesFrom = useRef<'left' | 'right'>('right');

  const strings = getStrings();
  const device = appStore.getCurrentDevice();
  const current: Tab = appStore.current键盘设置页SubpageIndex;
  const { Content } = keyboardTabs[current];
  const isMagneticTab = current === Tab.磁轴设置;
  const areButtonsRaised =
    appStore.改键_显示高亮 &&
    !!appStore.当前选中按键_单键 &&
    appStore.isPageOpen('键盘设置页') &&
    current === Tab.自定义按键;

  function openTab(tab: Tab) {
    if (keyboardTabs[tab].isOffered()) {
      slidesFrom.current = tab > current ? 'right' : 'left';
      appStore.current键盘设置页SubpageIndex = tab;
      appStore.current磁轴设置SubpageIndex = 0;
    }
    appStore.reset_键盘状态_UI层();
  }

  return (
    <AnimatedPageWrapper>
      <div className="key-page">
        <PageTop
          picture={picture}
          pictureGround={appStore.isHighlightKeyboard ? 'rgb(255 255 255 / 80%)' : undefined}
          areButtonsRaised={areButtonsRaised}
          upper={
            <>
              <WithHelp text="弹窗_读取设备配置提示文本">
                <PlainButton
                  {...sideButton}
                  text={strings.读取设备配置}
                  disabled={!appStore.isDeviceConnected}
                  onClick={readConfiguration}
                />
              </WithHelp>
              <LegendRow text="按键已修改" colour="#58BAA8" />
              {!isMagneticTab && <LegendRow text="按键已禁用" colour="#FAFF00" />}
              <SwitchTypeLegend />
              {isMagneticTab && <TravelLegend />}
            </>
          }
          lower={
            <>
              <ProfileBox
                type="keyboardSettings"
                onSave={(profile) => {
                  appStore.layerToShare = profile;
                  appStore.showSaveToMyWorkDialog = true;
                }}
              />
              <PlainButton
                {...sideButton}
                text={strings.恢复按键}
                hidden={current === Tab.其他设置}
                disabled={!canRestoreKeys()}
                onClick={restoreKeys}
              />
              {!device.deviceType.other?.noMagneticSwitch && (
                <WithHelp text="弹窗_行程校准提示文本">
                  <PlainButton {...sideButton} text={strings.行程校准} onClick={startCalibration} />
                </WithHelp>
              )}
            </>
          }
        />

        <div className="key-page-bottom">
          <div className="key-page-tabs" role="tablist">
            {offeredTabs().map((tab) => (
              <MainTab
                key={tab}
                text={strings[keyboardTabs[tab].label]}
                isCurrent={tab === current}
                onClick={() => openTab(tab)}
              />
            ))}
          </div>
          <SettingsBottomPanel>
            <div key={current} className="key-page-content" data-slides-from={slidesFrom.current}>
              <Content />
            </div>
          </SettingsBottomPanel>
        </div>

        {appStore.isHighlightKeyboard && <div className="page-dim" aria-hidden onClick={endKeyRequest} />}
        {device.磁轴.磁轴按键校准页面是否开启 && <CalibrationOverlay />}
        <ReadConfigurationPrompt />
        {appStore.isShowRTStabSettingsDialogWindow && (
          <DialogShell
            onClose={() => {
              appStore.isShowRTStabSettingsDialogWindow = false;
            }}
          >
            <RTStabPanel />
          </DialogShell>
        )}
      </div>
    </AnimatedPageWrapper>
  );
}

const offeredTabs = () =>
  Object.keys(keyboardTabs)
    .map((position): Tab => Number(position))
    .filter((tab) => keyboardTabs[tab].isOffered());

/** No tab is chosen here: the frame does that, and a tab's content that opens by itself. */
function enter() {
  appStore.isFnLayer = undefined;
  appStore.openPage('键盘设置页');
  return () => {
    appStore.isShowRTStabSettingsDialogWindow = false;
    appStore.reset_键盘状态_UI层();
  };
}

function endKeyRequest() {
  appStore.isHighlightKeyboard = false;
  appStore.isHighlightKeyCells = false;
  appStore.reset_键盘状态_UI层();
}
