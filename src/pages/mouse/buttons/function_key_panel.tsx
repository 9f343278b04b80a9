import { useEffect, useRef } from 'react';
import type { KeyConfig } from '../../../devices';
import { getStrings } from '../../../JSON';
import { type MouseButton, mouseActionByLabel } from '../../../keys';
import { PanelScroll } from '../../../page_parts';
import { appStore } from '../../../store';
import { SpecialKeyIconCell, TextLabel, useFrameRefresh } from '../../../ui_kit';
import { bindingOf, mouseFunctions } from './mouse_bindings';
import { MousePanel } from './mouse_panel';

interface Choice {
  id?: string;
  button?: MouseButton;
}

function choose({ id, button }: Choice): void {
  appStore.改键_选中的特殊按键 = id ?? null;
  appStore.改键_选中的鼠标按键 = button ?? null;
}

const systemSleep = '系统睡眠';
const hasSystemSleep = () => !!appStore.getCurrentDevice().deviceType.other?.hasSystemSleep;
const offeredFunctions = () => mouseFunctions.filter(({ isOffered }) => isOffered?.() ?? true);

/** Media, system and mouse functions for the selected button. At most one of all is chosen. */
export function FunctionKeyPanel() {
  useFrameRefresh();
  useFunctionOfButton();
  const strings = getStrings();
  const { 改键_选中的特殊按键: chosenId, 改键_选中的鼠标按键: chosenButton } = appStore;
  const toggle = (id: string) => choose(id === chosenId ? {} : { id });
  return (
    <MousePanel>
      <PanelScroll>
        <TextLabel type="小标题" text={strings.功能} />
        <div className="mouse-functions">
          {offeredFunctions().map(({ id, icon }) => (
            <SpecialKeyIconCell
              key={id}
              page="keyboard"
              type={icon}
              isCurrent={id === chosenId}
              onClick={() => toggle(id)}
            />
          ))}
          {hasSystemSleep() && (
            <button
              type="button"
              className="mouse-function-text"
              aria-pressed={chosenId === systemSleep}
              onClick={() => toggle(systemSleep)}
            >
              {strings[systemSleep]}
            </button>
          )}
        </div>
        <TextLabel type="小标题" text={strings.鼠标功能} />
        <div className="mouse-functions">
          {Object.entries(mouseActionByLabel).map(([label, button]) => (
            <SpecialKeyIconCell
              key={label}
              page="keyboard"
              type={label}
              isCurrent={button === chosenButton}
              onClick={() => choose(button === chosenButton ? {} : { button })}
            />
          ))}
        </div>
      </PanelScroll>
    </MousePanel>
  );
}

/** Nothing for what the panel does not offer, such as rapid fire: confirmed from here, it would lose its numbers. */
function choiceOf(config?: KeyConfig): Choice {
  if (config?.type === 'ConfigFunction') {
    const isOffered =
      config.key === systemSleep ? hasSystemSleep() : offeredFunctions().some(({ id }) => id === config.key);
    return isOffered ? { id: config.key } : {};
  }
  const clicks = Object.values(mouseActionByLabel);
  const button = config?.type === 'ConfigMouse' && clicks.find((click) => click === config.key);
  return button ? { button } : {};
}

/** The panel opens with nothing chosen. From then on it shows what the selected button does. */
function useFunctionOfButton(): void {
  const button = appStore.state_鼠标改键.当前选择的鼠标按键;
  const isOpening = useRef(true);
  useEffect(() => {
    choose(isOpening.current ? {} : choiceOf(bindingOf(button)));
    isOpening.current = false;
  }, [button]);
  useEffect(() => () => choose({}), []);
}
