/*
 * Disables the selected key and lists the keys in appStore.禁用按键列表. The button disables at once,
 * except for an Fn key, which has to be confirmed in a question first. Clicking a listed key
 * selects it, and its tile is drawn pressed once it is the selected one.
 */
import { useState } from 'react';
import { getStrings } from '../../../JSON';
import { Explanation, PanelHead, Question } from '../../../page_parts';
import { appStore } from '../../../store';
import {
  CharacterKeyCell,
  PixelAutoFillGrid,
  PlainButton,
  TextLabel,
  useFrameRefresh,
  useKeyLabels,
} from '../../../ui_kit';
import { isFnKey } from './selected_key';

/** Base layer only: the selected key does nothing any more. Beside it stand the keys that already do nothing. */
export function CustomKeyDisablePanel() {
  useFrameRefresh();
  // Kept in the component and not in the store, so an open question is gone when the panel is
  // left.
  const [isAsking, setAsking] = useState(false);
  const { multilingualKeyCodeToDisplayText_wrap: labels } = useKeyLabels();
  const strings = getStrings();
  const selected = appStore.当前选中按键_单键;

  return (
    <>
      <PanelHead />
      <div className="custom-keys-halves">
        <Explanation
          title="禁用按键"
          lines={['禁用按键说明文本_1', '禁用按键说明文本_2', '禁用按键说明文本_3']}
        >
          <PlainButton
            text={strings.禁用按键}
            disabled={!selected}
            onClick={() => (isFnKey(selected) ? setAsking(true) : disable())}
          />
          {isAsking && (
            <Question
              text={strings.确定禁用Fn键吗}
              onNo={() => setAsking(false)}
              onYes={() => {
                setAsking(false);
                disable();
              }}
            />
          )}
        </Explanation>
        <section>
          <TextLabel type="小标题" text={strings.当前禁用项} />
          <div className="custom-keys-disabled">
            <PixelAutoFillGrid>
              {appStore.禁用按键列表.map((key) => (
                <CharacterKeyCell
                  key={key}
                  text={labels[key] ?? key}
                  wrap
                  press={key === selected}
                  onClick={() => select(key)}
                />
              ))}
            </PixelAutoFillGrid>
          </div>
        </section>
      </div>
    </>
  );
}

/**
 * Reached from the button and from the question's yes. The store method is given no key and works
 * from the store's own state, so the reset of the interface state comes after it.
 */
function disable() {
  appStore.禁用按键();
  appStore.reset_键盘状态_UI层();
}

/**
 * The selected key and the keyboard's selection state are set separately and must receive the same
 * key.
 */
function select(key: string) {
  appStore.set当前选中按键(key);
  appStore.更新键盘_选中状态(key);
  appStore.改键_显示高亮 = false;
}
