import type { ReactNode } from 'react';
import type { StringsTable } from '../../../JSON';
import { Fitted, KeyPicker, PanelScroll } from '../../../page_parts';
import { appStore } from '../../../store';
import { AdvancedKeyCell, LargeButton, TextLabel } from '../../../ui_kit';
import './advanced_keys.css';
import { comboLimit, isAnyListFull } from './combo_lists';

interface PickerProps {
  /** The list that is being edited; key ids. */
  selectedKeys: readonly string[];
  onKeyClick: (key: string) => void;
  limit?: number;
}

interface FrameProps extends PickerProps {
  strings: StringsTable;
  onConfirm: () => void;
  /** px that the editor needs */
  height?: number;
  /** the editor */
  children: ReactNode;
}

/** An editor for the selected key on the left, the keys to bind to it on the right. */
export function AdvancedKeyEditorFrame({ strings, onConfirm, height, children, ...picker }: FrameProps) {
  const canConfirm = picker.selectedKeys.length > 0 && !!appStore.当前选中按键_单键;
  return (
    <div className="advanced-key-frame">
      <EditorBox height={height}>{children}</EditorBox>
      <div className="advanced-key-choice">
        <div className="panel-head">
          <div className="panel-hints">
            {isAnyListFull() && (
              <TextLabel
                type="提示文本"
                text={comboLimit() === 1 ? strings.组合键最多可选择1个字符 : strings.组合键最多可选择3个字符}
                wrap
              />
            )}
          </div>
          <LargeButton text={strings.确认} disabled={!canConfirm} onClick={onConfirm} />
        </div>
        <AdvancedKeyPicker {...picker} />
      </div>
    </div>
  );
}

interface EditorBoxProps {
  /** px that the content needs */
  height?: number;
  children: ReactNode;
}

/** Its content is drawn as large as the room allows, so that every row is in sight. */
export function EditorBox({ height = 318, children }: EditorBoxProps) {
  return (
    <div className="advanced-key-editor">
      <Fitted width={540} height={height} className="advanced-key-content">
        {children}
      </Fitted>
    </div>
  );
}

/** While a list waits for its keys, all but the picker is dimmed. */
function AdvancedKeyPicker({ selectedKeys, onKeyClick, limit }: PickerProps) {
  return (
    <>
      {appStore.isHighlightKeyCells && (
        <div
          className="page-dim advanced-key-dim"
          aria-hidden
          onClick={() => {
            appStore.isHighlightKeyCells = false;
          }}
        />
      )}
      <PanelScroll>
        <KeyPicker
          isUntitled
          picked={selectedKeys}
          limit={limit}
          disabled={!appStore.当前选中按键_单键}
          isHighlighted={appStore.isHighlightKeyCells}
          onPick={onKeyClick}
        />
      </PanelScroll>
    </>
  );
}

/** The key that the editor works on. Without one a click shows where to choose it. */
export function ConfiguredKey() {
  return (
    <AdvancedKeyCell
      keyCode={appStore.当前选中按键_单键 ?? undefined}
      onClick={() => appStore.显示高亮_高级键_首页_选择按键()}
    />
  );
}
