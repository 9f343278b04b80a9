import { useEffect } from 'react';
import { KeyPicker, PanelScroll } from '../../../page_parts';
import { appStore, keysOfCombo } from '../../../store';
import { useFrameRefresh } from '../../../ui_kit';
import { bindingOf } from './mouse_bindings';
import { MousePanel } from './mouse_panel';

/** Up to three keys that the selected button presses together. */
export function ComboKeyPanel() {
  useFrameRefresh();
  const button = appStore.state_鼠标改键.当前选择的鼠标按键;
  useEffect(() => {
    appStore.改键_组合键列表_全局 = keysOfCombo(bindingOf(button));
  }, [button]);
  return (
    <MousePanel hints={['组合键最多可选择3个字符']}>
      <PanelScroll>
        <KeyPicker
          picked={appStore.改键_组合键列表_全局}
          disabled={button === null}
          onPick={(key) => {
            appStore.改键_显示高亮 = false;
            appStore.handleClick_组合键(key);
          }}
        />
      </PanelScroll>
    </MousePanel>
  );
}
