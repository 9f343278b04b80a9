import { type ComponentType, useEffect, useRef, useState } from 'react';
import { getStrings, type TextKey } from '../../../JSON';
import { appStore, KeyboardSettingsSubpage } from '../../../store';
import { SecondLevelTab, useFrameRefresh, useParentAnimating } from '../../../ui_kit';
import { CustomKeyClearPanel } from './clear_panel';
import { CustomKeyComboPanel } from './combo_panel';
import './custom_keys.css';
import { CustomKeyDisablePanel } from './disable_panel';
import { CustomKeyFunctionPanel } from './function_panel';
import { CustomKeyMacroPanel } from './macro_panel';

interface SideTab {
  label: TextKey;
  Panel: ComponentType;
}

/** Gives the selected key another function, on the base layer or on the Fn layer. */
export function CustomKeyPage() {
  useFrameRefresh();
  const { isParentAnimating } = useParentAnimating();
  const [current, setCurrent] = useState(0);
  // Nothing until a tab was chosen: the first panel is simply there.
  const slide = useRef<'up' | 'down'>(undefined);

  useEffect(() => {
    appStore.current键盘设置页SubpageIndex = KeyboardSettingsSubpage.自定义按键;
  }, []);

  const tabs: SideTab[] = [
    { label: '组合键', Panel: CustomKeyComboPanel },
    { label: '宏设置', Panel: CustomKeyMacroPanel },
    { label: '功能', Panel: CustomKeyFunctionPanel },
    appStore.isFnLayer
      ? { label: '清空功能', Panel: CustomKeyClearPanel }
      : { label: '禁用按键', Panel: CustomKeyDisablePanel },
  ];
  const { Panel } = tabs[current]!;
  const strings = getStrings();

  function open(tab: number) {
    if (isParentAnimating || tab === current) return;
    slide.current = tab > current ? 'up' : 'down';
    setCurrent(tab);
  }

  return (
    <div className="custom-keys">
      <div className="custom-keys-tabs" role="tablist" aria-orientation="vertical">
        {tabs.map(({ label }, tab) => (
          <SecondLevelTab
            key={label}
            text={strings[label]}
            isCurrent={tab === current}
            onClick={() => open(tab)}
          />
        ))}
      </div>
      <div className="custom-keys-area">
        <div key={current} className="custom-keys-panel" data-slides={slide.current}>
          <Panel />
        </div>
      </div>
    </div>
  );
}
