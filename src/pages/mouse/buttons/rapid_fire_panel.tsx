/*
 * Edits the rapid fire of the selected mouse button: which key or mouse button it repeats, at what
 * interval and how many times. The values live in 火力键 of the store. An effect fills them from the
 * button's binding when the selection changes, and the steppers and the picker then write to the
 * same place. The code here sets a key or a mouse button, not both. While isPicking is true, the
 * picker takes the place of the settings.
 */
import { useEffect, useState } from 'react';
import { getStrings } from '../../../JSON';
import { KeyCodeConverter, MouseButton, mouseButtonActionCells, mouseButtonLabels } from '../../../keys';
import { Explanation, KeyPicker, PanelScroll } from '../../../page_parts';
import { appStore } from '../../../store';
import {
  IntegerStepper,
  KeyBindingCell,
  PlainButton,
  SpecialKeyIconCell,
  TextLabel,
  useFrameRefresh,
  useKeyCharacterSet,
} from '../../../ui_kit';
import { IconTextButton } from '../icon_text_button';
import { bindingOf, describeMouseBinding } from './mouse_bindings';
import { MousePanel } from './mouse_panel';

/**
 * Shared by the interval and the count, so neither can be stepped down to 0.
 */
const range = { min: 1, max: 255 };

/** Presses a key or button again and again, or does nothing at all. */
export function RapidFirePanel() {
  useFrameRefresh();
  // Called here and not in the part that the picker replaces: this component stays mounted while
  // the picker is open, so closing it does not run the effect again and overwrite what was just
  // picked.
  useRapidFireOfButton();
  const [isPicking, setPicking] = useState(false);
  const strings: Record<string, string | undefined> = getStrings();
  const { all: keyLabels } = useKeyCharacterSet().multilingualKeyCodeCellText;
  const { state_鼠标改键: state } = appStore;
  const { 火力键 } = state;
  // This early return has to stay below every hook; a hook added after it would change the number
  // of hooks when the picker opens.
  if (isPicking) return <RapidFireKeyPicker onClose={() => setPicking(false)} />;

  const { 选中的按键: key, 选中的鼠标按键: mouseButton } = 火力键;
  const buttonLabel = mouseButton === null ? '' : (mouseButtonLabels[mouseButton] ?? '');
  // A key goes before a mouse button. Each lookup falls back to the untranslated label or the key
  // itself, so a missing text still shows something.
  const text = key === null ? (strings[buttonLabel] ?? buttonLabel) : (keyLabels[key] ?? key);
  const hasButton = state.当前选择的鼠标按键 !== null;
  return (
    <MousePanel>
      <PanelScroll>
        <TextLabel type="小标题" text={strings['火力键']} />
        <div className="rapid-fire" dir="auto">
          <div>
            <TextLabel type="正文内容" text={strings['按键']} />
            {/* biome-ignore lint/a11y/noStaticElementInteractions: the cell in it is the control */}
            {/* biome-ignore lint/a11y/useKeyWithClickEvents: the cell in it is the control */}
            <div className="rapid-fire-key" onClick={endKeyRequest}>
              <KeyBindingCell text={text} isSelected={hasButton} onClick={() => setPicking(true)} />
            </div>
          </div>
          <div>
            <TextLabel type="正文内容" text={strings['间隔']} />
            <IntegerStepper
              left={0}
              name={strings['间隔']}
              value={火力键.间隔}
              range={range}
              onChange={(interval) => {
                state.火力键.间隔 = interval;
              }}
            />
            <TextLabel type="正文内容" text="ms" />
          </div>
          <div>
            <TextLabel type="正文内容" text={strings['循环']} />
            <IntegerStepper
              left={0}
              name={strings['循环']}
              value={火力键.次数}
              range={range}
              onChange={(count) => {
                state.火力键.次数 = count;
              }}
            />
            <TextLabel type="正文内容" text={strings['次']} />
          </div>
        </div>
        <Explanation
          title="禁用按键"
          lines={['禁用鼠标说明文本_1', '禁用鼠标说明文本_2', '禁用鼠标说明文本_3']}
        >
          <PlainButton
            style={{ minWidth: '130px' }}
            text={strings['禁用按键']}
            disabled={!hasButton}
            onClick={() => state.设置改键('禁用按键')}
          />
        </Explanation>
      </PanelScroll>
    </MousePanel>
  );
}

/** The cell asks for a key of the keyboard pages' picture, which is not here. */
function endKeyRequest() {
  // The click bubbles from the cell to the div around it, so this runs after the cell's own
  // handler and has the last word on the flag.
  appStore.isHighlightKeyCells = false;
}

/**
 * These are offered in the picker and also searched when a stored code is read back, so a code of
 * a button missing here would show as nothing picked.
 */
const clickingButtons = [
  MouseButton.Left,
  MouseButton.Right,
  MouseButton.Forward,
  MouseButton.Back,
  MouseButton.Middle,
];

function RapidFireKeyPicker({ onClose }: { onClose: () => void }) {
  const strings = getStrings();
  const { 火力键 } = appStore.state_鼠标改键;
  // Writes both fields each time, so that picking a key clears the mouse button and the other way
  // round. Picking the current mouse button again passes null twice and leaves neither.
  const pick = (key: string | null, button: MouseButton | null) => {
    // Only these two fields are merged in; the interval and the count keep what was set before.
    Object.assign(appStore.state_鼠标改键.火力键, { 选中的按键: key, 选中的鼠标按键: button });
    onClose();
  };
  return (
    <>
      <div className="mouse-panel-back">
        <IconTextButton icon="back" text={strings.取消} onClick={onClose} />
        <TextLabel type="小标题" text={strings.火力键} />
      </div>
      <PanelScroll>
        <TextLabel type="小标题" text={strings.鼠标按键} />
        <div className="mouse-functions">
          {clickingButtons.map((button) => (
            <SpecialKeyIconCell
              key={button}
              type={mouseButtonLabels[button]!}
              isCurrent={button === 火力键.选中的鼠标按键}
              onClick={() => pick(null, button === 火力键.选中的鼠标按键 ? null : button)}
            />
          ))}
        </div>
        <TextLabel type="小标题" text={strings.键盘按键} />
        <KeyPicker
          picked={火力键.选中的按键 === null ? [] : [火力键.选中的按键]}
          onPick={(key) => pick(key, null)}
        />
      </PanelScroll>
    </>
  );
}

/** Shows the rapid fire that the selected button has. */
function useRapidFireOfButton(): void {
  const { state_鼠标改键: state } = appStore;
  const button = state.当前选择的鼠标按键;
  // Depends on the button alone: a binding that changes while the same button stays selected does
  // not refill the fields.
  useEffect(() => {
    const value = button === null ? undefined : describeMouseBinding(button, bindingOf(button)).value;
    // The first entry is skipped. A value of [1, 4, 20, 3] gives code 4, interval 20 and count 3;
    // without a value, or with entries missing, the defaults step in.
    const [, code = 0, interval = 50, count = 50] = value ?? [];
    const key = KeyCodeConverter.hidCodeMapHtmlCode(code) ?? null;
    // Searched among the clicking buttons by the third entry of their action cell. The result
    // counts only when the code is no keyboard key.
    const clicking = clickingButtons.find((id) => mouseButtonActionCells[id]![2] === code) ?? null;
    // A button without a ConfigFunction binding gets null for both picks, but still an interval
    // and a count of 50 to start from.
    state.火力键 = {
      选中的按键: value ? key : null,
      选中的鼠标按键: value && key === null ? clicking : null,
      间隔: interval,
      次数: count,
    };
  }, [button]);
}
