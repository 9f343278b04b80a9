/*
 * Shows the base layer of the keyboard with a row of tabs, of which the store's subpage index
 * picks the current one. A click on a tab writes that index, and the next render finds the tab in
 * keyboardTabs and mounts its content in KeyPage. Two windows can lie above the page: the question
 * before several keys are restored, and the RT stabilising settings, which a flag in the store
 * opens.
 */
import { useLayoutEffect, useRef, useState } from 'react';
import { PageVariantKind } from '../../figma组件_Keybord_unsafe';
import { getStrings } from '../../JSON';
import { OfOneDevice, Question } from '../../page_parts';
import { appStore, KeyboardSettingsSubpage as Tab } from '../../store';
import { DialogShell, MainTab, useFrameRefresh } from '../../ui_kit';
import { RTStabPanel } from './other_settings/rt_stab_panel';
import { KeyPage } from './page_parts/key_page';
import { LegendRow, TravelLegend } from './page_parts/legend';
import { canRestoreKeys, restoreKeys } from './page_parts/restore_keys';
import { type KeyboardTab, keyboardTabs } from './tabs';

/** The keys of the base layer, and all settings that go with them. */
export function KeyboardSettingsPage() {
  useFrameRefresh();
  useLayoutEffect(enter, []);
  /** The device of which the user is asked. */
  const [askedFor, askFor] = useState<string>();
  // A ref is enough, since openTab writes it just before it changes the store, and the render that
  // shows the new tab reads it.
  const slidesFrom = useRef<'left' | 'right'>('right');

  const strings = getStrings();
  const current = keyboardTabs.find(({ id }) => id === appStore.current键盘设置页SubpageIndex)!;
  const { showsTravels, givesFunctions = false } = appStore.keyTab;

  function openTab(next: KeyboardTab) {
    if (next.isOffered()) {
      // Places are counted in the full list, so tabs that are not offered do not disturb the
      // order. From place 0 to place 2 the content slides in from the right, from 2 back to 0 from
      // the left.
      slidesFrom.current = keyboardTabs.indexOf(next) > keyboardTabs.indexOf(current) ? 'right' : 'left';
      appStore.current键盘设置页SubpageIndex = next.id;
      appStore.current磁轴设置SubpageIndex = 0;
    }
    appStore.reset_键盘状态_UI层();
  }

  return (
    <>
      <KeyPage
        picture={PageVariantKind.KeyboardSettings}
        pictureGround="rgb(255 255 255 / 80%)"
        legend={!showsTravels && <LegendRow text="按键已禁用" colour="#FAFF00" />}
        lastLegend={showsTravels && <TravelLegend />}
        profiles={{
          type: 'keyboardSettings',
          onSave: (profile) => {
            appStore.layerToShare = profile;
            appStore.showSaveToMyWorkDialog = true;
          },
        }}
        restoring={{
          isHidden: current.id === Tab.其他设置,
          isPossible: canRestoreKeys(),
          // Two selected keys open the question, one is restored at once. The question keeps the
          // device's id, so it disappears when another keyboard becomes current.
          restore: () =>
            appStore.keysToRestore.length > 1 ? askFor(appStore.getCurrentDeviceIdAddr()) : restoreKeys(),
        }}
        isRemapping={givesFunctions}
        isCalibrating={appStore.getCurrentDevice().磁轴.磁轴按键校准页面是否开启}
        onNoKey={endKeyRequest}
        tabs={keyboardTabs
          .filter((tab) => tab.isOffered())
          .map((tab) => (
            <MainTab
              key={tab.id}
              text={strings[tab.label]}
              isCurrent={tab === current}
              onClick={() => openTab(tab)}
            />
          ))}
      >
        <OfOneDevice>
          <div key={current.id} className="key-page-content" data-slides-from={slidesFrom.current}>
            <current.Content />
          </div>
        </OfOneDevice>
      </KeyPage>
      {askedFor === appStore.getCurrentDeviceIdAddr() && (
        <Question
          text={strings.确定恢复所有选中的按键吗}
          onNo={() => askFor(undefined)}
          onYes={() => {
            askFor(undefined);
            // restoreKeys checks again whether restoring is possible, so a selection that changed
            // while the question was open does no harm.
            restoreKeys();
          }}
        />
      )}
      {appStore.isShowRTStabSettingsDialogWindow && (
        <DialogShell
          isDimmed
          onClose={() => {
            appStore.isShowRTStabSettingsDialogWindow = false;
          }}
        >
          <RTStabPanel />
        </DialogShell>
      )}
    </>
  );
}

/** No tab is chosen here: the frame does that, and a tab's content that opens by itself. */
function enter() {
  // Cleared before openPage, so that the page opens on the base layer.
  appStore.isFnLayer = undefined;
  appStore.openPage('键盘设置页');
  return () => {
    // The flag lives in the store and would outlast the page: without this the window would be
    // open on the next visit.
    appStore.isShowRTStabSettingsDialogWindow = false;
    appStore.reset_键盘状态_UI层();
  };
}

/**
 * KeyPage draws the dimmed layer while isHighlightKeyboard is set, so clearing it here lifts the
 * dimming.
 */
function endKeyRequest() {
  appStore.isHighlightKeyboard = false;
  appStore.isHighlightKeyCells = false;
  appStore.reset_键盘状态_UI层();
}
