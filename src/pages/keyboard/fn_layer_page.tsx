import { useLayoutEffect } from 'react';
import { PageVariantKind, usePageVariant } from '../../figma组件_Keybord_unsafe';
import { getStrings } from '../../JSON';
import { ProfileBox, SettingsBottomPanel, WithHelp } from '../../page_parts';
import { appStore, KeyboardSettingsSubpage } from '../../store';
import {
  AnimatedPageWrapper,
  MainTab,
  PlainButton,
  SelectableButton,
  useForceUpdate,
  useFrameRefresh,
} from '../../ui_kit';
import { CustomKeyPage } from './custom_keys/custom_key_page';
import './page_parts/key_page.css';
import { LegendRow, SwitchTypeLegend } from './page_parts/legend';
import { PageTop } from './page_parts/page_top';
import { ReadConfigurationPrompt, readConfiguration } from './page_parts/read_configuration';
import { CalibrationOverlay, startCalibration } from './travel/calibration_overlay';

const sideButton = { w: 130, h: 35 };

/** What the keys do while Fn is held. While the page is shown every remap goes to the Fn layer. */
export function Page_Fn设置页() {
  useFrameRefresh();
  const update = useForceUpdate();
  const { 板载_fn层, isDeviceConnected } = appStore;
  // biome-ignore lint/correctness/useExhaustiveDependencies: another Fn layer or device asks for the layer anew
  useLayoutEffect(() => {
    appStore.isFnLayer = true;
    appStore.openPage('Fn层设置页');
    update();
    return () => {
      appStore.isFnLayer = undefined;
    };
  }, [板载_fn层, isDeviceConnected]);
  const picture = usePageVariant(PageVariantKind.FnSettings, appStore.getCurrentDeviceId());

  const strings = getStrings();
  const { other } = appStore.getCurrentDevice().deviceType;
  const isTabOpen = appStore.current键盘设置页SubpageIndex === KeyboardSettingsSubpage.自定义按键;
  const areButtonsRaised =
    appStore.改键_显示高亮 && !!appStore.当前选中按键_单键 && appStore.isPageOpen('Fn层设置页');

  return (
    <AnimatedPageWrapper>
      <div className="key-page">
        <PageTop
          picture={picture}
          pictureGround={appStore.isHighlightKeyboard ? '#FFFFFF' : undefined}
          areButtonsRaised={areButtonsRaised}
          upper={
            <>
              <WithHelp text="弹窗_读取设备配置提示文本">
                <SelectableButton
                  {...sideButton}
                  isCurrent
                  text={strings.读取设备配置}
                  disabled={!isDeviceConnected}
                  onClick={readConfiguration}
                />
              </WithHelp>
              <LegendRow text="按键已修改" colour="#58BAA8" />
              <LegendRow text="系统按键" colour="#FE4545" />
              <SwitchTypeLegend />
            </>
          }
          lower={
            <>
              <ProfileBox
                type="fnSettings"
                onSave={() => {
                  appStore.showSaveToMyWorkDialog = true;
                }}
              />
              <PlainButton
                {...sideButton}
                text={strings.恢复按键}
                disabled={!canRestoreKey()}
                onClick={restoreKey}
              />
              {!other?.noMagneticSwitch && (
                <WithHelp text="弹窗_行程校准提示文本">
                  <SelectableButton
                    {...sideButton}
                    isCurrent
                    text={strings.行程校准}
                    onClick={startCalibration}
                  />
                </WithHelp>
              )}
            </>
          }
        />

        <div className="key-page-bottom key-page-bottom-fn">
          <div className="key-page-tabs" role="tablist">
            <MainTab text={strings.自定义按键} isCurrent={isTabOpen} onClick={openTab} />
          </div>
          <SettingsBottomPanel>
            {isTabOpen && (
              <div className="key-page-content">
                <CustomKeyPage />
              </div>
            )}
          </SettingsBottomPanel>
        </div>

        {appStore.isHighlightKeyboard && (
          <div className="page-dim" aria-hidden onClick={() => appStore.取消高亮_高级键_首页_选择按键()} />
        )}
        {appStore.state_行程校准.显示行程校准弹窗 && <CalibrationOverlay />}
        <ReadConfigurationPrompt />
      </div>
    </AnimatedPageWrapper>
  );
}

function openTab() {
  appStore.current键盘设置页SubpageIndex = KeyboardSettingsSubpage.自定义按键;
  appStore.current磁轴设置SubpageIndex = 0;
  appStore.reset_键盘状态_UI层();
}

function canRestoreKey(): boolean {
  const key = appStore.当前选中按键_单键;
  return !!key && !appStore.系统按键.has(key);
}

function restoreKey() {
  if (canRestoreKey()) appStore.恢复按键_Fn层设置页();
  else appStore.当前选中按键_单键 = null;
}
