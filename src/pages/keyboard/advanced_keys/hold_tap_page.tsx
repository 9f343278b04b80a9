/*
 * Edits the hold combination, the tap combination and the time of one key in
 * appStore.state_高级键_按住单击. Layout effects open the tab and load the selected key's binding into
 * the interface. Typed keys, picker clicks and the slider then change the store, and the confirm
 * button passes the device call to confirmBinding. HoldTapPage supplies the frame and the key
 * handling, while HoldTapEditor draws the controls inside it.
 */
import { useLayoutEffect } from 'react';
import { getStrings, type StringsTable } from '../../../JSON';
import { appStore } from '../../../store';
import {
  HoldLabelCell,
  KeyBindingCell,
  TapLabelCell,
  TextLabel,
  useFrameRefresh,
  ValueSlider,
} from '../../../ui_kit';
import { comboLimit, typeInto } from './combo_lists';
import { confirmBinding } from './confirm_binding';
import { AdvancedKeyEditorFrame, ConfiguredKey } from './editor_frame';
import { useTypedKeys } from './typed_keys';

type Slot = '按住' | '单击';

/** ms, as finely as keyboards keep the time */
const keptStep = 10;

/** One key with two functions: one while it is held, another when it is tapped. */
export function HoldTapPage() {
  useFrameRefresh();
  const key = appStore.当前选中按键_单键;
  // React runs a component's layout effects in the order they are declared: on mount the tab opens
  // before the binding is loaded, and a later change of key repeats the loading alone.
  useLayoutEffect(() => {
    appStore.openAdvancedKeysTab('按住单击');
  }, []);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another key has another binding
  useLayoutEffect(() => appStore.同步到界面_高级键_按住单击(), [key]);
  useTypedKeys({
    // With two slots Tab is a toggle: from 按住 it goes to 单击, and the next Tab comes back.
    goOn: () => choose(state().当前选中按钮 === '按住' ? '单击' : '按住'),
    takeBack: () => appStore.高级键_selectedKeys.pop(),
    take: (typed) => typeInto(appStore.高级键_selectedKeys, typed, comboLimit()),
  });

  const strings = getStrings();
  return (
    <AdvancedKeyEditorFrame
      strings={strings}
      height={332}
      selectedKeys={appStore.高级键_selectedKeys}
      limit={comboLimit()}
      onKeyClick={(picked) => appStore.handleClick_组合键_按住单击(picked)}
      onConfirm={() =>
        confirmBinding(() => appStore.同步到设备_高级键_按住单击(), { isRefusedInPairs: true })
      }
    >
      <HoldTapEditor strings={strings} />
    </AdvancedKeyEditorFrame>
  );
}

/**
 * Looked up at each call, so a handler that runs long after its render still writes to the state
 * that the store holds at that moment.
 */
const state = () => appStore.state_高级键_按住单击;

function choose(slot: Slot) {
  state().当前选中按钮 = slot;
}

function HoldTapEditor({ strings }: { strings: StringsTable }) {
  const { 按住组合键, 单击组合键, 按键时间, 按键时间最小值, 按键时间最大值 } = state();
  const slot = (name: Slot, keys: string[], text: string) => (
    <KeyBindingCell
      comboKeys={keys}
      text={text}
      isSelected={state().当前选中按钮 === name}
      disabled={!appStore.当前选中按键_单键}
      onClick={() => choose(name)}
    />
  );
  return (
    <>
      <div className="advanced-key-intro">
        <ConfiguredKey />
        <div dir="auto">
          <TextLabel type="提示文本" text={strings.单个按键实现2种功能} wrap />
          <TextLabel type="正文内容" text={strings.按住按键则按键持续触发} wrap />
        </div>
      </div>
      <div className="advanced-key-slots">
        <div>
          <HoldLabelCell />
          {slot('按住', 按住组合键, appStore.text_按住_组合键)}
        </div>
        <div>
          <TapLabelCell />
          {slot('单击', 单击组合键, appStore.text_单击_组合键)}
        </div>
      </div>
      <div className="advanced-key-time" dir="auto">
        <TextLabel type="提示文本" text={strings.调整按键时间} />
        <TextLabel type="正文内容" text={strings.调整触发按住键所需的时间} wrap />
      </div>
      <div className="advanced-key-time">
        <ValueSlider
          name={strings.调整按键时间}
          value={按键时间}
          min={按键时间最小值}
          max={按键时间最大值}
          step={keptStep}
          onChange={(time) => {
            // The new time goes to the store alone; the device call waits in onConfirm.
            state().按键时间 = time;
          }}
        />
        <TextLabel type="正文内容" text={`${按键时间}ms`} />
      </div>
    </>
  );
}
