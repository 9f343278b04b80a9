/*
 * Shows the keyboard picture and a single tab for remapping keys on the Fn layer, all laid out by
 * KeyPage. A layout effect marks the store as editing that layer while the page is mounted, and
 * the selected key in the store decides whether restoring is possible.
 */
import { useLayoutEffect } from 'react';
import { PageVariantKind } from '../../figma组件_Keybord_unsafe';
import { getStrings } from '../../JSON';
import { OfOneDevice } from '../../page_parts';
import { appStore, KeyboardSettingsSubpage } from '../../store';
import { MainTab, useForceUpdate, useFrameRefresh } from '../../ui_kit';
import { CustomKeyPage } from './custom_keys/custom_key_page';
import { KeyPage } from './page_parts/key_page';
import { LegendRow } from './page_parts/legend';

/** What the keys do while Fn is held. While the page is shown every remap goes to the Fn layer. */
export function Page_Fn设置页() {
  useFrameRefresh();
  const update = useForceUpdate();
  const { 板载_fn层, isDeviceConnected } = appStore;
  // biome-ignore lint/correctness/useExhaustiveDependencies: another Fn layer or device asks for the layer anew
  useLayoutEffect(() => {
    // Set before openPage, so that whatever the call does already finds the Fn layer chosen. The
    // first render ran before this effect, hence the update after it.
    appStore.isFnLayer = true;
    appStore.openPage('Fn层设置页');
    update();
    return () => {
      // Also runs between two runs of the effect, when the layer or the connection changes; the
      // next run sets the mark again at once.
      appStore.isFnLayer = undefined;
    };
  }, [板载_fn层, isDeviceConnected]);

  const isTabOpen = appStore.current键盘设置页SubpageIndex === KeyboardSettingsSubpage.自定义按键;
  return (
    <KeyPage
      picture={PageVariantKind.FnSettings}
      pictureGround="#FFFFFF"
      legend={<LegendRow text="系统按键" colour="#FE4545" />}
      profiles={{
        type: 'fnSettings',
        onSave: (layer) => {
          appStore.layerToShare = layer;
          appStore.showSaveToMyWorkDialog = true;
        },
      }}
      restoring={{ isPossible: canRestoreKey(), restore: restoreKey }}
      areButtonsChosen
      isRemapping
      isCalibrating={appStore.state_行程校准.显示行程校准弹窗}
      onNoKey={() => appStore.取消高亮_高级键_首页_选择按键()}
      isLow
      tabs={<MainTab text={getStrings().自定义按键} isCurrent={isTabOpen} onClick={openTab} />}
    >
      {isTabOpen && (
        <div className="key-page-content">
          <OfOneDevice>
            <CustomKeyPage />
          </OfOneDevice>
        </div>
      )}
    </KeyPage>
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

/**
 * The check is repeated at the click, because the selection may have changed since the button was
 * drawn. A system key is deselected instead of restored.
 */
function restoreKey() {
  if (canRestoreKey()) appStore.恢复按键_Fn层设置页();
  else appStore.set当前选中按键(null);
}
