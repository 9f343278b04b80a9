/*
 * Edits a combination and its kind, 长按 or 连点, in appStore.state_高级键_切换开关. On mount the tab is
 * opened and the selected key's binding loaded, and another key loads again. Typing and the picker
 * change the combination, Tab or a click on a kind changes the kind, and confirm sends the binding
 * through confirmBinding.
 */
import { useLayoutEffect } from 'react';
import { getStrings, type StringsTable } from '../../../JSON';
import { appStore } from '../../../store';
import { CharacterKeyCell, KeyBindingCell, TextLabel, useFrameRefresh } from '../../../ui_kit';
import { typeInto } from './combo_lists';
import { confirmBinding } from './confirm_binding';
import { AdvancedKeyEditorFrame, ConfiguredKey } from './editor_frame';
import { useTypedKeys } from './typed_keys';

const kinds = ['长按', '连点'] as const;

const state = () => appStore.state_高级键_切换开关;

/** A key that holds a combination down, or repeats it, until it is pressed again. */
export function ToggleKeyPage() {
  useFrameRefresh();
  const key = appStore.当前选中按键_单键;
  useLayoutEffect(() => {
    appStore.openAdvancedKeysTab('切换开关');
  }, []);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another key has another binding
  useLayoutEffect(() => appStore.同步到界面_高级键_切换开关(), [key]);
  // There is a single list here, so Tab is free to switch the kind: 长按 becomes 连点, and 连点 becomes
  // 长按 again.
  useTypedKeys({
    goOn: () => {
      state().类型 = state().类型 === '长按' ? '连点' : '长按';
    },
    // On an empty list pop changes nothing, so further Backspaces do no harm.
    takeBack: () => state().组合键.pop(),
    take: (typed) => typeInto(state().组合键, typed),
  });

  const strings = getStrings();
  return (
    <AdvancedKeyEditorFrame
      strings={strings}
      height={230}
      selectedKeys={state().组合键}
      onKeyClick={(picked) => appStore.handleClick_高级键_切换开关_组合键(picked)}
      onConfirm={confirm}
    >
      <ToggleKeyEditor strings={strings} />
    </AdvancedKeyEditorFrame>
  );
}

/**
 * After a truthy result the list is replaced by an empty one, which disables the confirm button
 * until new keys are chosen; the kind stays. After a falsy result the combination is kept for
 * another try.
 */
function confirm() {
  if (confirmBinding(() => appStore.同步到设备_高级键_长按连点_TGL())) state().组合键 = [];
}

function ToggleKeyEditor({ strings }: { strings: StringsTable }) {
  const { 类型, 组合键 } = state();
  return (
    <>
      <div className="advanced-key-intro">
        <ConfiguredKey />
        <div dir="auto">
          <TextLabel type="提示文本" text={strings.切换开关文本1} wrap />
          <TextLabel type="正文内容" text={strings.切换开关文本2 ?? ''} wrap />
        </div>
      </div>
      <div className="advanced-key-kinds">
        {kinds.map((kind) => (
          <CharacterKeyCell
            key={kind}
            text={strings[kind]}
            notSqure
            width="max-content"
            press={类型 === kind}
            onClick={() => {
              state().类型 = kind;
            }}
          />
        ))}
      </div>
      <KeyBindingCell
        comboKeys={组合键}
        text={appStore.text_高级键_切换开关_组合键}
        isSelected
        disabled={!appStore.当前选中按键_单键}
      />
    </>
  );
}
