import { useEffect } from 'react';
import { getStrings } from '../../../JSON';
import { KeyPicker, PanelHead, PanelScroll } from '../../../page_parts';
import { appStore } from '../../../store';
import { LargeButton, useFrameRefresh } from '../../../ui_kit';
import { QuickKeybindingDialog } from './quick_keybinding_dialog';
import { canChangeSelectedKey } from './selected_key';

/** Up to three keys that the selected key presses together. */
export function CustomKeyComboPanel() {
  useFrameRefresh();
  useEffect(
    () => () => {
      appStore.isShowQuickKeybindingsDialogWindow = false;
    },
    [],
  );

  const strings = getStrings();
  const canChange = canChangeSelectedKey();
  const picked = appStore.改键_组合键列表_全局 ?? [];
  const hasQuickBindings = appStore.isSupportQuickKeybindings() && !appStore.isPageOpen('Fn层设置页');

  return (
    <>
      <PanelHead hints={['组合键最多可选择3个字符']}>
        {hasQuickBindings && (
          <LargeButton
            text={strings.快捷改键}
            onClick={() => {
              appStore.isShowQuickKeybindingsDialogWindow = true;
            }}
          />
        )}
        <LargeButton
          text={strings.确认}
          disabled={!canChange || picked.length === 0}
          onClick={() => appStore.设置改键('组合键')}
        />
      </PanelHead>
      <PanelScroll>
        <KeyPicker picked={picked} disabled={!canChange} onPick={pick} />
      </PanelScroll>
      {appStore.isShowQuickKeybindingsDialogWindow && <QuickKeybindingDialog />}
    </>
  );
}

function pick(key: string) {
  // A quick hand is still at the key that it has confirmed: this would get into the combination of the next one.
  if (!canChangeSelectedKey()) return;
  if (appStore.改键_组合键列表_全局?.length) hideKeyBindingTip();
  appStore.改键_显示高亮 = false;
  appStore.handleClick_组合键(key);
}

/** The keyboard picture's tip about the old binding. */
function hideKeyBindingTip() {
  const tip = document.getElementById('key-binding-tip');
  if (tip) tip.style.display = 'none';
}
