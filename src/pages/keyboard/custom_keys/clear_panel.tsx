/*
 * Offers one button that clears the selected key's function on the Fn layer, enabled while
 * canChangeSelectedKey allows it.
 */
import { useEffect } from 'react';
import { getStrings } from '../../../JSON';
import { Explanation, PanelHead } from '../../../page_parts';
import { appStore } from '../../../store';
import { PlainButton, useFrameRefresh } from '../../../ui_kit';
import { canChangeSelectedKey } from './selected_key';

/** Fn layer only: the selected key has no function there any more. */
export function CustomKeyClearPanel() {
  useFrameRefresh();
  // Opening the panel drops the earlier selection, so the key to clear is chosen anew. The empty
  // dependency list matters: run after later renders, the resets would drop that new choice as
  // well.
  useEffect(() => {
    appStore.reset_键盘_选中状态();
    appStore.reset_当前选中按键_单键();
  }, []);
  return (
    <>
      <PanelHead />
      <div className="custom-keys-halves">
        <Explanation
          title="清空功能"
          lines={['清空功能说明文本_1', '清空功能说明文本_2', '清空功能说明文本_3']}
        >
          <PlainButton
            text={getStrings().清空功能}
            disabled={!canChangeSelectedKey()}
            onClick={() => appStore.Fn层设置_清空功能()}
          />
        </Explanation>
      </div>
    </>
  );
}
